namespace Ostrevalde.Art;

/// <summary>Text and signs say what they mean; the ground they stand on decides the colour.</summary>
public enum Tone { Plain, Quiet, Faint, Good, Bad, Bright }

public static class Inks
{
    // In the order of the tones.
    static readonly SKColor[] onPaper =
    [
        Palette.Ink, Palette.InkSoft, Palette.Paper400,
        Palette.Leaf.Shade(-0.24f), Palette.Madder.Shade(-0.1f), Palette.Gold800.Shade(-0.08f),
    ];
    static readonly SKColor[] onNight =
        [Palette.Paper100, Palette.Mist, Palette.Night500, Palette.LeafBright, Palette.MadderBright, Palette.Gold200];
    static readonly Func<Ground, SKColor>[] inks =
        [.. Enum.GetValues<Tone>().Select<Tone, Func<Ground, SKColor>>(tone => ground => tone.On(ground))];

    /// <summary>Always the same function for the same tone, so that setting it again changes nothing.</summary>
    public static Func<Ground, SKColor> Ink(this Tone tone) => inks[(int)tone];

    /// <summary>A part of a text that means something else than the rest.</summary>
    public static string Mark(this Tone tone, string text, Ground ground) =>
        $"<color=#{(uint)tone.On(ground) & 0xFFFFFF:x6}>{text}</color>";

    public static SKColor On(this Tone tone, Ground ground) => ground switch
    {
        Ground.Stone => Palette.White,
        Ground.Gold => Palette.Ink,
        Ground.Night => onNight[(int)tone],
        _ => onPaper[(int)tone],
    };
}
