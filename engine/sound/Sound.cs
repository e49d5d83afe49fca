namespace Ostrevalde.Engine;

/// <summary>Something to hear: one channel, 44,100 samples a second, from -1 to 1.</summary>
public abstract class Sound(string name)
{
    public const int Rate = 44100;

    public string Name => name;

    /// <summary>In seconds; music that composes itself never ends.</summary>
    public abstract double Length { get; }

    /// <summary>Whether <see cref="Read"/> can answer. The first question lets the samples be made.</summary>
    public virtual bool IsReady => true;

    /// <summary>Gives the samples from a place on, silence beyond the end. Called by the thread that plays.</summary>
    public abstract void Read(long from, Span<float> into);

    public override string ToString() => name;
}

/// <summary>A short sound. Its samples are made when it is first played, elsewhere, and then kept.</summary>
public sealed class Clip(string name, double length, Func<float[]> make) : Sound(name)
{
    Task<float[]>? samples;

    public override double Length => length;
    public override bool IsReady => (samples ??= Task.Run(make)).IsCompletedSuccessfully;

    public override void Read(long from, Span<float> into)
    {
        var all = samples is { IsCompletedSuccessfully: true } made ? made.Result : [];
        var count = (int)Math.Clamp(all.Length - from, 0, into.Length);
        if (count > 0) all.AsSpan((int)from, count).CopyTo(into);
        into[count..].Clear();
    }
}
