using Ostrevalde.Rules;

namespace Ostrevalde.Game.Economy;

/// <summary>One level of a technology.</summary>
public sealed class TechnologyContent
{
    public sealed record TechRequirement(string id, int lvl);

    public string id = "", category = "";
    public int level, baseResearchDuration, mightBonus, academyLevelReq;
    public ItemStack[] cost = [];
    public TechRequirement[] techRequirements = [];
    public ResearchEffect? effect;
}
