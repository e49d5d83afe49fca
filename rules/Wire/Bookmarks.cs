namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Bookmarks
    {
        public static readonly Method
            Load = new(1301, GET, "/user/bookmark/"),
            Add = new(1302, POST, "/user/bookmark/add"),
            Edit = new(1303, PATCH, "/user/bookmark/edit/{0}"),
            Delete = new(1304, DELETE, "/user/bookmark/delete/{0}"),
            GuildLoad = new(1311, GET, "/guild/bookmark/"),
            GuildAdd = new(1312, POST, "/guild/bookmark/add"),
            GuildEdit = new(1313, PATCH, "/guild/bookmark/edit/{0}"),
            GuildDelete = new(1314, DELETE, "/guild/bookmark/delete/{0}");
    }
}
