namespace Ostrevalde.Art;

/// <summary>A short recording that is put together from simple waves.</summary>
sealed class Take(double seconds)
{
    const double Ending = 0.005;

    readonly float[] samples = new float[(int)(seconds * Sound.Rate)];

    /// <summary>A sine that glides from one pitch to another while it fades.</summary>
    /// <param name="decay">Seconds until little is left.</param>
    public Take Sine(double start, double from, double to, double decay, double loudness = 1) =>
        Wave(start, from, to, decay, loudness, turn => Math.Sin(turn * Math.Tau));

    public Take Bell(double start, double pitch, double decay, double loudness) =>
        Sine(start, pitch, pitch, decay, loudness);

    public Take Wave(double start, double from, double to, double decay, double loudness, Func<double, double> shape)
    {
        var turn = 0.0;
        return Each(start, t =>
        {
            turn += (to + (from - to) * Math.Exp(-4 * t / decay)) / Sound.Rate;
            return shape(turn) * Math.Exp(-4 * t / decay) * loudness;
        });
    }

    /// <summary>Noise below a pitch that glides.</summary>
    public Take Noise(double start, double from, double to, double decay, double loudness = 1)
    {
        var random = new Random(7);
        var (low, lower) = (0.0, 0.0);
        return Each(start, t =>
        {
            var share = 1 - Math.Exp(-Math.Tau * (to + (from - to) * Math.Exp(-4 * t / decay)) / Sound.Rate);
            low += (random.NextDouble() * 2 - 1 - low) * share;
            lower += (low - lower) * share;
            return lower * Math.Exp(-4 * t / decay) * loudness * 4;
        });
    }

    public Take String(double start, int note)
    {
        Instruments.AddPluck(samples.AsSpan((int)(start * Sound.Rate)), 0, note, 1);
        return this;
    }

    /// <summary>The samples with their loudest one at the given height, ending without a click.</summary>
    public float[] Finish(float peak = 0.5f)
    {
        var loudest = samples.Max(Math.Abs);
        var last = Ending * Sound.Rate;
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= peak / loudest * (float)Math.Min(1, (samples.Length - 1 - i) / last);
        return samples;
    }

    Take Each(double start, Func<double, double> wave)
    {
        var first = (int)(start * Sound.Rate);
        for (var i = first; i < samples.Length; i++) samples[i] += (float)wave((i - first) / (double)Sound.Rate);
        return this;
    }
}
