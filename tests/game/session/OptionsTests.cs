using Ostrevalde.Game.Content;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Tests.Session;

public class OptionsTests : UiTest
{
    public OptionsTests() => ContentHandler.Instance.otherContent = new();

    [Theory]
    [InlineData(0.02f, false, 1)]
    [InlineData(0.03f, true, 0)]
    [InlineData(0.5f, true, 0)]
    public void The_music_switch_leads_from_silence_to_full_volume(float volume, bool isOn, float pressed)
    {
        SoundHandler.Instance.SetVolumeMusic(volume);
        var window = Open<OptionsWindow>(Window.Type.Options);
        var toggle = window.Object.AllBelow<Toggle>().ElementAt(1);
        Assert.Equal(isOn, toggle.IsOn);
        toggle.IsOn = !isOn;
        Assert.Equal(pressed, SoundHandler.Instance.VolumeMusic);
        Assert.Equal(pressed > 0, toggle.IsOn);
    }

    [Fact]
    public void Saving_power_halves_the_frames()
    {
        var window = Open<OptionsWindow>(Window.Type.Options);
        var battery = window.Object.AllBelow<Toggle>().ElementAt(2);
        battery.IsOn = true;
        Assert.Equal((30, true), (World.Host.FramesPerSecond, AppOptions.LimitedFps));
        battery.IsOn = false;
        Assert.Equal((60, false), (World.Host.FramesPerSecond, AppOptions.LimitedFps));
    }
}
