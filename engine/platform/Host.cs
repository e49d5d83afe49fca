namespace Ostrevalde.Engine;

/// <summary>Small values that outlive the program. Each change is kept at once.</summary>
public interface ISettings
{
    string? Read(string key);
    void Write(string key, string? value);
    void Clear();
}

/// <summary>Where passwords lie. Never in settings, logs or reports.</summary>
public interface ICredentials
{
    string? Read(string name);

    /// <summary>Whether it may still be found, once the player has unlocked the place.</summary>
    bool IsAwaited(string name) => false;

    /// <summary>What an earlier version has kept under this name. A newer one doesn't take its place.</summary>
    string? ReadOld(string name) => null;

    /// <summary>False when there is no room for it, or no right. It is then known for this run alone.</summary>
    bool Write(string name, string? secret);
}

/// <summary>
/// What the computer offers to a game. The desktop gives the real things; these stand-ins keep everything in memory.
/// </summary>
public class Host
{
    public virtual ISettings Settings { get; init; } = new MemoryStore();
    public virtual ICredentials Credentials { get; init; } = new MemoryStore();

    /// <summary>The folder for the game's own files.</summary>
    public virtual string DataFolder { get; init; } =
        Path.Combine(Path.GetTempPath(), "ostrevalde-" + Environment.ProcessId);
    public virtual IReadOnlyList<string> Arguments { get; init; } = [];

    /// <summary>The base address of the game server.</summary>
    public virtual string ServerAddress { get; init; } = "http://127.0.0.1:4100";

    /// <summary>Whether another program has this computer's own world open, perhaps for others under a public address.</summary>
    public virtual bool IsWorldServed { get; init; }

    /// <summary>Looks where the server is now. Its address is right once this has ended.</summary>
    public virtual Task FindServer() => Task.CompletedTask;

    /// <summary>
    /// Why the game's own server can't start: "StorageFull", "InvalidClientVersion", or in words for the player.
    /// </summary>
    public virtual string? ServerFault => null;

    /// <summary>The way to servers. It follows no redirects: they are answers like any other.</summary>
    public virtual HttpMessageHandler Network { get; init; } = new BackgroundNetwork();

    /// <summary>
    /// Work done elsewhere has something to hand over: the next frame need not wait for its time. Callable from any
    /// thread.
    /// </summary>
    public virtual void Wake() { }
    public virtual string Clipboard { get; set; } = "";
    public virtual string Language { get; init; } = "en";
    public virtual int FramesPerSecond { get; set; } = 60;

    /// <summary>Of the pictures: 0 spares the computer, 2 asks the most of it.</summary>
    public virtual int Quality { get; set; } = 1;

    /// <summary>Pages asked for, the newest last.</summary>
    public List<string> OpenedPages { get; } = [];

    /// <summary>Hands a page to the browser, or a letter to the mail program. False when there is none.</summary>
    public virtual bool OpenPage(string address)
    {
        OpenedPages.Add(address);
        return true;
    }

    /// <summary>Shows where the input method should open; none ends typing.</summary>
    public virtual void Type(SKRect? caret) { }
    public virtual void Minimise() { }

    /// <summary>Gives a picture of the screen, buttons and all, once the current frame has been drawn.</summary>
    public virtual void Capture(Action<SKBitmap> done) => done(new(1280, 720));
    public virtual void Quit() => HasQuit = true;
    public bool HasQuit { get; private set; }
}

public sealed class MemoryStore : ISettings, ICredentials
{
    readonly Dictionary<string, string> values = [];

    public string? Read(string key) => values.GetValueOrDefault(key);
    public void Clear() => values.Clear();

    public void Write(string key, string? value)
    {
        if (value is null) values.Remove(key);
        else values[key] = value;
    }

    bool ICredentials.Write(string name, string? secret)
    {
        Write(name, secret);
        return true;
    }
}
