namespace Ostrevalde.Art;

/// <summary>What a player owns, as small pictures of the game's own models.</summary>
static class Goods
{
    const int ShownLevel = 6;

    public static IEnumerable<Sprite> All => [.. Buildings.Ids.SelectMany(OfBuilding)];

    static IEnumerable<Sprite> OfBuilding(string id) =>
    [
        Picture("icon_building_" + id, () => Buildings.Of(id, Race.Human, ShownLevel), View.Building),
        .. Enum.GetValues<Race>().Select(race => Picture($"icon_building_{id}_{race.ToString().ToLowerInvariant()}", () => Buildings.Of(id, race, ShownLevel), View.Building)),
    ];

    static Sprite Picture(string id, Func<Model> make, View view) => new(id, (canvas, box) => ModelPainter.Paint(canvas, box, make(), view));
}
