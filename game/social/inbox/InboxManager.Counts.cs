namespace Ostrevalde.Game.Social;

/// <summary>How many messages are read and unread. The server tells it once; from then on it is counted here.</summary>
partial class InboxManager
{
    public enum ReadStatus { Read, Unread }

    readonly Dictionary<(ReadStatus Status, InboxMessageCategory Category), int> counts = [];

    /// <summary>
    /// 1 while there is something new in a stacked report. A second one in the same stack is not counted again.
    /// </summary>
    Dictionary<string, int> stackables = [];

    /// <summary>What is younger than this has not been counted by the server.</summary>
    DateTime loadedDate;

    public static readonly Event InfoChangedEvent = new();

    public int GetUnreadMessageCount() => Enum.GetValues<InboxMessageCategory>().Sum(GetUnreadMessageCount);
    public int GetUnreadMessageCount(InboxMessageCategory category) =>
        counts.GetValueOrDefault((ReadStatus.Unread, category));
    public int GetReadMessageCount(InboxMessageCategory category) => counts.GetValueOrDefault((ReadStatus.Read, category));

    public void LoadInfo() => Ask(ServerMethods.Inbox.GetInfo, InfoLoaded);

    public void ModifyMessageCount(ReadStatus status, InboxMessageCategory category, InboxMessageType type, int delta)
    {
        if (delta == 0) return;
        if (category != InboxMessageCategory.Report || InboxHelper.GetStackableKey(type) is not { } stack
            || Turn(stack, status, delta))
            counts[(status, category)] = Math.Max(counts.GetValueOrDefault((status, category)) + delta, 0);
        InfoChangedEvent.Invoke();
    }

    /// <summary>Whether the stack changes from old to new or back.</summary>
    bool Turn(string stack, ReadStatus status, int delta)
    {
        var becomesNew = status == ReadStatus.Unread == delta > 0;
        if (becomesNew == stackables.GetValueOrDefault(stack) >= 1) return false;
        stackables[stack] = becomesNew ? 1 : 0;
        return true;
    }

    void InfoLoaded(InboxInfoResponse info)
    {
        foreach (var category in new[] { InboxMessageCategory.System, InboxMessageCategory.Mail,
            InboxMessageCategory.Report })
            if (CountOf(info.unread, category) > GetUnreadMessageCount(category))
                GetMessageGroup(category).newerAvailable = true;
        foreach (var category in Enum.GetValues<InboxMessageCategory>())
        {
            counts[(ReadStatus.Read, category)] = CountOf(info.read, category);
            counts[(ReadStatus.Unread, category)] = CountOf(info.unread, category);
        }
        stackables = info.stackables ?? [];
        loadedDate = GameTime.UtcNow;
        InfoChangedEvent.Invoke();
    }

    static int CountOf(InboxCounts? counts, InboxMessageCategory category) => category switch
    {
        _ when counts is null => 0,
        InboxMessageCategory.System => counts.system,
        InboxMessageCategory.Report => counts.report,
        InboxMessageCategory.Mail => counts.mail,
        _ => counts.favourite,
    };

    void ClearInfo()
    {
        counts.Clear();
        stackables = [];
        loadedDate = default;
    }

    void MessageArrived(string typeName)
    {
        loadedDate = GameTime.UtcNow;
        var category = InboxHelper.ExtractMessageCategory(typeName);
        ModifyMessageCount(ReadStatus.Unread, category, InboxHelper.ConvertMessageType(typeName), 1);
        GetMessageGroup(category).newerAvailable = true;
    }

    void CountIfNew(InboxMessage message)
    {
        if (message.createDate > loadedDate) ModifyMessageCount(StatusOf(message), message.category, message.type, 1);
    }

    void CountAsRead(InboxMessage message)
    {
        if (message.IsRead) return;
        ModifyMessageCount(ReadStatus.Unread, message.Place, message.type, -1);
        ModifyMessageCount(ReadStatus.Read, message.Place, message.type, 1);
    }

    static ReadStatus StatusOf(InboxMessage message) => message.IsRead ? ReadStatus.Read : ReadStatus.Unread;
}
