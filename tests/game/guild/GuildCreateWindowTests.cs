using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Tests.Guild;

public class GuildCreateWindowTests : UiTest
{
    readonly TaskCompletionSource answer = new();

    void Type(string field, string text)
    {
        Screen.Find(field)!.Get<TextField>()!.Focus();
        World.Input.Add(new TextEntered(text));
        World.Step(0.01);
    }

    /// <summary>A press that comes before the server has agreed to the names.</summary>
    void PressAtOnce(bool withEnter)
    {
        var box = Find("CreateGuild").Rect.OnCanvas();
        Server.Pause = answer.Task;
        if (withEnter) World.Input.Add(new KeyPressed(Key.Enter));
        else Click(box.MidX, box.MidY);
        StepUntil("the names are judged", () => Server.Count(ServerMethods.Guilds.CheckValid) == 1);
        Assert.False(Find("CreateGuild").IsInteractable);
    }

    /// <summary>The window with both names in it.</summary>
    void FillIn()
    {
        Connect();
        Assert.False(RequestActivityMonitor.Instance.IsAnyTagActive());
        SampleGuild.FillTables();
        Server.Answer(ServerMethods.Guilds.CheckValid, 200, new GuildNames());
        Server.Answer(ServerMethods.Guilds.Create, 200);
        Open(Window.Type.GuildCreate);
        Type("GuildName", "The Long Table ");
        Type("GuildTag", "LTB");
    }

    [Theory]
    [InlineData(false, "de", "DE")]
    [InlineData(true, "en", "EN")]
    public void Whoever_is_faster_than_the_server_founds_his_guild_all_the_same(bool withEnter, string own, string language)
    {
        LocalizationManager.ForceLanguage(own);
        FillIn();
        PressAtOnce(withEnter);
        answer.SetResult();
        StepUntil("the guild is founded", () => Server.Count(ServerMethods.Guilds.Create) == 1);
        Assert.Equal(("The Long Table", "LTB", language), Server.Calls[^1].Read<GuildCreateInfo>() is var guild
            ? (guild.name, guild.tag, guild.language) : default);
    }

    [Fact]
    public void Whoever_leaves_before_the_answer_founds_none()
    {
        FillIn();
        PressAtOnce(withEnter: false);
        Windows.GetTop()!.ButtonClose();
        StepUntil("the window has closed", () => !Windows.IsOpen(Window.Type.GuildCreate));
        answer.SetResult();
        StepUntil("the names are answered", () => !RequestQueue.HasAnyQueuedRequests);
        Assert.Equal(0, Server.Count(ServerMethods.Guilds.Create));
    }

    [Fact]
    public void Whoever_presses_Enter_again_and_again_founds_one()
    {
        FillIn();
        PressAtOnce(withEnter: true);
        answer.SetResult();
        StepUntil("the guild is founded", () =>
        {
            World.Input.Add(new KeyPressed(Key.Enter));
            return Server.Count(ServerMethods.Guilds.Create) > 0 && !RequestQueue.HasAnyQueuedRequests;
        });
        Assert.Equal(1, Server.Count(ServerMethods.Guilds.Create));
    }
}
