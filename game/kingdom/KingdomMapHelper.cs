using System.Globalization;

namespace Ostrevalde.Game.Kingdom;

public static class KingdomMapHelper
{
    /// <summary>The number in a kingdom's full id, such as 3 in "k3"; -1 when there is none.</summary>
    public static int ConvertKingdomMapId(string? fullId) =>
        fullId?.StartsWith('k') == true && int.TryParse(fullId.AsSpan(1), CultureInfo.InvariantCulture, out var id) ? id : -1;

    public static string? ConvertKingdomMapId(int id) => id > 0 ? $"k{id}" : null;
}
