namespace Ostrevalde.Game.Economy;

/// <summary>How the value of an effect or a statistic reads.</summary>
public enum PerkEffectType
{
    PercentageIncrease, PercentageDecrease, Percentage, Flat, FlatIncrease, FlatDecrease,
    Enable, Other
}

public static class PerkEffects
{
    /// <summary>As in "+7.5%".</summary>
    public static string Format(this PerkEffectType type, float number)
    {
        var text = type is PerkEffectType.PercentageIncrease or PerkEffectType.PercentageDecrease
            or PerkEffectType.Percentage ? FormatHelper.FormatPercent(number) : $"{number:#,0.##}";
        if (number == 0) return text;
        return type switch
        {
            PerkEffectType.PercentageIncrease or PerkEffectType.FlatIncrease => "+" + text,
            PerkEffectType.PercentageDecrease or PerkEffectType.FlatDecrease => "-" + text,
            _ => text,
        };
    }
}
