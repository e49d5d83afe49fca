using System.Globalization;

namespace Ostrevalde.Game.Devtools;

/// <summary>Battles as lines of a spreadsheet: what goes in, and how it went.</summary>
static class BattleTable
{
    const int Cells = 37;

    static readonly string[] units = OfAllUnits((kind, tier) => $"u_{kind.ToLowerInvariant()}_{tier}"),
        unitHeadings = OfAllUnits((kind, tier) => $"{kind} T{tier}");

    public static IEnumerable<string> Headings =>
    [
        Line(["Attacker", "", "Defender", "", "", "Attacker"], Blank(16), ["Defender"], Blank(16)),
        // The last of these words is what readers of the file look for.
        Line(["Victory", "Morale", "Morale", "Wall Hp", "Rundy", ""], unitHeadings, [""], unitHeadings),
    ];

    /// <returns>None for a line that is too short.</returns>
    public static BattleInput? Read(string line)
    {
        var cells = line.Split('\t');
        if (cells.Length < Cells) return null;
        var battle = new BattleInput();
        var (attacker, defender) = (battle.attacker!, battle.defender!);
        AddUnits(attacker.hostArmy, cells[..16]);
        AddUnits(defender.hostArmy, cells[16..32]);
        SetLevel(attacker, BuildingId.Infirmary, cells[32]);
        SetLevel(defender, BuildingId.Infirmary, cells[33]);
        SetLevel(defender, BuildingId.Vault, cells[34]);
        defender.wall.hp = Math.Max(0, Number(cells[35]) ?? 0);
        SetLevel(defender, BuildingId.Wall, cells[36]);
        return battle;
    }

    public static IEnumerable<string> Write(BattleReport report)
    {
        var (attacker, defender) = (report.attacker ?? new(), report.defender ?? new());
        var wall = $"{defender.wall?.currentHp ?? -1}";
        var result = report.status?.encounter ?? "";
        var rounds = report.rounds?.Length ?? 0;
        string[] summary = [result, $"{attacker.morale}", $"{defender.morale}", wall, $"{rounds}"];
        string Of(string letter, string[] first, Func<BattleReport.UnitStatus, int> figure) =>
            Line(first, [letter], Figures(attacker, figure), [letter], Figures(defender, figure)) + "\t";
        return
        [
            Of("A", summary, unit => unit.amount),
            Of("W", ["", "", "", wall, ""], unit => unit.damaged),
            Of("D", Blank(5), unit => unit.dead),
            "",
        ];
    }

    // Only the host's own army is told.
    static string[] Figures(BattleReport.BattleParticipant side, Func<BattleReport.UnitStatus, int> figure)
    {
        var army = side.army?.FirstOrDefault()?.units ?? [];
        return [.. units.Select(id => army.FirstOrDefault(unit => unit.category == "troop" && unit.unit_id == id))
            .Select(unit => unit is null ? "0" : $"{figure(unit)}")];
    }

    static void AddUnits(BattleInput.Army army, string[] cells)
    {
        foreach (var (place, cell) in cells.Index())
            if (Number(cell) is > 0 and var amount) army.army.Add(new() { unit_id = units[place], amount = amount });
    }

    static void SetLevel(BattleInput.Attacker side, string type, string cell)
    {
        if (Number(cell) is not (>= 0 and var level)) return;
        side.buildings.Find(building => building.building_type == type)!.building_lvl = level;
    }

    static int? Number(string cell) => int.TryParse(cell, CultureInfo.InvariantCulture, out var number) ? number : null;

    static string[] OfAllUnits(Func<string, int, string> name) =>
        [.. from kind in new[] { "Inf", "Rng", "Cav", "Sge" } from tier in Enumerable.Range(1, 4) select name(kind, tier)];

    static string[] Blank(int count) => [.. Enumerable.Repeat("", count)];

    static string Line(params string[][] cells) => string.Join('\t', cells.SelectMany(part => part));
}
