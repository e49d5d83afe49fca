using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.Guild;

/// <summary>Members, those who want to be some, and what is sent to them.</summary>
partial class GuildDebugSubWindow
{
    string invitePlayerId = "", supplyMemberId = "", supplyStoneQuantity = "";

    static void DrawMembers(IGui gui, GuildInfo guild)
    {
        gui.Box("Members");
        if (guild.members.Length == 0) gui.Box("No members");
        foreach (var member in guild.members)
        {
            using var row = gui.Row();
            var idle = DateTimeUtils.GetSecondsBetweenDates(member.lastActive, GameTime.UtcNow);
            if (Guild.IsGuildLeader(member.id)) gui.Box($"[L][{idle}]");
            if (DebugGUI.Enabled) gui.Box(member.id);
            gui.Box(member.name);
            gui.Box($"Rank {member.rank}");
            DrawRights(gui, member);
        }
    }

    static void DrawRights(IGui gui, GuildInfo.Member member)
    {
        var canChange = Guild.CanChangeMemberRank(member.id);
        if (gui.Button("▲", enabled: canChange)) Guild.ChangeMemberRank(member.id, member.rank + 1);
        if (gui.Button("▼", enabled: canChange)) Guild.ChangeMemberRank(member.id, member.rank - 1);
        if (gui.Button("Kick", enabled: Guild.CanRemoveMember(member.id))) Guild.RemoveMember(member.id);
        if (!Guild.CanTransferLeadership() || Guild.IsGuildLeader(member.id)) return;
        if (gui.Button("Leaderify")) Guild.TransferLeadership(member.id);
    }

    static void DrawApplications(IGui gui)
    {
        Begin(gui, "Applications");
        if (!Guild.CanManageApplications())
        {
            gui.Box("User cant manage applications");
            return;
        }
        if (gui.Button($"Load applications (Dirty={Guild.ApplicationsDirty})")) Guild.LoadApplications();
        if (Guild.applications.Count == 0) gui.Box("No applications");
        foreach (var application in Guild.applications.ToArray())
        {
            using var row = gui.Row();
            gui.Box(application.name);
            gui.Box($"{application.date}");
            if (DebugGUI.Enabled) gui.Box(application.playerId);
            if (gui.Button("Accept")) Guild.AcceptApplication(application.playerId);
            if (gui.Button("Reject")) Guild.RejectApplication(application.playerId);
        }
    }

    void DrawInviting(IGui gui)
    {
        Begin(gui, "Invite player");
        invitePlayerId = gui.Field(invitePlayerId);
        var canInvite = invitePlayerId != "" && Guild.CanInvitePlayer(invitePlayerId);
        if (gui.Button("Invite", enabled: canInvite)) Guild.InvitePlayer(invitePlayerId);
    }

    void DrawSupply(IGui gui)
    {
        Begin(gui, "Supply");
        if (!Guild.CanSendSupply())
        {
            gui.Box("Cant send supplies");
            return;
        }
        using (gui.Row())
        {
            gui.Box("Member");
            supplyMemberId = gui.Field(supplyMemberId);
        }
        if (Guild.GetMemberInfo(supplyMemberId) is not { } member) gui.Box("Not a member");
        else DrawSupply(gui, member);
    }

    void DrawSupply(IGui gui, GuildInfo.Member member)
    {
        gui.Box($"Max amount: {Guild.GetSupplyResourceCapacity()}");
        _ = int.TryParse(supplyStoneQuantity, out var amount);
        using (gui.Row())
        {
            gui.Box("Stone amount");
            supplyStoneQuantity = gui.Field(supplyStoneQuantity);
            gui.Box($"Tax: {(int)(Math.Max(0, amount) * Guild.GetSupplyTaxPercentage())}");
        }
        if (!gui.Button("Send", enabled: amount > 0 && member.location is not null)) return;
        var map = KingdomMapManager.Instance;
        var home = map.GetLocalPlayerCastlePosition().coords;
        map.StartExpedition(new(ExpeditionTask.Supply, home, member.location!.coords) { supplies = [new("stone", amount)] });
    }
}
