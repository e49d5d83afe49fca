using System.Globalization;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Tests;

/// <summary>A fresh world for each test, with no manager made and nobody following
/// an event. A fault in the log fails the test.</summary>
public abstract class GameTest : IDisposable
{
    readonly List<LogLine> faults = [];

    // Tests read the same numbers wherever they run.
    static GameTest() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

    protected GameTest(Host? host = null)
    {
        // The domains live in a room of their own, which must be there before their state is put back.
        Assert.Contains(typeof(GameStart).Assembly, Domains.Rooms);
        Singletons.Reset();
        World = new(host ?? new Host { Network = Server, DataFolder = NewFolder() });
        // The inbox is looked into at each login, by badges that stand on every screen.
        Server.Answer(ServerMethods.Inbox.GetInfo, 200, new InboxInfoResponse());
        Log.Written += Collect;
    }

    protected World World { get; private set; }
    protected ScriptedServer Server { get; } = new();
    protected static WindowController Windows => WindowController.Instance;

    public virtual void Dispose()
    {
        Log.Written -= Collect;
        if (Directory.Exists(World.Host.DataFolder)) Directory.Delete(World.Host.DataFolder, recursive: true);
        GC.SuppressFinalize(this);
        var input = typeof(Input).GetFields().Select(field => field.GetValue(World.Input)).OfType<INews>();
        Assert.Empty(Singletons.Events.Concat(input).SelectMany(news => news.Followers)
            .Where(follower => !follower.Object.IsRunning).Select(follower => $"{follower} still follows."));
        Assert.True(faults.Count == 0, string.Join("\n\n", faults.Select(fault => $"{fault.Text}\n{fault.Stack}")));
    }

    /// <summary>Forgets all but what the computer keeps, as the program's next start does.</summary>
    /// <param name="other">Another computer, which knows nothing yet.</param>
    protected void EndProgram(Host? other = null)
    {
        Singletons.Reset();
        World = new(other ?? World.Host);
    }

    /// <summary>Hears an event for as long as the test runs.</summary>
    protected void Follow<THandler>(News<THandler> news, THandler handler) where THandler : Delegate =>
        StaticCoroutineAnchor.Get().Follow(news, handler);

    /// <summary>Steps until a fact holds: at sixty frames a second, or in long
    /// frames when there are minutes to pass.</summary>
    protected void StepUntil(string what, Func<bool> holds, double within = 10)
    {
        var (end, frame) = (World.Real.Now + within, within > 60 ? Math.Max(0.5, within / 20000) : 1 / 60d);
        while (!holds())
        {
            if (World.Real.Now <= end) Pass(frame);
            // What comes late on a busy computer has consequences, which take a moment as well.
            else if (HasNews()) end = World.Real.Now + 1.2;
            else Assert.Fail($"Not within {within} s: {what}");
        }
    }

    /// <summary>Opens a window and waits until nothing moves any more.</summary>
    protected void Open(Window.Type type, Window.IData? data = null)
    {
        if (!WindowController.HasInstance) MainScreen.Build(World);
        Windows.ForceOpen(null, type, data: data);
        StepUntil($"{type} is open", () => Windows.GetTopType() == type && !Windows.IsBusy);
    }

    protected virtual void Pass(double seconds) => World.Step(seconds);

    /// <summary>Whether something arrives that was still on its way when the time was up.</summary>
    protected virtual bool HasNews() => false;

    /// <summary>Starts the client's connection to the scripted server.</summary>
    protected void Connect()
    {
        ServerManager.Init();
        VersionManager.Instance.serverVersion = VersionManager.Instance.contentVersion = "1";
    }

    /// <summary>Logs a player in; whatever managers ask for on that occasion must have been taught.</summary>
    protected void LogIn(UserOwn? player = null)
    {
        Connect();
        Server.Answer(ServerMethods.User.Login, 200, new { token = "token", expires = 0 });
        Server.Answer(ServerMethods.Heroes.Get, 200, Array.Empty<object>());
        // A map would wait for the push channel, which nobody opens here.
        Server.Refuse(ServerMethods.Kingdoms.GetInfo, "NoSuchKingdom");
        Server.Answer(ServerMethods.Chats.KingdomChatHistory, 200, Array.Empty<object>());
        Server.Answer(ServerMethods.Research.Status, 200, new { });
        Server.Answer(ServerMethods.User.Get, 200, player ?? new() { _id = "me", name = "Ann" });
        UserManager.Instance.Login("ann", "secret");
        StepUntil("the own record is here", () => UserManager.Instance.GetCachedUserInfo() is not null);
    }

    /// <summary>Lets a message from the server arrive.</summary>
    protected static void Push(ServerMessage message) => ServerMessageHandler.Receive(message);

    /// <summary>For tests of what goes wrong: the log must hold a fault with
    /// these words, which then no longer counts.</summary>
    protected void ExpectFault(string words) =>
        Assert.True(faults.RemoveAll(fault => fault.Text.Contains(words, StringComparison.Ordinal)) > 0,
            $"No fault in the log with \"{words}\".");

    protected static string NewFolder() => Directory.CreateTempSubdirectory("ostrevalde").FullName;

    void Collect(LogLine line)
    {
        if (line.Level >= LogLevel.Error) faults.Add(line);
    }
}
