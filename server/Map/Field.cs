using Ostrevalde.Rules.Land;

namespace Ostrevalde.Server.Map;

/// <summary>What stands on a tile of a kingdom. Bare tiles have none.</summary>
sealed class Field
{
    public const string Town = GameConstants.MapCastleId, Camp = GameConstants.MapCampId;

    public required string Kingdom, Entity;
    public required int[] Place;
    public int Level;

    /// <summary>What is left to gather, or a monster's health.</summary>
    public float Amount;

    /// <summary>The player whose castle or army stands here, or nobody.</summary>
    public string Holder = "";

    /// <summary>The march that works or camps here, or none.</summary>
    public string March = "";

    public bool IsMonster => Entity.StartsWith("monster_");
    public bool IsResource => Entity.StartsWith("maptile_");
}

/// <summary>A kingdom and its monsters, which come and go in waves.</summary>
sealed class Kingdom
{
    public const string Home = "k1", Abroad = "k2";

    public required string Id;
    public DateTime? MonstersUntil;
}

/// <summary>Fields are found by their place.</summary>
static class Fields
{
    public static string Key(string kingdom, int[] place) => $"{kingdom}:{place[0]}x{place[1]}";

    extension(Documents<Field> fields)
    {
        public Field? At(string kingdom, int[] place) => fields.Find(Key(kingdom, place));

        public Field? LookAt(string kingdom, int[] place) => fields.Look(Key(kingdom, place));

        public void Put(Field field) => fields.Add(Key(field.Kingdom, field.Place), field);

        public void Clear(Field field) => fields.Remove(Key(field.Kingdom, field.Place));

        /// <summary>For looking, not for changing.</summary>
        public IEnumerable<Field> Around(string kingdom, int x, int y, int radius)
        {
            for (var column = Math.Max(x - radius, 0); column <= Math.Min(x + radius, KingdomLand.Edge - 1); column++)
                for (var row = Math.Max(y - radius, 0); row <= Math.Min(y + radius, KingdomLand.Edge - 1); row++)
                    if ((column - x) * (column - x) + (row - y) * (row - y) <= radius * radius
                        && fields.LookAt(kingdom, [column, row]) is { } field)
                        yield return field;
        }
    }
}
