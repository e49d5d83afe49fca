namespace Ostrevalde.Server.Http;

/// <summary>One request, as a route's method sees it.</summary>
sealed class Call(World world) : Step(world)
{
    public required Route Route { get; init; }
    public required string[] Segments { get; init; }
    public required byte[] Body { get; init; }

    /// <summary>Who asks; none on routes that need no token.</summary>
    public required string? PlayerId { get; init; }

    /// <summary>The client's own number for this request. A repeat carries the same one.</summary>
    public required string? RetryNumber { get; init; }
    public required string Address { get; init; }

    public override bool OnlyLooks => Route.Verb is "GET" or "HEAD";

    public Player Player => FindPlayer(PlayerId!)!;

    public string Path(string placeholder) => Refuse.IfNull(Route.Value(placeholder, Segments), placeholder);

    public int Number(string placeholder)
    {
        Refuse.If(!int.TryParse(Path(placeholder), out var number), placeholder);
        return number;
    }
}
