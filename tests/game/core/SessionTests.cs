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
    public void A_name_makes_an_account()
    {
        Press("Start");
        StepUntil("a name is asked for", () => WindowController.HasInstance && WindowController.Instance.IsOpen(Window.Type.CreateUser));
        var form = WindowController.Instance.GetReferencedWindow(Window.Type.CreateUser);
        TypeName("Ann");
        Assert.False(Button("Create")!.IsInteractable);
        TypeName("Maren<b>");
        Press("Create");
        StepUntil("the server has refused", () => Texts(form.Object).Contains("no herald could shout"));
        TypeName("Maren");
        Press("Create");
        StepUntil("the game has begun", () => Session.IsSessionStarted && WindowController.Instance.GetTopType() == Window.Type.KingdomMap);
        Assert.Equal(("Maren", false), (Users.UserName, Users.IsTutorialUser));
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
}
