using Ostrevalde.Game.Content;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules;
using ResearchRules = Ostrevalde.Rules.Research;

namespace Ostrevalde.Game.Economy;

/// <summary>What technologies cost, and what those that the player knows give together.</summary>
partial class ResearchManager
{
    IReadOnlyList<ResearchEffect> effects = [];
    float researchDurationMult = 1, cancelResourceReturnMult = 0.5f, cancelItemReturnMult = 0.5f;

    static ResearchContentHandler Content => ContentHandler.Instance.researchContent;

    public TechnologyContent[] GetAllTechContent() => Content.technologies;
    public string[] GetAllTechIds() => [.. Content.technologies.Select(technology => technology.id).Distinct()];
    public TechnologyContent? GetTechContent(string id, int level) =>
        Array.Find(Content.technologies, technology => technology.id == id && technology.level == level);
    public int GetMaxTechLevel(string techId) => Content.maxTechLevels.GetValueOrDefault(techId);
    public long GetTotalMight() =>
        unlockedTechs.Sum(known => (long)(GetTechContent(known.Key, known.Value)?.mightBonus ?? 0));

    // Costs and time.
    public int GetTechResearchDuration(TechnologyContent? technology) =>
        ResearchRules.Seconds(technology?.baseResearchDuration ?? 0, researchDurationMult);
    public int GetTechResearchDuration(string id, int level) => GetTechResearchDuration(GetTechContent(id, level));
    public ItemStack[] GetTechCost(string id, int level, bool useHard) =>
        GetTechContent(id, level) is not { } technology ? []
            : useHard ? [new(GameConstants.HardCurrencyId, GetTechHardCost(technology))] : technology.cost;
    public long GetTechHardCost(TechnologyContent? technology) =>
        technology is null
            ? 0 : TimeSkipManager.Instance.GetHardSkipCost(technology.cost, GetTechResearchDuration(technology));
    public long GetTechHardCost(string id, int level) => GetTechHardCost(GetTechContent(id, level));

    /// <summary>The premium price of the time that is left; -1 when nothing is studied.</summary>
    public long GetShortenResearchHardCost() =>
        operation is null ? -1 : TimeSkipManager.Instance.GetHardSkipCost(null, operation.GetRemainingSeconds());
    public int GetCancelResourceReturnPercent() => Numbers.HalfUp(cancelResourceReturnMult * 100);
    public int GetCancelItemReturnPercent() => Numbers.HalfUp(cancelItemReturnMult * 100);

    // Effects.
    public IReadOnlyList<ResearchEffect> GetEffects() => effects;
    public ResearchEffect? GetEffect(string effectId) => effects.FirstOrDefault(effect => effect.id == effectId);
    public float GetEffectValue(string effectId) => GetEffect(effectId)?.numVal ?? 0;
    public string? GetEffectStringValue(string effectId) => GetEffect(effectId)?.strVal;
    public PerkEffectType GetEffectType(string effectId) =>
        Content.techEffectTypes.GetValueOrDefault(effectId, PerkEffectType.PercentageIncrease);

    public TechnologyContent? GetScoutTech() => FindByEffect(Tech.Scouting);
    public ScoutLevelContent? GetCurrentScoutLevelContent() =>
        Array.Find(Content.scoutLevels, level => level.id == GetEffectStringValue(Tech.Scouting));
    public int GetMonsterHuntLevel() =>
        Hunting.HighestLevel(effect => GetEffect(effect) is not null);
    public string GetMonsterHuntTechId(int level) => FindByEffect($"monster_{level}_unlock")?.id ?? "";

    static TechnologyContent? FindByEffect(string effectId) =>
        Array.Find(Content.technologies, technology => technology.effect?.id == effectId);

    ItemStack Refund(ItemStack cost)
    {
        var share = Inventory.IsResource(cost.id) ? cancelResourceReturnMult : cancelItemReturnMult;
        return cost with { quantity = Refunds.OfBuildingOrResearch(cost.quantity, share) };
    }

    void RefreshEffects() =>
        effects = ResearchRules.Sum(unlockedTechs.Select(known => GetTechContent(known.Key, known.Value)?.effect)
            .OfType<ResearchEffect>());

    void RefreshDuration() => researchDurationMult = ResearchRules.Time(BuildingManager.Bonuses);

    void RefreshContent()
    {
        var rules = ContentHandler.Instance.otherContent;
        cancelResourceReturnMult = rules.researchCancelResourceCostReturnPercent / 100f;
        cancelItemReturnMult = rules.researchCancelItemCostReturnPercent / 100f;
        RefreshEffects();
    }
}
