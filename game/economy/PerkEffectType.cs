namespace Ostrevalde.Game.Economy;

/// <summary>How the value of an effect or a statistic reads.</summary>
public enum PerkEffectType { PercentageIncrease, PercentageDecrease, Percentage, Flat, FlatIncrease, FlatDecrease,
    Enable, Other }
