using static Ostrevalde.Rules.Wire.BattleReport;
using RoundDetails = Ostrevalde.Rules.Wire.BattleReport.BattleRound.RoundDetails;

namespace Ostrevalde.Game.Devtools;

// How it went.
partial class ServerBattleTester
{
    void DrawReport(IGui gui, BattleReport report)
    {
        using var column = gui.Column();
        using (gui.Row())
        {
            gui.Box("- Result -");
            if (gui.Button("Visualize", visualize is not null)) visualize!(report);
        }
        using var details = gui.Scroll();
        gui.Box($"Battle type:{report.type}");
        using (gui.Row())
        {
            gui.Box($"Siege: {report.status?.siege}");
            gui.Box($"Encounter: {report.status?.encounter}");
            gui.Box($"Status: {report.status?.battle}");
        }
        gui.Space(20);
        using (gui.Row())
        {
            DrawSide(gui, "Attacker", report.attacker, isDefender: false);
            DrawSide(gui, "Defender", report.defender, isDefender: true);
        }
        gui.Space(30);
        DrawLoot(gui, (report.loots ?? []).Select(loot => (loot.lootId, loot.amount)));
        gui.Space(30);
        DrawRounds(gui, report.rounds ?? []);
    }

    static void DrawSide(IGui gui, string label, BattleParticipant? side, bool isDefender)
    {
        using var column = gui.Column();
        gui.Box(label, Tone.Bright);
        using (gui.Row())
        {
            gui.Box($"Morale: {side?.morale}");
            if (isDefender) gui.Box(side?.wall is { } wall ? $"Wall hp: {wall.currentHp} / {wall.maxHp}" : "Wall hp: ?");
        }
        if (side?.army is not { Length: > 0 }) gui.Box("No armies", Tone.Faint);
        foreach (var (place, army) in (side?.army ?? []).Index())
        {
            gui.Box($"Army: {place}");
            DrawUnitList(gui, "Troop", army);
            if (isDefender) DrawUnitList(gui, "Trap", army);
        }
    }

    static void DrawUnitList(IGui gui, string kind, BattleReport.Army army)
    {
        var category = kind.ToLowerInvariant();
        var units = army.units.Where(unit => unit.category == category).ToArray();
        gui.Box(kind == "Troop" ? "Troops" : kind);
        if (units.Length == 0) gui.Box($"No {category}s", Tone.Faint);
        foreach (var unit in units)
        {
            using var row = gui.Row();
            gui.Box(unit.unit_id);
            gui.Box($"{unit.amount}", Tone.Good);
            gui.Box($"{unit.damaged}", Tone.Bright);
            gui.Box($"{unit.dead}", Tone.Bad);
        }
    }

    static void DrawRounds(IGui gui, BattleRound[] rounds)
    {
        gui.Box("Rounds");
        if (rounds.Length == 0) gui.Box("No rounds to display", Tone.Faint);
        var stage = rounds.FirstOrDefault()?.stage;
        foreach (var round in rounds)
        {
            if (round.stage != stage)
            {
                stage = round.stage;
                gui.Space(20);
                gui.Box("STARTING ENCOUNTER", Tone.Bright);
            }
            gui.Box($"{round.stage} Round: {round.round}");
            using (gui.Row())
            {
                DrawRound(gui, "Attacker", round.attackPlayer, null);
                DrawRound(gui, "Defender", round.defensePlayer, round.stage == BattleRound.Siege ? round.wallHp : null);
            }
            gui.Space(5);
        }
    }

    static void DrawRound(IGui gui, string label, RoundDetails side, float? wall)
    {
        using var column = gui.Column();
        gui.Box(label);
        gui.Box($"Morale: {side.morale}");
        if (wall is not null) gui.Box($"Wall hp: {wall}");
        gui.Box("Forces");
        if (side.usedAttackForce.Length == 0) gui.Box("None", Tone.Faint);
        foreach (var force in side.usedAttackForce)
            gui.Box($"- {force.unit_type} attacked {force.fight_with} x{force.amount}");
        gui.Box("Defeated units");
        if (side.defeated.Length == 0) gui.Box("None", Tone.Faint);
        foreach (var unit in side.defeated) gui.Box($"{unit.unit_id} x{unit.amount}");
    }

    static void DrawLoot(IGui gui, IEnumerable<(string Id, int Amount)> loot)
    {
        gui.Box("Loot");
        foreach (var (id, amount) in loot.DefaultIfEmpty(("No loot", 0)))
        {
            using var row = gui.Row();
            gui.Box(id);
            if (amount > 0) gui.Box($"{amount}");
        }
    }

    static void DrawHunt(IGui gui, InboxMessageDetailsHunt hunt)
    {
        var hp = hunt.monster?.hp ?? new();
        using (gui.Column())
        {
            gui.Box("- Start -");
            gui.Space(20);
            gui.Box("Monster hp");
            gui.Box($"Monster start hp: {hp.start}");
            gui.Box($"Monster end hp: {hp.end}");
            gui.Box($"Damage dealt: {hp.start - hp.end}");
            gui.Space(20);
            gui.Box("- Result -");
            gui.Box($"Status: {hunt.status}");
            gui.Space(30);
            DrawLoot(gui, (hunt.loots ?? []).Select(loot => (loot.lootId, loot.amount)));
        }
        using var details = gui.Scroll();
        gui.Box("- Army -");
        gui.Space(20);
        gui.Box("Attacker");
        gui.Box("Units left alive");
        var alive = hunt.attacker?.army.end ?? [];
        if (alive.Length == 0) gui.Box("None", Tone.Faint);
        foreach (var unit in alive) gui.Box($"{unit.troop_id} x{unit.amount}");
    }
}
