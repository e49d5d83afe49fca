using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Troops;
using static Ostrevalde.Rules.Wire.BattleInput;

namespace Ostrevalde.Game.Devtools;

// What goes into a battle.
partial class ServerBattleTester
{
    const float FieldWidth = 90;

    static GameResourceManager Resources => GameResourceManager.Instance;

    static string[] TroopIds => UnitIds(UnitType.Troop);
    static string[] TrapIds => UnitIds(UnitType.Trap);

    static string[] UnitIds(UnitType type)
    {
        var units = Content.unitContent.GetAllUnitsContent().Values.Where(unit => unit.Type == type).ToArray();
        return [.. Content.unitContent.availableTiers.SelectMany(tier => units.Where(unit => unit.Tier == tier))
            .Select(unit => unit.Id)];
    }

    void DrawAttacker(IGui gui, Attacker attacker)
    {
        using var column = gui.Column();
        gui.Box("Attacker", Tone.Bright);
        DrawUnits(gui, "Troops", TroopIds, attacker.hostArmy.army);
        DrawTown(gui, attacker);
        gui.Space(10);
        attacker.hostArmy.maxWounded = DrawIntField(gui, "Max wounded", attacker.hostArmy.maxWounded, 0);
    }

    void DrawDefender(IGui gui, Defender defender)
    {
        using (gui.Column())
        {
            gui.Box("Defender", Tone.Bright);
            DrawUnits(gui, "Troops", TroopIds, defender.hostArmy.army);
            DrawTown(gui, defender, BuildingId.Wall, BuildingId.Vault);
            gui.Space(10);
            defender.wall.hp = DrawIntField(gui, "Wall hp:", defender.wall.hp);
            defender.hostArmy.maxWounded = DrawIntField(gui, "Max wounded", defender.hostArmy.maxWounded, 0);
        }
        using (gui.Column())
        {
            DrawUnits(gui, "Traps", TrapIds, defender.hostArmy.army);
            gui.Space(20);
            gui.Box("Resources");
            DrawStacks(gui, Resources.GetResourceIds(), defender.inventory,
                stack => stack.resource_id, stack => stack.amount,
                (id, amount) => new() { resource_id = id, amount = amount });
        }
    }

    static void DrawMonster(IGui gui, Monster monster)
    {
        using var column = gui.Column();
        gui.Box("Monster", Tone.Bright);
        using (gui.Row())
        {
            gui.Box("Id:");
            monster.id = gui.Field(monster.id ?? "", width: FieldWidth);
        }
        monster.lvl = DrawIntField(gui, "Tier:", monster.lvl);
        monster.hp = DrawIntField(gui, "Current hp:", monster.hp);
        using (gui.Row())
        {
            gui.Box("Damage boost:");
            monster.damageBoost = gui.Number(monster.damageBoost, FieldWidth);
        }
        monster.multiple = DrawIntField(gui, "Multiple attacks:", monster.multiple);
    }

    static void DrawUnits(IGui gui, string label, string[] ids, List<BattleUnitStack> stacks)
    {
        gui.Box(label);
        DrawStacks(gui, ids, stacks, stack => stack.unit_id, stack => stack.amount,
            (id, amount) => new() { unit_id = id, amount = amount });
    }

    // A field for each id. Whatever isn't above 0 isn't there.
    static void DrawStacks<T>(
        IGui gui, string[] ids, List<T> stacks, Func<T, string?> idOf, Func<T, int> amountOf,
        Func<string, int, T> create) where T : class
    {
        foreach (var id in ids)
        {
            var place = stacks.FindIndex(stack => idOf(stack) == id);
            var amount = place < 0 ? 0 : amountOf(stacks[place]);
            var edited = DrawIntField(gui, id, amount, tone: amount > 0 ? Tone.Plain : Tone.Faint);
            if (edited == amount) continue;
            if (edited <= 0) stacks.RemoveAll(stack => idOf(stack) == id);
            else if (place < 0) stacks.Add(create(id, edited));
            else stacks[place] = create(id, edited);
        }
    }

    void DrawTown(IGui gui, Attacker side, params string[] required)
    {
        gui.Space(10);
        DrawList(gui, "Buildings", side.buildings, () => PickBuilding(side), building =>
        {
            var isRequired = required.Contains(building.building_type);
            var name = LocalizationHandler.GetBuildingNameString(building.building_type);
            var level = building.building_lvl;
            building.building_lvl = DrawIntField(gui, $"{name} lvl", level, isRequired ? 1 : 0, ToneOf(level));
            return gui.Button("[-]", !isRequired);
        });
        gui.Space(10);
        DrawList(gui, "Heroes", side.heroes, () => PickHero(side), hero => DrawHero(gui, hero));
        gui.Space(10);
        DrawList(gui, "Tech", side.technology, () => PickTechnology(side), technology =>
        {
            var level = technology.technology_lvl;
            technology.technology_lvl = DrawIntField(gui, $"{technology.technology_id} lvl", level, 0, ToneOf(level));
            return gui.Button("[-]");
        });
    }

    /// <param name="draw">Returns whether the entry is to go.</param>
    static void DrawList<T>(IGui gui, string label, List<T> entries, Action add, Func<T, bool> draw)
    {
        using (gui.Row())
        {
            gui.Box(label);
            if (gui.Button("[+]")) add();
        }
        if (entries.Count == 0) gui.Box("None", Tone.Faint);
        entries.RemoveAll(entry =>
        {
            using var row = gui.Row();
            return draw(entry);
        });
    }

    static bool DrawHero(IGui gui, BattleInput.Hero hero)
    {
        gui.Box(hero.hero_id ?? "");
        gui.Box(hero.grade ?? "");
        var grade = Array.IndexOf(heroGrades, hero.grade);
        if (gui.Button("▼", grade > 0)) hero.grade = heroGrades[grade - 1];
        if (gui.Button("▲", grade < heroGrades.Length - 1)) hero.grade = heroGrades[grade + 1];
        return gui.Button("[-]");
    }

    static Tone ToneOf(int level) => level > 0 ? Tone.Plain : Tone.Faint;

    /// <summary>Whatever is no number counts as 0, or as the least that there may be.</summary>
    static int DrawIntField(IGui gui, string label, int value, int minValue = int.MinValue, Tone tone = Tone.Plain)
    {
        using var row = gui.Row();
        gui.Box(label, tone);
        return Math.Max(gui.Number(value, FieldWidth), minValue);
    }
}
