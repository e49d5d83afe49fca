using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Social;

/// <summary>Chat, inbox and rankings.</summary>
sealed class SocialDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(InboxManager.Create);

        WindowTable.Add(Window.Type.Rankings, WindowRules.Large, () => new RankingWindow());
        WindowTable.Add(Window.Type.GuildRankings, WindowRules.Large, () => new GuildRankingWindow());
        WindowTable.Add(Window.Type.RankingPlayerDetails, WindowRules.Small, () => new RankingPlayerDetailsWindow());
        WindowTable.Add(Window.Type.Chat, WindowRules.Large, () => new ChatWindow());
        WindowTable.Add(Window.Type.ChatDetails, WindowRules.Small, () => new ChatDetailsWindow());
        WindowTable.Add(Window.Type.GuildDiplomacy, WindowRules.Large, () => new GuildDiplomacyWindow());
        WindowTable.Add(Window.Type.Inbox, WindowRules.Large, () => new InboxWindow());
        WindowTable.Add(Window.Type.InboxDetailsMail, WindowRules.Large, () => new InboxDetailsMailWindow());
        WindowTable.Add(Window.Type.InboxDetailsStackable, WindowRules.Large, () => new InboxDetailsStackableWindow());
        WindowTable.Add(Window.Type.InboxDetailsScout, WindowRules.Large, () => new InboxDetailsScoutWindow());
        WindowTable.Add(Window.Type.InboxDetailsBattle, WindowRules.Large, () => new InboxDetailsBattleWindow());
        WindowTable.Add(Window.Type.InboxDetailsHunt, WindowRules.Large, () => new InboxDetailsHuntWindow());
        WindowTable.Add(Window.Type.SendMessage, WindowRules.Small with { Stays = true }, () => new SendMessageWindow());
        WindowTable.Add(Window.Type.GuildSendMessage, WindowRules.Small, () => new SendMessageWindow());

        Badges.Add(AlertIndicator.AlertType.Inbox, () => InboxManager.Instance.GetUnreadMessageCount(),
            InboxManager.InfoChangedEvent);
        Notices.Add(InboxManager.RewardClaimedEvent, Claimed);
    }

    static void Claimed(ItemStack[] rewards)
    {
        if (rewards.Length > 0) RewardPopup.Show(rewards);
        else Notices.Tell(new("text_marked_all_read", allowDuplicates: false));
    }
}
