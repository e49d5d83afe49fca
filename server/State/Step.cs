using System.Security.Cryptography;

namespace Ostrevalde.Server.State;

/// <summary>One request or one event. Whatever it changes is kept as a whole, or not at all.</summary>
class Step(World world)
{
    static readonly TimeSpan longAgo = TimeSpan.FromMinutes(10);

    public World World => world;

    public DateTime Now { get; set; }

    /// <summary>
    /// Now, or the present while the world makes up for hours that were slept through. What matters only while somebody looks
    /// on goes on from here.
    /// </summary>
    public DateTime Present => World.Clock.Now is var present && present - Now > longAgo ? present : Now;

    /// <summary>Tells apart what happens in the same moment.</summary>
    public int Salt { get; init; }

    /// <summary>Draws the same again when the same happens at the same time.</summary>
    public Random Chance => field ??= new((int)Now.ToUnixMilliseconds() * 31 + Salt);

    /// <summary>For what players draw: nobody can know it beforehand and choose his moment.</summary>
    public Random Luck => field ??= new(RandomNumberGenerator.GetInt32(int.MaxValue));

    /// <summary>Time still passes for the players it looks at, but that is worked out again, not saved.</summary>
    public virtual bool OnlyLooks => false;

    /// <summary>Players who have the game open.</summary>
    public HashSet<string> Here => field ??= [.. world.Hub.Players];

    /// <summary>They leave once the step is safely on disk, in the order in which everything happens.</summary>
    public List<Pushed> Pushes { get; } = [];

    /// <summary>What a program hears before anything that this step tells it.</summary>
    /// <param name="token">That of the program.</param>
    public virtual Task AnswerTo(string token) => Task.CompletedTask;

    /// <summary>A player as he stands now, to be changed at will.</summary>
    public Player? FindPlayer(string id)
    {
        var player = world.Players.Find(id);
        player?.AdvanceTo(Now);
        return player;
    }

    public void Schedule(DateTime due, string kind, string subject) => world.Timeline.Add(due, kind, subject);

    public void PushTo<T>(string player, Topic<T> topic, T message, Sender? sender = null, string? id = null)
        where T : notnull =>
        PushTo(player, (Topic)topic, message, sender, id);

    /// <param name="id">What the message is about, where the client looks for it beside the message.</param>
    /// <param name="isFor">Which of the player's programs; none: all of them.</param>
    public void PushTo(string player, Topic topic, object message, Sender? sender = null, string? id = null,
        Predicate<Connection>? isFor = null) =>
        Pushes.Add(new Pushed(player,
            Frame.Write(Now, topic.channel ?? Channels.Personal, topic.name, message, sender, id), isFor));

    public void PushToKingdom<T>(string kingdom, Topic<T> topic, T message) where T : notnull =>
        PushToKingdom(kingdom, (Topic)topic, message);

    /// <summary>Goes to everybody: whoever looks at another kingdom ignores it, and a guest needs it.</summary>
    public void PushToKingdom(string kingdom, Topic topic, object message)
    {
        if (Here.Count == 0) return;
        var frame = Frame.Write(Now, Channels.Kingdom, topic.name, message, new { id = kingdom });
        Pushes.AddRange(Here.Select(player => new Pushed(player, frame)));
    }
}
