namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Inbox
    {
        public static readonly Method<InboxInfoResponse> GetInfo = new(501, GET, "/inbox/info", RequestTag.Inbox);

        /// <summary>Pages of messages, the newest first. A date asks for those before it.</summary>
        public static readonly Method<InboxMessageResponse[]>
            Get = new(502, GET, "/inbox/category/{0}", RequestTag.Inbox),
            GetToDate = new(503, GET, "/inbox/category/{0}/{1}"),
            GetFav = new(509, GET, "/inbox/favourites", RequestTag.Inbox),
            GetFavToDate = new(510, GET, "/inbox/favourites/{0}");

        /// <summary>The details, written as the message's type demands. From then on it counts as read.</summary>
        public static readonly Method<string> Read = new(507, GET, "/inbox/read/{0}", RequestTag.Inbox);

        public static readonly Method<ItemStackResponse[]> Claim = new(504, POST, "/inbox/claim/{0}", RequestTag.Inbox);
        public static readonly Method<CategoryRequest,
            ItemStackResponse[]> ClaimAll = new(505, POST, "/inbox/claim", RequestTag.Inbox);

        public static readonly Method<DeleteMessagesRequest, Nothing> Delete = new(506, POST, "/inbox/delete",
            RequestTag.Inbox);
        public static readonly Method<CategoryRequest, Nothing> DeleteAllRead = new(512, POST, "/inbox/delete/read");

        public static readonly Method<InboxMessageResponse> MarkFav = new(508, POST, "/inbox/favourite/{0}",
            RequestTag.Inbox);
        public static readonly Method<SendMessageRequest, Nothing> Send = new(511, POST, "/inbox/send", RequestTag.Inbox);
    }
}

partial class Topics
{
    public static readonly Topic<NewMessageNotification> NewMessage = new(null, "INBOX_MESSAGES");
}

public sealed record NewMessageNotification(string type);

/// <param name="stackables">For each kind of stacked report 1 while there is something new in it, else 0.</param>
/// <param name="loadedDate">When the server has counted.</param>
public sealed record InboxInfoResponse(InboxCounts? read = null, InboxCounts? unread = null,
    Dictionary<string, int>? stackables = null, DateTime? loadedDate = null);

/// <summary>Favourites are counted apart, and not in their own category.</summary>
public sealed record InboxCounts(int system = 0, int report = 0, int mail = 0, int favourite = 0);

/// <param name="type">One of <see cref="InboxMessageTypes"/>.</param>
public sealed record InboxMessageResponse(string _id, string type, string title, DateTime createDate,
    DateTime? readDate = null)
{
    public Correspondent? sender { get; init; }
    public Correspondent? receiver { get; init; }
    public bool claimable { get; init; }
    public bool isClaimed { get; init; }
    public bool isFavourite { get; init; }

    public sealed record Correspondent(string userId, string name);
}

/// <param name="category">"system", "report" or "mail".</param>
public sealed record CategoryRequest(string category);

public sealed record DeleteMessagesRequest(string[] deleteMessages);
public sealed record SendMessageRequest(string receiverId, string title, string body);
