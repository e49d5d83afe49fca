namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Inbox
    {
        public static readonly Method
            GetInfo = new(501, GET, "/inbox/info", RequestTag.Inbox),
            Get = new(502, GET, "/inbox/category/{0}", RequestTag.Inbox),
            GetToDate = new(503, GET, "/inbox/category/{0}/{1}"),
            Claim = new(504, POST, "/inbox/claim/{0}", RequestTag.Inbox),
            ClaimAll = new(505, POST, "/inbox/claim", RequestTag.Inbox),
            Delete = new(506, POST, "/inbox/delete", RequestTag.Inbox),
            Read = new(507, GET, "/inbox/read/{0}", RequestTag.Inbox),
            MarkFav = new(508, POST, "/inbox/favourite/{0}", RequestTag.Inbox),
            GetFav = new(509, GET, "/inbox/favourites", RequestTag.Inbox),
            GetFavToDate = new(510, GET, "/inbox/favourites/{0}"),
            Send = new(511, POST, "/inbox/send", RequestTag.Inbox),
            DeleteAllRead = new(512, POST, "/inbox/delete/read");
    }
}

partial class Topics
{
    public static readonly Topic
        NewMessage = new(null, "INBOX_MESSAGES");
}
