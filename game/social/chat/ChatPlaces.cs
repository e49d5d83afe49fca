using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrevalde.Game.Social;

/// <summary>Places of the map inside a line, as everybody writes and reads them.</summary>
public static partial class ChatPlaces
{
    [GeneratedRegex(@"\(K:(\d+) X:(\d+) Y:(\d+)\)")]
    static partial Regex Written { get; }

    public static string Write(KingdomMapPoint place) => $"(K:{place.kingdomId} X:{place.coords.x} Y:{place.coords.y})";

    /// <summary>The first place in a text.</summary>
    public static KingdomMapPoint? Find(string text)
    {
        if (Written.Match(text) is not { Success: true } place) return null;
        var numbers = new int[3];
        for (var i = 0; i < numbers.Length; i++)
            if (!int.TryParse(place.Groups[i + 1].Value, CultureInfo.InvariantCulture, out numbers[i])) return null;
        return new(numbers[0], new(numbers[1], numbers[2]));
    }
}
