using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Heroes;

/// <summary>The strength that stages take.</summary>
public sealed class CampaignStaminaKeeper() : StrengthKeeper(GameConstants.StaminaPointId, StaminaChangedEvent)
{
    float regenBase, maxBase, regenMultiplier = 1, maxMultiplier;

    public static readonly Event StaminaChangedEvent = new();

    public float Current => Points;

    /// <summary>0 until the heroes are known: the leader has a say in it.</summary>
    public float Max => maxBase * maxMultiplier;

    /// <summary>Points a second.</summary>
    public float Regen => regenBase * regenMultiplier;

    protected override float MostPoints => Max;
    protected override float PointsPerSecond => Regen;

    static Bonuses Bonuses => new(_ => 0, HeroManager.Instance.GetLeaderSkillEffect);

    public override void Init()
    {
        Follow(UserManager.UserInfoRefreshedEvent, user => Take(user.stamina));
        Follow(ContentHandler.ContentUpdatedEvent, ContentUpdated);
        Follow(HeroManager.LeaderUpdatedEvent, PerkChanged);
        base.Init();
    }

    public void UseStamina(float points) => Set(Current - points);

    void ContentUpdated()
    {
        var content = ContentHandler.Instance.otherContent;
        maxBase = content.campaignMaxStamina;
        regenBase = 1 / content.campaignStaminaRegenSeconds;
        Refresh();
    }

    void PerkChanged()
    {
        maxMultiplier = Strength.MostStamina(1, Bonuses);
        regenMultiplier = Strength.StaminaRecovery(Bonuses);
        Refresh();
    }
}
