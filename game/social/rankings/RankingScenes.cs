using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Social;

sealed class RankingScenes : ISceneFile
{
    static readonly string[] names = ["Maren", "Ilveth", "Varrok", "Haldrum", "Vesper", "Edric", "Sorrel", "Gruhma",
        "Dunna", "Osk", "Tamsin", "Orla"];
    static readonly string[] shapes = ["round", "pointed", "swallow", "square", "notched", "long"],
        crests = ["castle", "tree", "stag", "boar", "kettle", "moon", "key"];

    public void Add()
    {
        Scenes.Add("rankings", () => Rank(100));
        Scenes.Add("rankings, empty", () => Rank(0));
        Scenes.AddSheet("rankings, 500 rows that move", () =>
        {
            Rank(500);
            World.Current.Stage.Object.GetBelow<RankingWindow>()!.Object.Add(new Restless());
        });
        Scenes.Add("rankings, guilds", () =>
        {
            Rank(0);
            World.Current.Stage.Press("Guilds");
            RankingManager.Instance.Replace(RankingType.KingdomGuilds, [.. Enumerable.Range(0, 25).Select(Guild)]);
        });
        Scenes.Add("rankings, members", () =>
        {
            GuildManager.Instance.cachedGuildInfos.Add(new()
            {
                id = "otr",
                members = [.. names.Select((name, index) =>
                    new GuildInfo.Member { id = name, name = name, avatar = "hero_elf_1",
                        might = 1000 * index })]
            });
            MainScenes.Open(Window.Type.GuildRankings, new GuildRankingWindow.Data("otr"));
        });
        Scenes.Add("rankings, player",
            () => MainScenes.Open(Window.Type.RankingPlayerDetails, new RankingPlayerDetailsWindow.Data(Player(0))));
    }

    static void Rank(int count)
    {
        MainScenes.Open(Window.Type.Rankings);
        RankingManager.Instance.Replace(RankingType.KingdomPlayers, [.. Enumerable.Range(0, count).Select(Player)]);
    }

    static PlayerRanking.Player Player(int index) => new()
    {
        id = $"{index}",
        name = names[index % names.Length],
        avatar = "hero_human_1",
        guildName = index % 3 == 0 ? null : "Riders of the old toll road",
        guildTag = index % 3 == 0 ? null : "OTR",
        might = 12_840_600 / (index + 1),
        place = index + 1,
    };

    static GuildRanking.Guild Guild(int index) => new()
    {
        id = $"{index}",
        name = "Riders of the old toll road",
        tag = "OTR",
        banner = new("", "", shapes[index % shapes.Length], crests[index % crests.Length]),
        might = 128_406_000 / (index + 1),
        place = index + 1,
    };

    /// <summary>Scrolls in every frame, and brings a new list twice a second.</summary>
    sealed class Restless : Component, IStepped
    {
        const int Way = 10_000, FramesPerList = 30;

        public void Step()
        {
            Object.GetBelow<ScrollView>()!.ScrollTo(Math.Abs(World.Frame * 12 % (2 * Way) - Way));
            if (World.Frame % FramesPerList == 0)
                RankingManager.Instance.Replace(RankingType.KingdomPlayers,
                    [.. Enumerable.Range((int)(World.Frame / FramesPerList), 500).Select(Player)]);
        }
    }
}
