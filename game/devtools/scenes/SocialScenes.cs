using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.Devtools;

sealed class SocialScenes : ISceneFile
{
    static readonly string[] names = ["Maren", "Ilveth", "Varrok", "Haldrum", "Vesper", "Edric", "Sorrel", "Gruhma", "Dunna", "Osk", "Tamsin", "Orla"];

    public void Add()
    {
        Scenes.Add("rankings", () => Rank(100));
        Scenes.Add("rankings, empty", () => Rank(0));
        Scenes.Add("rankings, player", () => UiScenes.Open(Window.Type.RankingPlayerDetails, new RankingPlayerDetailsWindow.Data(Player(0))));
    }

    static void Rank(int count)
    {
        UiScenes.Open(Window.Type.Rankings);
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
}
