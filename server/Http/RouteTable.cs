using System.Text.Json;

namespace Ostrevalde.Server.Http;

enum Access
{
    /// <summary>Neither versions nor token: content, ping, version.</summary>
    Open,
    /// <summary>Versions, but no token yet: register, login, restore.</summary>
    Versioned,
    Player,
    /// <summary>A player's request that works only while the developer setting is on.</summary>
    Debug,
    /// <summary>The same without a player.</summary>
    Tool,
}

sealed record Route(int Code, string Verb, string Path, Access Access, Func<Call, Answer>? Method)
{
    public readonly string[] Segments = Path[1..].Split('/');

    public bool Fits(string verb, string[] segments) =>
        verb == Verb && segments.Length == Segments.Length && Segments.Zip(segments).All(pair => IsPlaceholder(pair.First) || pair.First == pair.Second);

    public string? Value(string placeholder, string[] segments)
    {
        var index = Array.IndexOf(Segments, $"{{{placeholder}}}");
        return index < 0 ? null : segments[index];
    }

    public bool HasPlaceholder => Segments.Any(IsPlaceholder);

    static bool IsPlaceholder(string segment) => segment.StartsWith('{');
}

/// <summary>Every request the client can send. One without a method is known, but refused.</summary>
sealed class RouteTable
{
    readonly List<Route> routes = [];

    public IReadOnlyList<Route> All => routes;

    public Route? Find(string verb, string[] segments) =>
        routes.Where(route => route.Fits(verb, segments)).OrderBy(route => route.HasPlaceholder).FirstOrDefault();

    public void Open(int code, string route, Func<Call, Answer> method) => Add(code, route, Access.Open, method);

    public void Versioned<T>(int code, string route, Func<Call, T, Answer> method) => Add(code, route, Access.Versioned, WithBody(method));

    public void Player(int code, string route, Func<Call, Answer>? method = null) => Add(code, route, Access.Player, method);

    public void Player<T>(int code, string route, Func<Call, T, Answer> method) => Add(code, route, Access.Player, WithBody(method));

    public void Debug(int code, string route, Func<Call, Answer>? method = null) => Add(code, route, Access.Debug, method);

    public void Debug<T>(int code, string route, Func<Call, T, Answer> method) => Add(code, route, Access.Debug, WithBody(method));

    public void Tool(int code, string route, Func<Call, Answer>? method = null) => Add(code, route, Access.Tool, method);

    public void Tool<T>(int code, string route, Func<Call, T, Answer> method) => Add(code, route, Access.Tool, WithBody(method));

    void Add(int code, string route, Access access, Func<Call, Answer>? method)
    {
        var space = route.IndexOf(' ');
        routes.Add(new Route(code, route[..space], route[(space + 1)..], access, method));
    }

    static Func<Call, Answer> WithBody<T>(Func<Call, T, Answer> method) => call => method(call, Read<T>(call.Body));

    static T Read<T>(byte[] body)
    {
        try { return Json.Read<T>(body); }
        catch (JsonException fault) { throw new Refusal(Refuse.InvalidRequest, $"unreadable body at {fault.Path}"); }
    }
}
