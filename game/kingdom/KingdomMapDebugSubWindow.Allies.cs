using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Kingdom;

/// <summary>What the guild marches together, and those who help.</summary>
partial class KingdomMapDebugSubWindow
{
    string chatMessage = "";

    static GuildManager Guild => GuildManager.Instance;
    static RallyKeeper Rallies => Guild.RallyInfo;
    static MilitaryAssistKeeper Assists => Guild.AssistInfo;

    void DrawChat(IGui gui)
    {
        gui.Box("Chat");
        foreach (var message in Map.Chat.messages) gui.Box($"{message.sender.name} => {message.body}");
        chatMessage = gui.Field(chatMessage);
        using var row = gui.Row();
        if (gui.Button("Send")) Map.Chat.SendMessage(chatMessage);
        if (gui.Button("Send test message")) Map.Chat.SendMessage($"test{GameTime.UtcNow.ToTimestamp()}");
    }

    static void DrawRallies(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Rallies");
            gui.Box($"Dirty: {Rallies.Dirty}");
            if (gui.Button("Load")) Rallies.LoadRallies();
        }
        if (!Guild.IsInGuild) gui.Box("Need to join guild to see rallies");
        else if (Rallies.GetRallies().Count == 0) gui.Box("None");
        foreach (var rally in Rallies.GetRallies().ToArray()) DrawRally(gui, rally);
    }

    static void DrawRally(IGui gui, Rally rally)
    {
        using (gui.Row())
        {
            gui.Box(rally.attackerName);
            gui.Box($"{rally.GetTotalAllyUnitQuantity()} / {rally.armyLimit}");
            gui.Box($"{rally.type}");
            gui.Box($"{rally.status}");
            var isOpen = rally.status == ExpeditionStatus.Occupying
                || rally is { status: ExpeditionStatus.Travelling, type: Rally.RallyType.Defense };
            if (isOpen && Map.GetExpedition(rally.expeditionId) is { } march) DrawOpenRally(gui, rally, march);
        }
        foreach (var ally in rally.allies.ToArray())
        {
            using var row = gui.Row();
            gui.Box($"Ally : {ally.id}");
            if (gui.Button("Recall")) Rallies.RecallAllies(rally.expeditionId, [ally.id]);
        }
    }

    static void DrawOpenRally(IGui gui, Rally rally, Expedition march)
    {
        gui.Box($"In progress: {DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, rally.endTime)}");
        if (rally.attackerName != UserManager.Instance.UserName)
        {
            if (gui.Button("Join")) Join(rally, rally.type == Rally.RallyType.Defense ? march.target : march.origin);
        }
        else if (gui.Button("Cancel")) Map.RecallExpedition(march.instanceId);
    }

    static void Join(Rally rally, IntVector2 meetingPoint) =>
        Map.StartExpedition(new(ExpeditionTask.JoinRally, Map.GetLocalPlayerCastlePosition().coords, meetingPoint)
        {
            army = new() { units = [new("u_inf_1", 1)] },
            rallyJoinId = rally.expeditionId,
        });

    static void DrawAssists(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Military assists");
            gui.Box($"Dirty?: {Assists.Dirty}");
            if (gui.Button("Load")) Assists.LoadAssists();
        }
        if (!Assists.AnyAssists()) gui.Box("None");
        foreach (var assist in Assists.GetAssists().ToArray())
        {
            using var row = gui.Row();
            gui.Box($"{assist.type}");
            gui.Box(assist.isTravelling ? "travel" : "wait");
            gui.Box(assist.userName);
            gui.Box(assist.expeditionId);
            gui.Box($"Units: {assist.Quantity}");
            if (gui.Button("Recall")) Assists.RecallAllies([assist.expeditionId]);
        }
    }
}
