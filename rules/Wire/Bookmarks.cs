namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Bookmarks
    {
        public static readonly Method<BookmarkResponse[]>
            Load = new(1301, GET, "/user/bookmark/"),
            GuildLoad = new(1311, GET, "/guild/bookmark/");

        public static readonly Method<BookmarkRequest, BookmarkResponse>
            Add = new(1302, POST, "/user/bookmark/add", status: 201),
            GuildAdd = new(1312, POST, "/guild/bookmark/add", status: 201);

        public static readonly Method<BookmarkNameRequest, BookmarkResponse>
            Edit = new(1303, PATCH, "/user/bookmark/edit/{0}", status: 201),
            GuildEdit = new(1313, PATCH, "/guild/bookmark/edit/{0}", status: 201);

        public static readonly Method<BookmarkResponse>
            Delete = new(1304, DELETE, "/user/bookmark/delete/{0}"),
            GuildDelete = new(1314, DELETE, "/guild/bookmark/delete/{0}");
    }
}

/// <param name="type">"enemies", "favourite" or "friends".</param>
public sealed record BookmarkRequest(string type, string name, string kingdomId, int[] xy);
public sealed record BookmarkNameRequest(string name);
public sealed record BookmarkResponse(string _id, string type, string name, string kingdomId, int[] xy);
