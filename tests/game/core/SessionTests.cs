using System.Net;

namespace Ostrevalde.Game.Tests.Core;

/// <summary>From the start of the program to the game and back, with a real server.</summary>
public class SessionTests : PlayTest
{
    static SessionInitializer Session => SessionInitializer.Instance;
    static UserManager Users => UserManager.Instance;

    static string? PopupText() => WindowController.Instance.IsOpen(Window.Type.GenericPopup) ? Texts(WindowController.Instance.GetTop()!.Object) : null;

    static string Texts(SceneObject thing) => string.Join('|', thing.AllBelow<Label>().Where(label => label.Object.IsRunning && label.Text.Length > 0).Select(label => label.Text));

    [Fact]
    public void A_people_and_a_name_make_an_account()
    {
        Press("Start");
        Press("race_choose_entry|elf");
        Press("PopupButton|button_confirm");
        StepUntil("a name is asked for", () => WindowController.Instance.GetTopType() == Window.Type.CreateUser);
        var form = WindowController.Instance.GetTop()!;
        form.ButtonClose();
        TypeName("Ann");
        Assert.False(Button("Create")!.IsInteractable);
        TypeName("Maren<b>");
        Press("Create");
        StepUntil("the server has refused", () => Texts(form.Object).Contains("no herald could shout"));
        TypeName("Maren");
        Press("Create");
        StepUntil("the game has begun", () => Session.IsSessionStarted && !Users.IsTutorialUser && WindowController.Instance.GetTopType() == Window.Type.TownMap);
        Assert.Equal(("Maren", "elf", true), (Users.UserName, Users.GetCachedUserInfo()!.race, WindowController.Instance.EscapeButtonEnabled));
        Assert.False(BuildingManager.Instance.BuildingExists("tut_castle"));
        StepUntil("all ways are open", () => Button("HubInbox") is not null);
    }

    void TypeName(string name)
    {
        var field = World.Stage.Object.Find("NameField")!.Get<TextField>()!;
        field.Text = "";
        field.Focus();
        World.Input.Add(new TextEntered(name));
        Pass(0.1);
    }

    [Fact]
    public void A_new_player_gets_an_account_and_a_town()
    {
        Play();
        Assert.DoesNotContain(Users.currentUser!.password!, World.Host.Settings.Read("user")!);
        Assert.Equal(("Maren", 1f, true), (Users.UserName, Session.GetProgress(), Users.AutoLogin));
        StepUntil("the town is open", () => WindowController.Instance.GetTopType() == Window.Type.TownMap);
    }

    const string refusal = """{"error": "{\"name\": \"NAME\", \"substring\": \"\"}"}""";

    [Theory]
    [InlineData(400, "ServerMaintenance", "Maintenance|The server is under maintenance. Your castle will be fine without you for a moment.|Okay")]
    [InlineData(400, "InvalidContentVersion", "Something new|The game has just been updated. Please log in again.|Okay")]
    [InlineData(401, "", "Session expired|You have been away for a while. Please log in again.|Okay")]
    [InlineData(502, "", "Connection lost|The server can't be reached at the moment. Please try again later.|Okay")]
    public void A_session_that_ends_says_why_and_may_begin_anew(int status, string name, string text)
    {
        Play();
        Trouble = _ => new((HttpStatusCode)status) { Content = new StringContent(refusal.Replace("NAME", name)) };
        Users.LoadUserInfo();
        StepUntil("a popup opens", () => PopupText() is not null);
        Assert.Equal(text, PopupText());
        Assert.False(Users.IsUserLoggedIn);
        Assert.False(RequestHandler.RequestHandler.HasAnyQueuedRequests);
        Trouble = _ => null;
        Press("PopupButton|button_okay");
        StartAgain();
    }

    [Fact]
    public void The_token_is_renewed_before_it_ends()
    {
        Play();
        var first = Users.GetAuthToken();
        StepUntil("there is a new token", () => Users.GetAuthToken() != first, within: 23 * 3600 + 60);
        Assert.InRange(Users.GetSecondsUntilSessionExpiration(), 86390, 86400);
        StepUntil("the socket knows it", () => ServerMessageHandler.Instance.IsConnected);
    }

    [Fact]
    public void A_lost_socket_comes_back()
    {
        Play();
        var hasReconnected = false;
        ServerMessageHandler.ReconnectedEvent += () => hasReconnected = true;
        ServerMessageHandler.Instance.DebugSimulateSocketClosed();
        StepUntil("the loss is noticed", () => !ServerMessageHandler.Instance.IsConnected);
        StepUntil("it is open again", () => hasReconnected);
        Assert.True(Users.IsUserLoggedIn);
    }

    [Fact]
    public void A_socket_that_stays_away_ends_the_session()
    {
        Play();
        Trouble = request => request.RequestUri!.AbsolutePath == "/ws" ? new(HttpStatusCode.ServiceUnavailable) : null;
        ServerMessageHandler.Instance.DebugSimulateSocketClosed();
        StepUntil("two attempts have failed", () => PopupText() is not null, within: 30);
        Assert.StartsWith("Connection lost|The connection to the server was interrupted.", PopupText());
    }

    [Theory]
    [InlineData(3, null)]
    [InlineData(60, "Restart|Server is restarting in 60 s|Okay")]
    public void A_restart_is_announced_and_kept(int seconds, string? warning)
    {
        Play();
        var time = GameTime.UtcNow.AddSeconds(seconds);
        Push(new(GameConstants.Message.ChannelSystem, GameConstants.Message.TopicRestart) { data = $$"""{"startTime": {{time.ToTimestamp()}}}""" });
        Pass(0.5);
        Pass(0.5);
        Assert.Equal(warning, PopupText());
        StepUntil("the server restarts", () => !Users.IsUserLoggedIn, within: seconds);
        Assert.InRange((time - GameTime.UtcNow).TotalSeconds, -0.1, 1.1);
    }

    [Theory]
    [InlineData("/", 0, "", "Server could not be reached, please check your internet connection or try again later|Okay")]
    [InlineData("/", 502, "<html>", "Server is unavailable at the moment, please try again later|Okay")]
    [InlineData("/", 400, "ServerMaintenance", "Server is under maintenance, please try again later|Okay")]
    [InlineData("/", 400, "InvalidClientVersion", "Client is outdated, please update|Update")]
    [InlineData("/", 400, "StorageFull", "The server has no room left on its disk, please make some and try again|Okay")]
    [InlineData("/", 500, "<html>", "Unknown error, please try again in a moment\n\nError code: 1201.500.2.0|Okay")]
    [InlineData("/", 302, "", "Something else has answered in place of the server. If your network asks you to sign in, do that first and try again\n\nError code: 1201.302.2.0|Okay")]
    [InlineData("/core/version", 200, "{\"server\": \"1.", "The server's answer arrived damaged, please try again in a moment\n\nError code: 1204.200.3.0|Okay")]
    [InlineData("/content/meta", 200, "<html>", "Connection problem while loading data, please check your connection or try again later|Okay")]
    [InlineData("/content/single", 200, "{\"data\": [{\"item_id\": 1}]}", "Problem while loading data, if the problem persists, please restart or try again later\nError code: 2|Okay")]
    public void The_start_screen_says_what_is_wrong(string path, int status, string body, string text)
    {
        Trouble = request => !request.RequestUri!.AbsolutePath.StartsWith(path) ? null : status == 0 ? throw new HttpRequestException("gone") : Answer(status, body);
        StepUntil("a message shows", () => Button("ErrorClose") is not null);
        Assert.Equal(text, Texts(Button("ErrorClose")!.Object.Parent!.Parent!).Replace("<#888>", "").Replace("</color>", ""));
        Trouble = _ => null;
        Press("ErrorClose");
        Press("Start");
        StepUntil("the game begins all the same", () => Session.IsSessionStarted);
    }

    // Names and JSON come from the game's server, anything else from somewhere on the way.
    static HttpResponseMessage Answer(int status, string body)
    {
        var answer = new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(char.IsLetter(body.FirstOrDefault()) ? refusal.Replace("NAME", body) : body) };
        if (body.StartsWith('{')) answer.Headers.Add("timestamp", "1");
        return answer;
    }
}
