namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class User
    {
        public static readonly Method<RegisterRequest, CreateUserResponse> Create = new(1, POST, "/auth/register",
            status: 201) { access = Access.Versioned };
        public static readonly Method<LoginRequest, TokenResponse> Login = new(6, POST,
            "/auth/login") { access = Access.Versioned };

        public static readonly Method<UserOwn> Get = new(3, GET, "/user");
        public static readonly Method<UserPublic>
            GetById = new(4, GET, "/user/get/{0}"),
            GetByName = new(5, GET, "/user/name/{0}");

        public static readonly Method<InstanceRequest, Nothing> SetInstanceId = new(8, POST, "/user/instanceid/set");
        public static readonly Method<NameRequest, NameResponse>
            SetName = new(9, POST, "/user/set/name"),
            CheckNameValid = new(10, POST, "/user/check/valid");

        public static readonly Method<LinkRequest, LinkResponse> LinkToFB = new(11, POST, "/auth/link/to/fb");
        public static readonly Method<RestoreRequest, CredentialsResponse> LinkFromFB = new(12, POST,
            "/auth/link/from/fb") { access = Access.Versioned };
        public static readonly Method<RestoreRequest, Nothing> DebugUnlinkFromFB = new(99, POST, "/debug/unlink/fb",
            status: 204);
    }
}

public sealed record RegisterRequest(string race, string name);
public sealed record CreateUserResponse(string login, string password, string name, string race);

public sealed record LoginRequest(string login, string password);
public sealed record TokenResponse(string token, DateTime expires);

public sealed record InstanceRequest(string iid);
public sealed record NameRequest(string newName);

/// <param name="name">The new name; of a checked one why it may not be taken, and nothing for a good one.</param>
public sealed record NameResponse(string? name);

/// <param name="token">The social login's.</param>
/// <param name="select">Which of two accounts stays, as its choice says.</param>
public sealed record LinkRequest(string token, string login, string password, int? select = null);

/// <param name="conflicts">Both accounts that belong to the social login, when the player has to choose.</param>
/// <param name="hard">The reward, which everybody gets once.</param>
public sealed record LinkResponse(LinkedAccountInfo[]? conflicts = null, long? hard = null);

/// <summary>One of several accounts that belong to the same social login.</summary>
/// <param name="lastActive">Milliseconds; negative when nobody knows.</param>
public sealed record LinkedAccountInfo(string userId, string name, long lastActive, int select, UserOwn.MightStatus? might);

public sealed record RestoreRequest(string token);
public sealed record CredentialsResponse(string? login, string? password);
