using Ostrevalde.Server.Inbox;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Living;

/// <summary>Nobody is ruined by one bad night.</summary>
static class Recovery
{
    static readonly TimeSpan truce = TimeSpan.FromHours(8);
    static readonly KeyValuePair<string, int>[] help = [new("speedup_60m", 2), new("speedup_10m", 3)];

    /// <summary>A defence was lost.</summary>
    public static void Begin(Step step, Player player)
    {
        Castles.RaiseShield(step, player, truce);
        player.Post(step, InboxMessageTypes.SystemEvent, new InboxMessageDetailsMail("<text_mail_recovery>",
            [.. help.Select(item => new InboxMessageDetailsMail.Reward(item.Key, item.Value))]),
            "<text_mail_recovery_title>", claimable: true);
    }
}
