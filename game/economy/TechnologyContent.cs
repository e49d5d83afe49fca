namespace Ostrevalde.Game.Economy;

/// <summary>One level of a technology.</summary>
public sealed class TechnologyContent
{
    public sealed record TechRequirement(string id, int lvl);

    /// <summary>A key with a number or, for what is only switched on, a text.</summary>
    public sealed class Effect
    {
        public string id = "";
        public float numVal;
        public string? strVal;

        public bool IsNumeric => string.IsNullOrEmpty(strVal);
    }

    public string id = "", category = "";
    public int level, baseResearchDuration, mightBonus, academyLevelReq;
    public ItemStack[] cost = [];
    public TechRequirement[] techRequirements = [];
    public Effect? effect;
}
