using System.Text;

namespace Ostrevalde.Engine;

/// <summary>All font files. What the wanted one lacks comes from the others, in the order in which they were added.</summary>
public static class Fonts
{
    static Face[] faces = [];

    public static void Add(string family, int weight, string file)
    {
        if (faces.Any(face => face.Family == family && face.Weight == weight)) return;
        var typeface = SKTypeface.FromFile(file) ?? throw new FileNotFoundException("This is no font.", file);
        faces = [.. faces, new(family, weight, typeface)];
        Paragraph.Forget();
    }

    /// <summary>Every face once: the family's own first, each family with the weight that is nearest.</summary>
    internal static Face[] For(string family, int weight) =>
    [
        .. faces.GroupBy(face => face.Family)
            .OrderBy(group => group.Key != family)
            .Select(group => group.MinBy(face => Math.Abs(face.Weight - weight))!),
    ];

    internal static Face? Find(Face[] choices, Rune rune) => Array.Find(choices, face => face.Has(rune));
}
