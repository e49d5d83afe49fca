using System.Text.Json;

namespace Ostrevalde.Game.Heroes;

public partial class SelectHeroesWindow
{
    const string CampaignKey = "CampaignHeroSelection";

    public record Data : IData
    {
        /// <summary>The player may go on without anybody.</summary>
        public bool allowEmpty;

        /// <summary>Heroes on a march may be arranged, though not sent.</summary>
        public bool allowLocked;

        /// <summary>The heroes' own ids, in the order of their places.</summary>
        public IReadOnlyList<string> startingHeroes = [];
        public Action<List<string>>? callbackSelectedHeroes;
    }

    sealed record JsonListWrapper(List<string> list);

    /// <summary>Who fought the last stage. It is kept on this computer.</summary>
    public static List<string> CampaignHeroSelection
    {
        get => JsonUtils.TryParse<JsonListWrapper>(SaveManager.GetString(CampaignKey), out var saved) ? saved.list : [];
        set => SaveManager.SetString(CampaignKey, JsonSerializer.Serialize(new JsonListWrapper(value)));
    }
}
