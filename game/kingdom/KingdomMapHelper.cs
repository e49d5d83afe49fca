using System.Globalization;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Game.Kingdom;

public static class KingdomMapHelper
{
    // A field is known by the name that the schema gives it.
    static readonly Dictionary<ScanField.Types.Entity, string> entities = ScanField.Descriptor.EnumTypes.Single().Values
        .ToDictionary(entity => (ScanField.Types.Entity)entity.Number, entity => entity.Name);

    /// <summary>The number in a kingdom's full id, such as 3 in "k3"; -1 when there is none.</summary>
    public static int ConvertKingdomMapId(string? fullId) =>
        fullId?.StartsWith('k') == true
            && int.TryParse(fullId.AsSpan(1), CultureInfo.InvariantCulture, out var id) ? id : -1;

    public static string? ConvertKingdomMapId(int id) => id > 0 ? $"k{id}" : null;

    /// <summary>A place as the server writes it; none when it names no tile.</summary>
    public static KingdomMapPoint? ConvertPoint(string? fullId, int[]? xy) =>
        xy is [var x, var y] ? new(ConvertKingdomMapId(fullId), new(x, y)) : null;

    public static bool HasEntity(string id) => entities.ContainsValue(id);

    public static string LocationEntityToString(ScanField.Types.Entity entity) => entities.GetValueOrDefault(entity, "");
}
