using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The strength that hunting takes.</summary>
public sealed class HuntEnergyKeeper() : StrengthKeeper(GameConstants.EnergyPointId, EnergyChangedEvent)
{
    float baseMaxEnergy, baseEnergyRegenPerSecond, energyRegenPerSecondMultiplier = 1;

    public static readonly Event EnergyChangedEvent = new();

    public float CurrentEnergy => Points;
    public float MaxEnergy { get; private set; }
    public float EnergyRegenPerSecond => baseEnergyRegenPerSecond * energyRegenPerSecondMultiplier;

    protected override float MostPoints => MaxEnergy;
    protected override float PointsPerSecond => EnergyRegenPerSecond;

    public override void Init()
    {
        Follow(UserManager.UserInfoRefreshedEvent, user => Take(user.energy));
        Follow(ContentHandler.ContentUpdatedEvent, ContentUpdated);
        Follow([ResearchManager.TechnologiesChangedEvent, HeroManager.LeaderUpdatedEvent], PerkChanged);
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
        MaxEnergy = Strength.MostEnergy(baseMaxEnergy, BuildingManager.Bonuses);
        energyRegenPerSecondMultiplier = Strength.EnergyRecovery(BuildingManager.Bonuses);
        Refresh();
    }
}
