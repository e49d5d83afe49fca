using Ostrevalde.Server;
using Ostrevalde.Server.Time;

namespace Ostrevalde.Game.Tests;

/// <summary>A client and a real server, with both clocks in one hand.</summary>
public abstract class PlayTest : GameTest
{
    readonly Computer computer;
    readonly GameServer server;

    protected PlayTest() : this(new Computer()) { }

    PlayTest(Computer computer) : base(computer)
    {
        this.computer = computer;
        server = GameServer.Start(new() { Folder = Path.Combine(computer.DataFolder, "world"), Clock = new ManualClock(), Developer = true }).GetAwaiter().GetResult();
        computer.Address = server.Address;
        GameStart.Begin(World);
    }

    /// <summary>From the first start to the main screen, as a new player.</summary>
    protected void Play()
    {
        StepUntil("the start screen waits", () => AppInitializer.Initialized && SessionInitializer.Instance.IsInitialDataReady);
        UserManager.Instance.CreateUser("Maren", GameConstants.RaceHuman);
        StepUntil("there is an account", () => UserManager.Instance.IsUserSaved);
        StartAgain();
    }

    protected void StartAgain()
    {
        Press("Start");
        StepUntil("the game is there", () => World.Scene == GameConstants.SceneNameMain && !Loader.Exists && ServerMessageHandler.Instance.IsConnected);
    }

    protected void Press(string name)
    {
        StepUntil($"{name} can be pressed", () => Button(name) is { IsInteractable: true } && !(WindowController.HasInstance && WindowController.Instance.IsBusy));
        Button(name)!.Press();
    }

    protected Button? Button(string name) => World.Stage.Object.Find(name)?.Get<Button>();

    /// <summary>What comes back in place of the server's answer; none for an ordinary one.</summary>
    protected Func<HttpRequestMessage, HttpResponseMessage?> Trouble { set => computer.Wire.Trouble = value; }

    /// <summary>Waits for answers, so that each one is there in the next frame.</summary>
    sealed class Wire() : DelegatingHandler(new SocketsHttpHandler { AllowAutoRedirect = false, UseProxy = false })
    {
        public Func<HttpRequestMessage, HttpResponseMessage?> Trouble { get; set; } = _ => null;

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
        {
            if (Trouble(request) is { } trouble) return Task.FromResult(trouble);
            var response = base.SendAsync(request, end).GetAwaiter().GetResult();
            if ((int)response.StatusCode != 101) response.Content.LoadIntoBufferAsync().GetAwaiter().GetResult();
            return Task.FromResult(response);
        }
    }

    sealed class Computer : Host
    {
        static readonly TimeSpan patience = TimeSpan.FromSeconds(5);
        readonly AutoResetEvent news = new(false);

        public string Address { get; set; } = "";
        public override string ServerAddress => Address;
        public override string DataFolder { get; init; } = NewFolder();
        public Wire Wire { get; } = new();
        public override HttpMessageHandler Network => Wire;
        public override void Wake() => news.Set();
        public bool HasNews() => news.WaitOne(patience);
    }

    public override void Dispose()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        base.Dispose();
    }

    protected override bool HasNews() => computer.HasNews();

    protected override void Pass(double seconds)
    {
        server.Advance(TimeSpan.FromSeconds(seconds)).GetAwaiter().GetResult();
        base.Pass(seconds);
    }
}
