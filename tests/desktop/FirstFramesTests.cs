using System.Globalization;
using Ostrevalde.Engine;
using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Desktop.Tests;

public class FirstFramesTests
{
    [Fact]
    public void The_game_keeps_its_language_when_its_window_is_there()
    {
        var german = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        german.NumberFormat.NumberGroupSeparator = ".";
        using var frames = new FirstFrames(() =>
        {
            CultureInfo.CurrentCulture = german;
            return new World(new DesktopHost { Arguments = [], Network = new SilentNetwork() });
        });
        frames.TakeOver();
        Assert.Equal("1.234", $"{1234:N0}");
    }

    [Fact]
    public void A_window_that_closes_at_once_ends_the_game()
    {
        using var frames = new FirstFrames(() => new World(new DesktopHost { Arguments = [], Network = new SilentNetwork() }));
        var loop = frames.TakeOver();
        loop.World.Input.Add(new QuitRequested());
        loop.RunFrame();
        Assert.True(loop.World.Host.HasQuit);
    }
}
