namespace Ostrevalde.Art;

/// <summary>What makes one piece of music different from another.</summary>
/// <param name="Home">The step of the scale where melodies come to rest: 0 is G, -1 the E below it.</param>
/// <param name="Roots">The steps on which the four bars of a phrase stand; a section takes one row.</param>
/// <param name="Fullness">How many of the possible string notes are played.</param>
/// <param name="Singing">How many phrases have a melody.</param>
sealed record Mood(int Home, int[][] Roots, double Fullness, double Singing);

/// <summary>Music that composes itself as it is played: slow strings and a
/// flute, five notes in G, 70 beats a minute.</summary>
/// <remarks>The same place always sounds the same, so it can be left and taken up again. Nothing is kept but the
/// section that plays.</remarks>
sealed class Music(string name, Mood mood) : Sound(name)
{
    const double Beat = 60 / 70.0, Bar = 4 * Beat;
    const int Phrase = 4, Phrases = 4;
    const double Section = Bar * Phrase * Phrases;
    const int Lowest = -2, Highest = 5;

    // Counted in beats; each row fills one bar.
    static readonly double[][] rhythms = [[1.5, 0.5, 2], [1, 1, 2], [2, 1, 1], [3, 1], [1, 0.5, 0.5, 2], [2, 2]];
    static readonly int[] scale = [67, 69, 71, 74, 76];

    static readonly Lazy<Task> tuned = new(() => Task.Run(() => Instruments.Tune(scale)));

    readonly Dictionary<long, Note[]> sections = [];

    readonly record struct Note(double Start, double Length, int Pitch, float Loudness, bool IsFlute)
    {
        public double End => Start + (IsFlute ? Length + Instruments.FluteTail : Instruments.PluckTail);
    }

    public override double Length => double.PositiveInfinity;

    // The strings are tuned before the loudspeaker asks for them.
    public override bool IsReady => tuned.Value.IsCompleted;

    public override void Read(long from, Span<float> into)
    {
        into.Clear();
        var (start, end) = (from / (double)Rate, (from + into.Length) / (double)Rate);
        var section = (long)(start / Section);
        // Notes of the section before may still ring.
        for (var number = Math.Max(0, section - 1); number * Section < end; number++)
            foreach (var note in Notes(number))
                if (note.Start < end && note.End > start) Add(note, from, into);
    }

    static void Add(Note note, long from, Span<float> into)
    {
        var since = from - (long)(note.Start * Rate);
        if (note.IsFlute) Instruments.AddFlute(into, since, note.Pitch, note.Length, note.Loudness);
        else Instruments.AddPluck(into, since, note.Pitch, note.Loudness);
    }

    Note[] Notes(long section)
    {
        if (sections.TryGetValue(section, out var notes)) return notes;
        if (sections.Count > 3) sections.Clear();
        return sections[section] = [.. Compose(section)];
    }

    // A section has one tune of its own: it is heard, answered, heard again and brought home.
    IEnumerable<Note> Compose(long section)
    {
        var random = new Random((int)(section * 7919 + mood.Home));
        var roots = mood.Roots[random.Next(mood.Roots.Length)];
        var tune = random.GetItems(rhythms, Phrase);
        var steps = random.GetItems([-2, -1, -1, 0, 1, 1, 2], 16);
        for (var phrase = 0; phrase < Phrases; phrase++)
        {
            var start = section * Section + phrase * Phrase * Bar;
            foreach (var note in Strings(random, roots, start)) yield return note;
            if (section == 0 && phrase == 0 || random.NextDouble() > mood.Singing) continue;
            foreach (var note in Melody(tune, steps, roots, start, isLast: phrase % 2 == 1)) yield return note;
        }
    }

    IEnumerable<Note> Strings(Random random, int[] roots, double start)
    {
        int[] pattern = [0, 3, 5, 7, 6, 5, 3, 5];
        for (var bar = 0; bar < roots.Length; bar++)
        {
            for (var i = 0; i < pattern.Length; i++)
            {
                if (i > 0 && random.NextDouble() > mood.Fullness * (i % 2 == 0 ? 1.2 : 0.7)) continue;
                var at = start + bar * Bar + i * Beat / 2 + random.NextDouble() * 0.02;
                yield return new(at, 0, At(roots[bar] + pattern[i]) - 24,
                    (i == 0 ? 0.055f : 0.042f) * (0.8f + random.NextSingle() * 0.4f), false);
            }
        }
    }

    IEnumerable<Note> Melody(double[][] tune, int[] steps, int[] roots, double start, bool isLast)
    {
        var step = roots[0] + 2;
        var count = 0;
        for (var bar = 0; bar < Phrase; bar++)
        {
            var at = start + bar * Bar;
            var rhythm = bar == Phrase - 1 ? [3] : tune[bar];
            foreach (var beats in rhythm)
            {
                // Every bar begins on a note of its harmony; the last one rests at home or asks a question.
                step = bar == Phrase - 1 ? mood.Home + (isLast ? 0 : 2)
                    : at == start + bar * Bar ? Near(step, roots[bar])
                    : Math.Clamp(step + steps[count % steps.Length], Lowest, Highest);
                count++;
                yield return new(at, beats * Beat * 0.92, At(step), 0.045f, true);
                at += beats * Beat;
            }
        }
    }

    // The root, or the second note above it, whichever is closer.
    static int Near(int step, int root)
    {
        int[] choices = [root - 5, root - 3, root, root + 2, root + 5];
        return choices.Where(choice => choice is >= Lowest and <= Highest).MinBy(choice => Math.Abs(choice - step));
    }

    static int At(int step)
    {
        var octave = (int)Math.Floor(step / 5.0);
        return octave * 12 + scale[step - octave * 5];
    }
}
