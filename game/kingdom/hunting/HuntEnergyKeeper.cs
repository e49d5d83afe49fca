using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The strength that hunting takes.</summary>
public sealed class HuntEnergyKeeper() : StrengthKeeper(GameConstants.EnergyPointId, EnergyChangedEvent)
{
    float baseMaxEnergy, bonusMaxEnergy, baseEnergyRegenPerSecond;
    float energyRegenPerSecondMultiplier = 1;

    public static readonly Event EnergyChangedEvent = new();

    public float CurrentEnergy => Points;
    public float MaxEnergy => baseMaxEnergy + bonusMaxEnergy;
    public float EnergyRegenPerSecond => baseEnergyRegenPerSecond * energyRegenPerSecondMultiplier;

    protected override float MostPoints => MaxEnergy;
    protected override float PointsPerSecond => EnergyRegenPerSecond;

    public override void Init()
    {
        Follow(UserManager.UserInfoRefreshedEvent, user => Set(user.energy));
        Follow(ContentHandler.ContentUpdatedEvent, ContentUpdated);
        Follow(ResearchManager.TechnologiesChangedEvent, PerkChanged);
        Follow(HeroManager.LeaderUpdatedEvent, PerkChanged);
        base.Init();
    }

    public void UseEnergy(int energy) => Set(CurrentEnergy - energy);

    void ContentUpdated()
    {
        var content = ContentHandler.Instance.otherContent;
        baseMaxEnergy = content.huntMaxEnergy;
        baseEnergyRegenPerSecond = 1 / content.huntEnergyRegenSeconds;
        PerkChanged();
    }

    void PerkChanged()
    {
        var (research, leader) = (ResearchManager.Instance, HeroManager.Instance);
        energyRegenPerSecondMultiplier = (100 + research.GetEffectValue(Tech.EnergyRecovery)
            + leader.GetLeaderSkillEffect(HeroSkill.MonsterEnergyRegen)) / 100;
        // The leader raises what research has raised before.
        var limit = research.GetEffectValue(Tech.EnergyLimit);
        bonusMaxEnergy =
            limit + leader.GetLeaderSkillEffect(HeroSkill.MonsterEnergyMax) * (limit + baseMaxEnergy) / 100;
        Refresh();
    }
}
