namespace Ostrevalde.Engine;

/// <summary>One running game: all its objects, clocks and frames. It steps without a window, a GPU or sleep.</summary>
public sealed class World
{
    int thread = Environment.CurrentManagedThreadId;
    readonly Followers<IStepped> steps = new(step => step.Step());
    readonly Followers<ILateStepped> lateSteps = new(step => step.LateStep());
    readonly List<Component> starting = [];
    readonly List<SceneObject> removed = [];
    string? nextScene;

    public World(Host? host = null)
    {
        Current = this;
        Host = host ?? new Host();
        Root.Join(this);
        Root.Run(true);
        Stage = new SceneObject("Stage") { SurvivesScenes = true }.Add(new Stage());
        Root.Place(Stage.Object);
    }

    /// <summary>The world that managers are created in: the newest one.</summary>
    public static World Current { get; private set; } = null!;

    /// <summary>Holds all top-level objects.</summary>
    public SceneObject Root { get; } = new("");

    /// <summary>The interface.</summary>
    public Stage Stage { get; }

    /// <summary>The three-dimensional scene behind the interface.</summary>
    public Space Space { get; } = new();

    /// <summary>What the computer offers: settings, files, clipboard and so on.</summary>
    public Host Host { get; }

    public Input Input => field ??= new(this);
    public Mixer Mixer { get; } = new();
    public Clock Game { get; } = new();
    public Clock Real { get; } = new();

    /// <summary>The computer's date and time at the beginning of this frame.</summary>
    public DateTime UtcNow { get; set; } = new(2025, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Game time runs this much faster or slower than real time.</summary>
    public float TimeScale { get; set; } = 1;
    public long Frame { get; private set; }
    public Random Random { get; set; } = new(1);

    /// <summary>How each scene fills itself, by name.</summary>
    public Dictionary<string, Action<World>> Scenes { get; } = [];
    public string Scene { get; private set; } = "";

    internal TaskRunner Tasks { get; } = new();
    internal DelayedCalls Calls => field ??= new(Game);
    internal DelayedCalls RealCalls => field ??= new(Real);

    /// <summary>One frame. Both clocks move by the same time unless told otherwise.</summary>
    public void Step(double seconds, double? realSeconds = null)
    {
        var real = realSeconds ?? seconds;
        Frame++;
        Game.Advance(seconds * TimeScale);
        Real.Advance(real);
        UtcNow += TimeSpan.FromSeconds(real);
        LoadNextScene();
        Input.Dispatch();
        StartNew();
        steps.Run();
        Calls.Run();
        RealCalls.Run();
        Tasks.Run(this);
        lateSteps.Run();
        Remove();
        Space.Refresh();
        Stage.Arrange();
    }

    /// <summary>From now on the calling thread steps the game.</summary>
    public void TakeOver() => thread = Environment.CurrentManagedThreadId;

    /// <summary>Destroys the current scene's objects at the next frame's start and builds the other scene.</summary>
    public void LoadScene(string name) => nextScene = name;

    /// <summary>Everything on top, in order, that belongs to the current scene.</summary>
    public IEnumerable<SceneObject> SceneRoots() => Root.Children.ToArray().Where(thing => !thing.SurvivesScenes);

    internal void CancelCalls(Component owner, Action? method)
    {
        Calls.Cancel(owner, method);
        RealCalls.Cancel(owner, method);
    }

    internal void CheckThread()
    {
        if (Environment.CurrentManagedThreadId != thread)
            throw new InvalidOperationException(
                "Scene objects belong to the main thread. Hand the result over with Wait.For.");
    }

    internal void Follow(Component component, bool runs)
    {
        if (runs) starting.Add(component);
        if (component is IStepped step) steps.Set(step, runs);
        if (component is ILateStepped late) lateSteps.Set(late, runs);
    }

    internal void RemoveAfterFrame(SceneObject thing) => removed.Add(thing);

    // Whoever starts may add others, which then start in the same frame.
    void StartNew()
    {
        for (var i = 0; i < starting.Count; i++)
            if (starting[i].IsRunning) Guard.Run(starting[i].Start);
        starting.Clear();
    }

    void LoadNextScene()
    {
        if (nextScene is not { } name) return;
        nextScene = null;
        foreach (var thing in SceneRoots()) thing.Remove();
        Scene = name;
        if (Scenes.TryGetValue(name, out var fill)) fill(this);
    }

    void Remove()
    {
        for (var i = 0; i < removed.Count; i++) removed[i].Remove();
        removed.Clear();
    }
}
