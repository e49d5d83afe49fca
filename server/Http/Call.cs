using Microsoft.AspNetCore.Http;

namespace Ostrevalde.Server.Http;

/// <summary>One request, as a route's method sees it.</summary>
sealed class Call(World world) : Step(world)
{
    public required Route Route { get; init; }
    public required string[] Segments { get; init; }
    public required IQueryCollection Queries { get; init; }
    public required byte[] Body { get; init; }

    /// <summary>Who asks; none on routes that need no token.</summary>
    public required string? PlayerId { get; init; }

    /// <summary>Each program that a player has open holds another one.</summary>
    public required string Token { get; init; }

    /// <summary>The client's own number for this request. A repeat carries the same one.</summary>
    public required string? RetryNumber { get; init; }

    /// <summary>Goes with the number. Nobody but the asking program knows it.</summary>
    public required string RetrySecret { get; init; }

    /// <summary>In which the player wants to be spoken to.</summary>
    public required string Language { get; init; }

    /// <summary>What the route has found out before the step began.</summary>
    public object? Prepared { get; set; }

    public TaskCompletionSource Answered { get; } = new();

    public override Task AnswerTo(string token) => token == Token ? Answered.Task : Task.CompletedTask;

    public override bool OnlyLooks => Route.Method.verb is "GET" or "HEAD";

    public Player Player => FindPlayer(PlayerId!)!;

    /// <summary>What the player sees in his other programs is out of date now.</summary>
    public void RefreshOthers()
    {
        TellOthers(Topics.Refresh,
            new RefreshMessage(town: true, army: true, expedition: true, research: true, heroes: true, quests: true,
                inbox: true, shop: true, bookmarks: true));
        // His bag and his purse come with his own record.
        TellOthers(Topics.PlayerChanged, new PlayerChangedMessage(PlayerId!), new { id = Player.Kingdom });
    }

    /// <summary>Reaches all programs of the player but the one that asks.</summary>
    public void TellOthers(Topic topic, object message, object? sender = null) =>
        Pushes.Add(new(PlayerId!, Frame.Write(Now, topic.channel!, topic.name, message, sender),
            program => program.Token != Token));

    /// <summary>What stands in a numbered place of the route's address.</summary>
    public string Path(int place) => Refuse.IfNull(Route.Value(place, Segments), "path");

    /// <summary>A value behind the address, as in "?page=2".</summary>
    public string? Query(string name) => Queries[name];

    public int Number(int place)
    {
        Refuse.If(!int.TryParse(Path(place), out var number), "no number in the path");
        return number;
    }
}
