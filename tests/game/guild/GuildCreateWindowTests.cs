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

    [Theory]
    [InlineData(false, "de", "DE")]
    [InlineData(true, "en", "EN")]
    public void Whoever_is_faster_than_the_server_founds_his_guild_all_the_same(bool withEnter, string own, string language)
    {
        Connect();
        Assert.False(RequestActivityMonitor.Instance.IsAnyTagActive());
        LocalizationManager.ForceLanguage(own);
        SampleGuild.FillTables();
        Server.Answer(ServerMethods.Guilds.CheckValid, 200, new GuildNames());
        Server.Answer(ServerMethods.Guilds.Create, 200);
        Open(Window.Type.GuildCreate);
        Type("GuildName", "The Long Table");
        Type("GuildTag", "LTB");
        PressAtOnce(withEnter);
        answer.SetResult();
        StepUntil("the guild is founded", () => Server.Count(ServerMethods.Guilds.Create) == 1);
        Assert.Equal(("The Long Table", "LTB", language), Server.Calls[^1].Read<GuildCreateInfo>() is var guild
            ? (guild.name, guild.tag, guild.language) : default);
    }
}
