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
        card.IsInteractable = parent is not null && !isOwn;
        // In the own row its place stays empty, so that all figures stand below each other.
        viewSign.IsActive = parent is not null;
        viewSign.Part = isOwn ? 0 : 1;
    }

    void ActionPressed() => parentWindow?.ActionPlayerPressed(playerId);
}
