using static Ostrevalde.Client.SoundHandler.MusicFadeoutType;

namespace Ostrevalde.Game.Tests.Client;

public class SoundHandlerTests : GameTest
{
    static SoundHandler Sounds => SoundHandler.Instance;

    SoundSource[] Sources(string name) =>
        [.. Sounds.Object.Children.ToArray().Where(thing => thing.Name == name)
            .Select(thing => thing.Get<SoundSource>()!)];
    SoundSource[] Tracks => Sources("Background");

    void Step(double seconds) => World.Step(seconds);

    [Fact]
    public void Tracks_fade_into_each_other_within_a_second()
    {
        Sounds.PlayBackground("background_town", NONE);
        Step(1);
        Sounds.PlayBackground("background_kingdom", LINEAR);
        Step(0.25);
        Assert.Equal([("background_town", 0.75f), ("background_kingdom", 0.25f)],
            Tracks.Select(track => (track.Sound.Name, track.Volume)));
        Step(0.75);
        Assert.Equal([("background_kingdom", 1f)], Tracks.Select(track => (track.Sound.Name, track.Volume)));
    }

    [Fact]
    public void A_third_track_within_the_fade_cuts_both_others()
    {
        Sounds.PlayBackground("background_kingdom", LINEAR);
        Step(0.25);
        Sounds.PlayBackground("background_start", LINEAR);
        Step(0);
        Assert.Equal("background_start", Assert.Single(Tracks).Sound.Name);
    }

    [Fact]
    public void Each_track_goes_on_where_it_was_left()
    {
        Sounds.PlayBackground("background_town", NONE);
        Step(10);
        // It plays already, so nothing begins anew.
        Sounds.PlayBackground("background_town", LINEAR);
        Sounds.PlayBackground("background_kingdom", NONE);
        Step(5);
        Sounds.PlayBackground("background_town", NONE);
        Step(2);
        Assert.Equal(12, Assert.Single(Tracks).Position, 6);
    }

    [Fact]
    public void Silent_music_only_remembers_the_wish()
    {
        Sounds.SetVolumeMusic(0);
        Sounds.PlayBackground("background_kingdom", LINEAR);
        Assert.Equal(("background_town", 0), (Assert.Single(Tracks).Sound.Name, Tracks[0].Volume));
        Sounds.SetVolumeMusic(0.5f);
        Step(2);
        Assert.Equal(("background_kingdom", 0.5f), (Assert.Single(Tracks).Sound.Name, Tracks[0].Volume));
        Assert.Equal("0.5", World.Host.Settings.Read("volumeMusic"));
    }

    [Theory]
    [InlineData("button_click", 0.01f, 1)]
    [InlineData("button_click", 0.005f, 0)]
    [InlineData("unknown", 1, 0)]
    public void Effects_play_once_and_vanish(string id, float volume, int expected)
    {
        Sounds.SetVolumeSoundEffects(volume);
        Sounds.PlayOnce(id);
        Assert.Equal(expected, Sources("Sound" + id).Length);
        Step(0.1);
        Assert.Equal(expected, Sources("Sound" + id).Length);
        Step(0.2);
        Step(0);
        Assert.Empty(Sources("Sound" + id));
    }
}
