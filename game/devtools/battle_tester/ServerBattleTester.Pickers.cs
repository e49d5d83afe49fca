using static Ostrevalde.Rules.Wire.BattleInput;

namespace Ostrevalde.Game.Devtools;

// A list to choose from takes the place of everything else.
partial class ServerBattleTester
{
    static readonly string[] heroGrades = ["Common", "Uncommon", "Rare", "Epic", "Legendary"];

    Picker? picker;

    /// <param name="CanChoose">All can be where nothing else is said.</param>
    sealed record Picker(string Title, IEnumerable<string> Ids, Action<string> Choose)
    {
        public Func<string, string> NameOf { get; init; } = id => id;
        public Predicate<string> CanChoose { get; init; } = _ => true;
    }

    void PickBuilding(Attacker side) => picker = new("Choose building", Content.buildingContent.availableBuildingIds,
        id => side.buildings.Add(new() { building_type = id, building_lvl = 1 }))
    {
        NameOf = LocalizationHandler.GetBuildingNameString,
    };

    void PickHero(Attacker side) => picker = new("Choose hero", Content.heroContent.heroes.Select(hero => hero.id),
        id => side.heroes.Add(new() { hero_id = id, grade = heroGrades[0] }));

    void PickTechnology(Attacker side) => picker = new("Choose tech", Content.researchContent.maxTechLevels.Keys,
        id => side.technology.Add(new() { technology_id = id, technology_lvl = 1 }))
    {
        CanChoose = id => !side.technology.Exists(technology => technology.technology_id == id),
    };

    bool DrawPicker(IGui gui)
    {
        if (picker is not { } open) return false;
        gui.Box(open.Title);
        if (gui.Button("Cancel")) picker = null;
        gui.Space(10);
        using var list = gui.Scroll();
        foreach (var id in open.Ids)
            if (gui.Button(open.NameOf(id), open.CanChoose(id)))
            {
                open.Choose(id);
                picker = null;
            }
        return true;
    }
}
