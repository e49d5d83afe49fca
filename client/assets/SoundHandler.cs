namespace Ostrevalde.Client;

/// <summary>Plays music, one track at a time, and short effects. Each track goes on where it was left.</summary>
public sealed class SoundHandler : MonoSingleton<SoundHandler>, IStepped
{
    public enum MusicFadeoutType { NONE, LINEAR }

    const float Silence = 0.01f, Overhang = 0.1f, Detuning = 0.03f;

    readonly Dictionary<string, double> positions = [];
    SoundSource? backgroundMusic, previousMusic;
    string? backgroundMusicId, selectedMusicId;
    float risingMusic = 1, fadingMusic;

    public float VolumeSoundEffects { get; private set; } = 1;
    public float VolumeMusic { get; private set; } = 1;

    protected override void Init()
    {
        VolumeSoundEffects = AppOptions.VolumeSoundEffects;
        VolumeMusic = AppOptions.VolumeMusic;
        PlayBackground("background_town", MusicFadeoutType.NONE);
    }

    public void PlayBackground(string id, MusicFadeoutType fadeoutType)
    {
        selectedMusicId = id;
        if (id == backgroundMusicId)
        {
            backgroundMusic?.Volume = VolumeMusic;
            return;
        }
        // At no volume the wish is only remembered, until there is one.
        if (VolumeMusic < Silence) return;
        LeaveTrack(fadeoutType);
        backgroundMusicId = id;
        risingMusic = 0;
        fadingMusic = 1;
        backgroundMusic = Place("Background", id, 0, loops: true);
        backgroundMusic?.Play(positions.GetValueOrDefault(id));
    }

    public void PlayOnce(string id)
    {
        if (VolumeSoundEffects < Silence) return;
        // The same sound again and again tires the ear, unless its pitch differs a little.
        var pitch = 1 + (World.Random.NextSingle() * 2 - 1) * Detuning;
        if (Place("Sound" + id, id, VolumeSoundEffects, loops: false, pitch) is not { } source) return;
        source.Play();
        Run(RemoveAfterwards(source));
    }

    public void SetVolumeSoundEffects(float volume)
    {
        AppOptions.VolumeSoundEffects = VolumeSoundEffects = volume;
    }

    public void SetVolumeMusic(float volume)
    {
        AppOptions.VolumeMusic = VolumeMusic = volume;
        if (selectedMusicId is not null) PlayBackground(selectedMusicId, MusicFadeoutType.NONE);
    }

    public void Step()
    {
        if (risingMusic < 1)
        {
            risingMusic = Math.Min(risingMusic + World.Game.Elapsed, 1);
            backgroundMusic?.Volume = VolumeMusic * risingMusic;
        }
        if (fadingMusic <= 0) return;
        fadingMusic -= World.Game.Elapsed;
        previousMusic?.Volume = VolumeMusic * Math.Max(fadingMusic, 0);
        if (fadingMusic <= 0) Remove(ref previousMusic);
    }

    // A second change within the fade cuts both tracks.
    void LeaveTrack(MusicFadeoutType fadeoutType)
    {
        if (backgroundMusicId is not null && backgroundMusic is not null)
            positions[backgroundMusicId] = backgroundMusic.Position;
        var canFade = previousMusic is null && fadeoutType == MusicFadeoutType.LINEAR;
        Remove(ref previousMusic);
        if (canFade)
        {
            previousMusic = backgroundMusic;
            backgroundMusic = null;
        }
        else Remove(ref backgroundMusic);
    }

    SoundSource? Place(string name, string soundId, float volume, bool loops, float pitch = 1)
    {
        if (ResourceHandler.Instance.GetSound(soundId) is not { } sound) return null;
        return Object.Place(name).Add(new SoundSource(sound) { Loops = loops, Pitch = pitch, Volume = volume });
    }

    static IEnumerator<Wait> RemoveAfterwards(SoundSource source)
    {
        yield return Wait.Seconds(source.Sound.Length + Overhang);
        yield return Wait.Until(() => !source.IsPlaying);
        source.Object.Destroy();
    }

    static void Remove(ref SoundSource? source)
    {
        source?.Object.Destroy();
        source = null;
    }
}
