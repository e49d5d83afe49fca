namespace Ostrevalde.Game.Social;

public sealed partial class RankingPlayerEntry : View
{
    RankingWindow? parentWindow;
    string playerId = "";

    /// <param name="parent">None: the row only shows, and a press does nothing.</param>
    public void Init(RankingWindow? parent, PlayerRanking.Player player, bool isOwn, bool showTag = true)
    {
        parentWindow = parent;
        playerId = player.id;
        place.Show(player.place);
        person.Show(player.avatar, player.name, showTag ? player.guildTag : null, showTag ? player.guildName ?? "" : "");
        mightText.RefreshExplicit($"{player.might:N0}");
        card.IsMarked = isOwn;
        card.IsInteractable = viewSign.IsActive = parent is not null && !isOwn;
    }

    void ActionPressed() => parentWindow?.ActionPlayerPressed(playerId);
}
