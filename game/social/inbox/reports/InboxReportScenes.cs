using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Troops;
using Ostrevalde.Rules.Battle;
using static Ostrevalde.Rules.Wire.InboxMessageDetailsScoutOffensive;

namespace Ostrevalde.Game.Social;

/// <summary>Each kind of report, as the server writes it.</summary>
sealed class InboxReportScenes : ISceneFile
{
    static readonly ReportLocation castle = new("k1", [412, 288], "town", 7), orchard = new("k1", [408, 290], "maptile_food", 3);

    public void Add()
    {
        Scenes.Add("inbox, victory", () => Open(InboxMessageTypes.ReportBattleOffensive, ReportScenes.Fight(9_600, 1_200)));
        Scenes.Add("inbox, defeat at home", () => Open(InboxMessageTypes.ReportBattleDefensive, ReportScenes.Fight(9_600, 1_200)));
        Scenes.Add("inbox, crushing defeat", () =>
            Open(InboxMessageTypes.ReportBattleOffensive, TroopBattle.AsAttackerSees(ReportScenes.Fight(300, 30_000))));
        Scenes.Add("inbox, battle with long names", () =>
            Open(InboxMessageTypes.ReportBattleOffensive, ReportScenes.Fight(900_000, 700_000, "Nineteen Characters", "WWWW",
                heroes: 5)));
        Scenes.Add("inbox, hunt", () => Open(InboxMessageTypes.ReportHunt, Hunt));
        Scenes.Add("inbox, scouted", () => Open(InboxMessageTypes.ReportScoutOffensive, Seen));
        Scenes.Add("inbox, scouted from afar", () => Open(InboxMessageTypes.ReportScoutOffensive, Guessed));
        Scenes.Add("inbox, visits of scouts", () =>
            Open(InboxMessageTypes.ReportScoutDefensive, new InboxMessageDetailsScoutDefensive(Three(Visit))));
        Scenes.Add("inbox, gathered", () =>
            Open(InboxMessageTypes.ReportGather, new InboxMessageDetailsGather([.. Three(Load), .. Three(Load), .. Three(Load)])));
        Scenes.Add("inbox, supplies", () =>
            Open(InboxMessageTypes.ReportSupply, new InboxMessageDetailsSupply(Three(Cart))));
    }

    static T[] Three<T>(Func<DateTime, T> make) => [.. Enumerable.Range(1, 3).Select(hours => make(GameTime.UtcNow.AddHours(-hours)))];

    static InboxMessageDetailsScoutDefensive.InfoScout Visit(DateTime date) => new(castle, new("g", "Grumbold", "MUD"), date);
    static InboxMessageDetailsGather.InfoGather Load(DateTime date) => new([new("food", 4_200)], orchard, date);

    static InboxMessageDetailsSupply.InfoSupply Cart(DateTime date) => new(
        [new("food", 48_200), new("wood", 36_900), new("stone", 12_400), new("ore", 8_150), new("gold", 3_600)],
        new("Wilmar", "OAK"), new("Dunna Doorstop", "OAK"), date);

    static InboxMessageDetailsHunt Hunt => new(new(new(2_000, 1_600, 350), new("k1", [415, 280], "monster_2", 2)),
        new("Wilmar", "OAK", "hero_human_1", 1_284_600, 120, 1.15f,
            new([new("u_inf_1", 400), new("u_rng_1", 250), new("u_inf_2", 80)],
                [new("u_inf_1", 372), new("u_rng_1", 241), new("u_inf_2", 80)]),
            [new("hero_human_1", 210, 4, 31, "legendary"), new("hero_elf_1", 210, 3, 24, "epic")], new("k1", [412, 288], "town")),
        [new("food", 1_200), new("speedup_60m", 2)], BattleReport.PhaseResult.Success);

    static InboxMessageDetailsScoutOffensive Seen => new(new ScoutedPlayer("g", "Grumbold", "MUD", "hero_orc_1", castle))
    {
        town = new(new(false, 4_200),
            new() { ["castle"] = 7, ["barracks"] = 6, ["farm"] = 8, ["academy"] = 5, ["embassy"] = 2 },
            new() { ["food"] = 48_200, ["wood"] = 9_640, ["stone"] = 12_400 }),
        army = new(690, false)
        {
            troops = new(null, new() { ["u_inf_1"] = new(400, false), ["u_rng_1"] = new(290, false) }),
            wounded = new() { ["u_inf_1"] = new(12, false) },
        },
        trap = new(80, false) { traps = new(null, new() { ["t_ainf_1"] = new(80, false) }) },
        heroes = [new("hero_orc_1", "epic", 4), new("hero_orc_2", "rare", 2)],
        leader = new(new("hero_orc_1", "epic", 4), inCastle: true),
        reinforce = [new(350, false) { playerName = "Osk", troops = new(null, new() { ["u_cav_1"] = new(350, false) }) }],
        garrison = new(120, false)
        {
            playerName = "Ilveth",
            troops = new(null, new() { ["u_inf_2"] = new(120, false) }),
            heroes = [new("hero_elf_1", "epic", 2)],
        },
    };

    static InboxMessageDetailsScoutOffensive Guessed => new(new ScoutedPlayer("g", "Grumbold", "MUD", "hero_orc_1", castle))
    {
        town = new(null, null, new() { ["food"] = 48_200, ["wood"] = 9_640 }),
        army = new(690, true) { troops = new(new() { ["Infantry"] = new(400, true), ["Ranged"] = new(290, true) }, null) },
        trap = new(80, true) { traps = new(new() { ["Anti Cavalry"] = new(80, true) }, null) },
        leader = new(null, inCastle: false),
    };

    static void Open(string type, object details)
    {
        SampleArmy.Describe();
        SampleHeroes.Gather(owned: 3);
        SampleKingdom.Fill();
        InboxScenes.Open(12);
        InboxScenes.OpenMessage("1", type, details);
    }
}
