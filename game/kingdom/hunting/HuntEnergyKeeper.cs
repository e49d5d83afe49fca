using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The strength that hunting takes. It comes back with time, in whole points.</summary>
public sealed class HuntEnergyKeeper : Component, IStepped
{
    const string EnergyId = "energy";

    float baseMaxEnergy, bonusMaxEnergy, baseEnergyRegenPerSecond, energyBuffer;
    float energyRegenPerSecondMultiplier = 1;

    public static readonly Event EnergyChangedEvent = new();

    public float CurrentEnergy { get; private set; }
    public float MaxEnergy => baseMaxEnergy + bonusMaxEnergy;
    public float EnergyRegenPerSecond => baseEnergyRegenPerSecond * energyRegenPerSecondMultiplier;

    public void Init()
    {
        Follow(UserManager.UserInfoRefreshedEvent, user => Set(user.energy));
        Follow(ContentHandler.ContentUpdatedEvent, ContentUpdated);
        Follow(ResearchManager.TechnologiesChangedEvent, PerkChanged);
        Follow(HeroManager.LeaderUpdatedEvent, PerkChanged);
        Follow(StoreManager.UseItemFinishedEvent, ItemUsed);
        Refresh();
    }

    public void UseEnergy(int energy) => Set(CurrentEnergy - energy);

    public void Step()
    {
        energyBuffer += EnergyRegenPerSecond * World.Real.Elapsed;
        if (energyBuffer < 1) return;
        var energy = CurrentEnergy + MathF.Floor(energyBuffer);
        energyBuffer = energy < MaxEnergy ? energyBuffer % 1 : 0;
        Set(Math.Min(energy, MaxEnergy));
    }

    void Set(float energy)
    {
        CurrentEnergy = energy;
        Refresh();
    }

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

    void ItemUsed(StoreManager.UseItemResult result)
    {
        if (result.success && Array.Find(result.awardedItems, item => item.id == EnergyId) is { } energy)
            Set(CurrentEnergy + energy.quantity);
    }

    void Refresh()
    {
        IsEnabled = CurrentEnergy < MaxEnergy;
        EnergyChangedEvent.Invoke();
    }
}
