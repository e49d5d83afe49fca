using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Session;
using Ostrevalde.Rules.Battle;

namespace Ostrevalde.Game.Troops;

/// <summary>Battles that were really fought, as their reports tell them.</summary>
sealed class ReportScenes : ISceneFile
{
    static readonly (string Id, string Type, UnitFigures Figures)[] kinds =
    [
        ("u_inf_1", "Infantry", new(10, 12, 40, 2, 20)), ("u_rng_1", "Ranged", new(12, 8, 32, 2, 20)),
        ("u_cav_1", "Cavalry", new(14, 10, 44, 2, 20)),
        ("u_sge_1", "Siege", new(8, 6, 36, 2, 20)), ("u_inf_2", "Infantry", new(16, 19, 64, 4, 24)),
        ("t_ainf_1", "Anti Infantry", new(16, 10, 40, 1)),
    ];

    public void Add()
    {
        Scenes.Add("report, victory", () => Open(Fight(attackers: 9_600, defenders: 1_200), isOffense: true));
        Scenes.Add("report, defeat at home", () => Open(Fight(attackers: 9_600, defenders: 1_200), isOffense: false));
        Scenes.Add("report, crushing defeat",
            () => Open(TroopBattle.AsAttackerSees(Fight(attackers: 300, defenders: 30_000)), isOffense: true));
        Scenes.Add("report, long names",
            () => Open(Fight(attackers: 900, defenders: 700, "Nineteen Characters", "WWWW"), isOffense: true));
        Scenes.Add("report, empty", () => Open(new() { type = BattleReport.Castle }, isOffense: true));
    }

    static void Open(BattleReport report, bool isOffense)
    {
        SampleArmy.Describe();
        SampleBag.Fill();
        SampleHeroes.Gather(owned: 3);
        Scenes.Open("town-human-half");
        WindowController.Instance.ForceOpen(null, Window.Type.BattleReport,
            data: new BattleReportWindow.Data(report, isOffense));
    }

    public static BattleReport Fight(int attackers, int defenders, string attacker = "Wilmar", string tag = "OAK",
        int heroes = 2)
    {
        BattleReport.Hero[] ours = [new("hero_human_1", 31, 4, "legendary", 420), new("hero_elf_1", 24, 3, "epic", 310),
            new("hero_dwarf_1", 18, 2, "rare", 310), new("hero_orc_2", 12, 1, "common", 310),
            new("hero_undead_1", 9, 1, "common", 310)];
        BattleReport.Hero[] theirs = [new("hero_orc_1", 27, 4, "rare", 90)];
        var ann = new UserInfo { id = "me", name = attacker };
        var orc = new UserInfo { id = "grumbold", name = "Grumbold" };
        UserInfoCache.Instance.AddInfo(ann);
        UserInfoCache.Instance.AddInfo(orc);
        return TroopBattle.Fight(BattleReport.Castle,
            new(new()
            {
                host = ann.id, playerName = attacker, guildTag = tag, playerAvatar = "hero_human_1", heroes = ours[..heroes],
                location = new("k1", [412, 288]), might = new(48_200, 48_200)
            }, [Muster(ann.id, attackers, traps: false)]),
            new(new()
            {
                host = orc.id, playerName = orc.name, guildTag = "MUD", playerAvatar = "hero_orc_1", heroes = theirs,
                location = new("k1", [420, 301]), might = new(31_400, 31_400), wall = new(5000, 5000, 5000)
            },
                [Muster(orc.id, defenders, traps: true)])
            {
                Unguarded = new Dictionary<string, long> { ["food"] = 96_000, ["wood"] = 50_000 },
            });
    }

    static OwnedArmy Muster(string owner, int count, bool traps) => new(owner,
        [.. kinds.Where(kind => traps || kind.Type != "Anti Infantry")
            .Select(kind => new Regiment(kind.Id, kind.Type, 1, count / 6, kind.Figures))], AtHome: traps);
}
