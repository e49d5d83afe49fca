using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Tests.Guild;

public class GuildJoinWindowTests : UiTest
{
    /// <summary>All that a guild may be called can be looked for.</summary>
    [Theory]
    [InlineData("Orla's Oak", "Orla's Oak")]
    [InlineData("मीरा की टोली", "मीरा की टोली")]
    [InlineData("ශ්\u200Dරී", "ශ්\u200Dරී")]
    [InlineData("100% <b>", "100 b")]
    [InlineData("Zoe\u0308", "Zoë")]
    public void A_guild_is_found_by_its_name(string typed, string wanted)
    {
        Connect();
        Server.Answer(ServerMethods.Guilds.Get, 200, "[]");
        Open(Window.Type.GuildJoin);
        Screen.Find("GuildJoinWindow")!.AllBelow<TextField>().First().Focus();
        World.Input.Add(new TextEntered(typed));
        World.Step(0);
        Press("SearchGuild");
        StepUntil("it was looked for", () => Server.Count(ServerMethods.Guilds.Get) == 2);
        Assert.Contains($"name={Uri.EscapeDataString(wanted)}", Server.Calls[^1].Path);
    }
}
