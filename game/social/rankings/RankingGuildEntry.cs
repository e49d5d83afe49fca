namespace Ostrevalde.Game.Social;

public sealed partial class RankingGuildEntry : View
{
    RankingWindow? parentWindow;
    string guildId = "";

    public void Init(RankingWindow parent, GuildRanking.Guild guild, bool isOwn)
    {
        parentWindow = parent;
        guildId = guild.id;
        place.Show(guild.place);
        banner.Refresh(guild.banner);
        nameText.RefreshExplicit(Markup.Literal($"[{guild.tag}] {guild.name}"));
        mightText.RefreshExplicit($"{guild.might:N0}");
        card.IsMarked = isOwn;
    }

    void ActionPressed() => parentWindow!.ActionGuildPressed(guildId);
}
