namespace Ostrevalde.Engine;

/// <summary>Plays one sound. It falls silent with its object.</summary>
/// <remarks>Where it is, follows from the clock, so a game without loudspeakers runs just the same.</remarks>
public sealed class SoundSource(Sound sound) : Component
{
    Voice? voice;
    double startedAt, startedFrom;

    public Sound Sound => sound;
    public bool Loops { get; init; }

    /// <summary>1 is as recorded, 2 an octave higher and twice as fast.</summary>
    public float Pitch { get; init; } = 1;

    public float Volume
    {
        get;
        set
        {
            field = value;
            voice?.Volume = value;
        }
    } = 1;

    public bool IsPlaying => voice is not null && (Loops || Passed < sound.Length);

    /// <summary>Seconds from the sound's beginning.</summary>
    public double Position => voice is null ? startedFrom : Loops ? Passed % sound.Length : Math.Min(Passed, sound.Length);

    double Passed => startedFrom + (World.Real.Now - startedAt) * Pitch;

    public void Play(double from = 0)
    {
        Stop();
        startedAt = World.Real.Now;
        startedFrom = from;
        voice = new(sound, from, Pitch, Loops) { Volume = Volume };
        World.Mixer.Add(voice);
    }

    public void Stop()
    {
        if (voice is null) return;
        startedFrom = Position;
        voice.IsOver = true;
        voice = null;
    }

    protected override void OnDisabled() => Stop();
}
