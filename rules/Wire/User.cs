namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class User
    {
        public static readonly Method
            Create = new(1, POST, "/auth/register") { access = Access.Versioned },
            Get = new(3, GET, "/user"),
            GetById = new(4, GET, "/user/get/{0}"),
            GetByName = new(5, GET, "/user/name/{0}"),
            Login = new(6, POST, "/auth/login") { access = Access.Versioned },
            SetInstanceId = new(8, POST, "/user/instanceid/set"),
            SetName = new(9, POST, "/user/set/name"),
            CheckNameValid = new(10, POST, "/user/check/valid"),
            LinkToFB = new(11, POST, "/auth/link/to/fb"),
            LinkFromFB = new(12, POST, "/auth/link/from/fb") { access = Access.Versioned },
            DebugUnlinkFromFB = new(99, POST, "/debug/unlink/fb");
    }
}
