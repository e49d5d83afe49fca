using System.Collections.Concurrent;

namespace Ostrevalde.Art;

/// <summary>The band: soft strings and a wooden flute. Notes count half tones, 69 is the A of 440 Hz.</summary>
static class Instruments
{
    const int Lowest = 38, Octave = 12;

    static readonly ConcurrentDictionary<int, float[]> strings = [];
    static readonly float[] breath = Breath();

    // The tone itself comes first.
    static readonly (double Delay, float Share)[] echoes = [(0, 1), (0.113, 0.28f), (0.191, 0.2f), (0.307, 0.12f)];

    public static double Pitch(int note) => 440 * Math.Pow(2, (note - 69) / 12.0);

    /// <summary>Makes the strings for these notes, in all octaves.</summary>
    public static void Tune(int[] notes)
    {
        foreach (var note in notes) Pluck(note);
    }

    /// <summary>Adds a string's sound from a place on.</summary>
    public static void AddPluck(Span<float> into, long from, int note, float loudness)
    {
        var samples = Pluck(note);
        var stride = 1 << (note - Lowest) / Octave;
        for (var i = Math.Max(0, -from); i < into.Length && (from + i) * stride < samples.Length; i++)
            into[(int)i] += samples[(from + i) * stride] * loudness;
    }

    /// <summary>Adds a flute's note from a place on, with its echoes.</summary>
    public static void AddFlute(Span<float> into, long from, int note, double length, float loudness)
    {
        for (var i = 0; i < into.Length; i++)
        {
            var t = (from + i) / (double)Sound.Rate;
            foreach (var (delay, share) in echoes) into[i] += loudness * share * Flute(t - delay, note, length);
        }
    }

    /// <summary>How long a string is heard, and a flute after its note has ended.</summary>
    public const double PluckTail = 3.6, FluteTail = 0.6;

    // With the room around it. Only the lowest octave is kept; the others run through it faster.
    static float[] Pluck(int note) =>
        strings.GetOrAdd(Lowest + (note - Lowest) % Octave, kept => InRoom(String(Pitch(kept))));

    static float Flute(double t, int note, double length)
    {
        const double attack = 0.09, release = 0.22;
        if (t <= 0 || t >= length + release) return 0;
        var loudness = Math.Min(Math.Min(1, t / attack), Math.Min(1, (length + release - t) / release));
        // The tone begins to tremble only when it has stood for a while.
        var tremble = Math.Clamp((t - 0.35) * 2, 0, 1) * 0.011 * Math.Sin(t * Math.Tau * 4.7);
        var turn = t * Pitch(note) + tremble;
        var index = (int)((turn - Math.Floor(turn)) * breath.Length);
        return breath[index] * (float)(loudness * loudness * (3 - 2 * loudness));
    }

    // One turn of the flute's wave.
    static float[] Breath()
    {
        var wave = new float[4096];
        for (var i = 0; i < wave.Length; i++)
        {
            var x = i * Math.Tau / wave.Length;
            wave[i] = (float)(Math.Sin(x) + 0.22 * Math.Sin(2 * x + 0.4) + 0.1 * Math.Sin(3 * x + 1)
                + 0.02 * Math.Sin(4 * x)) * 0.8f;
        }
        return wave;
    }

    // A drawn string's shape, with a little noise, runs round a loop as long as one wave and loses its edge at each
    // turn (Karplus and Strong).
    static float[] String(double pitch)
    {
        var loop = new float[(int)(Sound.Rate / pitch)];
        var samples = new float[(int)(PluckTail * Sound.Rate)];
        var random = new Random(11);
        var finger = loop.Length * 0.22f;
        for (var i = 0; i < loop.Length; i++)
            loop[i] =
                (i < finger ? i / finger : (loop.Length - i) / (loop.Length - finger)) + random.NextSingle() * 0.12f;
        var middle = loop.Average();
        var previous = 0f;
        var last = samples.Length * 0.4f;
        for (var i = 0; i < samples.Length; i++)
        {
            var at = i % loop.Length;
            var value = loop[at];
            loop[at] = (value - middle + (previous - middle)) * 0.4985f + middle;
            previous = value;
            // A finger lifts off softly, and nothing rings for ever.
            samples[i] = (value - middle) * Math.Min(1, i / 240f) * Math.Min(1, (samples.Length - i) / last);
        }
        var loudest = samples.Max(Math.Abs);
        for (var i = 0; i < samples.Length; i++) samples[i] /= loudest;
        return samples;
    }

    // A few walls that answer, each a little darker than the one before.
    static float[] InRoom(float[] dry)
    {
        var wet = (float[])dry.Clone();
        foreach (var (delay, share) in new[] { (0.0297, 0.16f), (0.0371, 0.14f), (0.0533, 0.12f), (0.0797, 0.1f),
            (0.1171, 0.08f) })
        {
            var far = (int)(delay * Sound.Rate);
            var low = 0f;
            for (var i = far; i < wet.Length; i++) wet[i] += (low += (dry[i - far] - low) * 0.3f) * share;
        }
        return wet;
    }
}
