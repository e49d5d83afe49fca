namespace Ostrevalde.Rules;

/// <summary>Energy for hunts and stamina for the campaign. Both are spent at once and come back with time.</summary>
public static class Strength
{
    /// <summary>The leader raises what research has raised before.</summary>
    public static float MostEnergy(float usual, Bonuses bonuses) =>
        (usual + bonuses.Research(Tech.EnergyLimit)) * Times(bonuses.Leader(HeroSkill.MonsterEnergyMax));

    /// <summary>How many times faster than usual it comes back.</summary>
    public static float EnergyRecovery(Bonuses bonuses) =>
        Times(bonuses.Research(Tech.EnergyRecovery) + bonuses.Leader(HeroSkill.MonsterEnergyRegen));

    public static float MostStamina(float usual, Bonuses bonuses) =>
        usual * Times(bonuses.Leader(HeroSkill.CampaignStaminaMax));

    /// <summary>How many times faster than usual it comes back.</summary>
    public static float StaminaRecovery(Bonuses bonuses) => Times(bonuses.Leader(HeroSkill.CampaignStaminaRegen));

    /// <summary>What lies above the maximum stays until it is spent.</summary>
    public static float After(float seconds, float amount, float maximum, float perSecond) =>
        amount >= maximum ? amount : MathF.Min(amount + seconds * perSecond, maximum);

    static float Times(float percent) => (100 + percent) / 100;
}
