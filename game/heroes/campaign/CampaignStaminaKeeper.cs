using Ostrevalde.Game.Content;
using Ostrevalde.Game.Store;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Heroes;

/// <summary>The strength that stages take. It comes back with time, in whole points.</summary>
public sealed class CampaignStaminaKeeper : Component, IStepped
{
    float buffer, regenBase, maxBase, regenMultiplier = 1, maxMultiplier;

    public static readonly Event StaminaChangedEvent = new();

    public float Current { get; private set; }

    /// <summary>0 until the heroes are known: the leader has a say in it.</summary>
    public float Max => maxBase * maxMultiplier;

    /// <summary>Points a second.</summary>
    public float Regen => regenBase * regenMultiplier;

    static Bonuses Bonuses => new(_ => 0, HeroManager.Instance.GetLeaderSkillEffect);

    public void Init()
    {
        Follow(UserManager.UserInfoRefreshedEvent, UserInfoUpdated);
        Follow(ContentHandler.ContentUpdatedEvent, ContentUpdated);
        Follow(HeroManager.LeaderUpdatedEvent, PerkChanged);
        Follow(StoreManager.UseItemFinishedEvent, ItemUsed);
        Refresh();
    }

    public void UseStamina(float points) => Set(Current - points);

    public void Step()
    {
        buffer += Regen * World.Real.Elapsed;
        if (buffer < 1) return;
        var stamina = Current + MathF.Floor(buffer);
        buffer = stamina < Max ? buffer % 1 : 0;
        Set(Math.Min(stamina, Max));
    }

    void UserInfoUpdated(UserOwn user)
    {
        buffer = user.stamina - MathF.Floor(user.stamina);
        Set(MathF.Floor(user.stamina));
    }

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

    void ItemUsed(StoreManager.UseItemResult result)
    {
        if (result.success
            && Array.Find(result.awardedItems, item => item.id == GameConstants.StaminaPointId) is { } stamina) Set(
                Current + stamina.quantity);
    }

    void Set(float stamina)
    {
        Current = stamina;
        Refresh();
    }

    void Refresh()
    {
        IsEnabled = Current < Max;
        StaminaChangedEvent.Invoke();
    }
}
