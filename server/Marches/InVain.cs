using Ostrevalde.Server.Inbox;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>An army that finds nothing to do comes home without a report, and its owner would wait for one.</summary>
static class InVain
{
    /// <summary>He reads why, and where it was.</summary>
    public static void Tell(Step step, Player player, March march)
    {
        var place = $"(K:{march.Kingdom[1..]} X:{march.Target[0]} Y:{march.Target[1]})";
        player.Post(step, InboxMessageTypes.SystemEvent, new InboxMessageDetailsMail($"{Reason(step, march)} {place}"),
            "<text_vain_title>");
    }

    static string Reason(Step step, March march) => march.Task switch
    {
        ExpeditionTasks.Hunt => "<text_vain_monster>",
        ExpeditionTasks.AttackCastle or ExpeditionTasks.LeadRally or ExpeditionTasks.JoinRally or ExpeditionTasks.Scout
            when Castles.OwnerAt(step, march.Kingdom, march.Target) is { IsShielded: true } => "<text_vain_truce>",
        _ => "<text_vain_gone>",
    };
}
