using Ostrevalde.Game.Devtools;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>A kingdom full of neighbours.</summary>
sealed class MapScenes : ISceneFile
{
    static readonly string[] names = ["Ann", "Liriel", "Borin", "Gashnak", "Morwen", "Edmund", "Thrain", "Faelar", "Vespera", "Urzog", "Isolde", "Rowan"];
    static readonly string[] fields = ["maptile_food", "maptile_wood", "maptile_stone", "maptile_ore", "maptile_gold", "monster_1", "monster_2", "monster_3", "monster_4", "monster_5", "camp"];

    public void Add()
    {
        foreach (var (name, zoom) in new[] { ("near", 30f), ("middle", 45), ("far", 60) }) Scenes.Add($"kingdom map, {name}", () => Show(zoom));
        Scenes.AddSheet("kingdom map, crowded", ShowCrowd);
    }

    static KingdomMap Show(float zoom)
    {
        var map = World.Current.Root.Place("Kingdom").Add(new KingdomMap());
        map.OnOpen();
        map.RefreshObjects();
        map.Reveal(map.GetDefaultMapPosition());
        KingdomMapLocation[] all = [.. Neighbours()];
        map.SpawnLocations(all);
        map.SpawnExpeditions([.. Marches(all)]);
        map.mapCamera.Zoom = zoom;
        return map;
    }

    /// <summary>As many tiles, fields and marches as there can ever be.</summary>
    static void ShowCrowd()
    {
        var map = Show(60);
        for (var x = 0; x < 90; x++)
            for (var y = 0; y < 91; y++) map.GetTileSingle(new(x + 15, y + 15));
        map.SpawnLocations([.. KingdomLand.Sites.Select((site, i) => Castle(site.X, site.Y, i))]);
        map.SpawnExpeditions([.. Enumerable.Range(0, 200).Select(i => new Expedition
        {
            instanceId = $"march {i}", task = (ExpeditionTask)(i % 12), affiliation = (KingdomMapAffiliation)(i % 4), playerName = names[i % 12], travelDuration = 300,
            origin = Site(i), target = Site(i + 1), endTime = GameTime.UtcNow.AddSeconds(100 + i % 190),
        })]);
    }

    static IntVector2 Site(int number) => new(KingdomLand.Sites[number % KingdomLand.Sites.Count].X, KingdomLand.Sites[number % KingdomLand.Sites.Count].Y);

    static IEnumerable<Expedition> Marches(KingdomMapLocation[] all)
    {
        var (tasks, home) = (Enum.GetValues<ExpeditionTask>(), all[0].coord);
        KingdomMapLocation[] near = [.. all.Skip(1).OrderBy(place => IntVector2.SqrDistance(place.coord, home)).Take(9)];
        for (var i = 0; i < near.Length; i++)
        {
            var isOwn = i % 3 == 0;
            yield return new()
            {
                instanceId = $"march {i}", task = tasks[i % tasks.Length], status = i % 4 == 3 ? ExpeditionStatus.Returning : ExpeditionStatus.Travelling,
                affiliation = isOwn ? KingdomMapAffiliation.Own : (KingdomMapAffiliation)(i % 4), playerName = isOwn ? "Ann" : names[i % 12],
                origin = isOwn ? home : near[i].coord, target = isOwn ? near[i].coord : home, travelDuration = 100, endTime = GameTime.UtcNow.AddSeconds(35 + i * 4),
            };
        }
    }

    static IEnumerable<KingdomMapLocation> Neighbours()
    {
        var (random, taken, number) = (new Random(4), new HashSet<(int, int)>(), 0);
        foreach (var (x, y) in KingdomLand.Sites.OrderBy(site => Math.Abs(site.X - 60) + Math.Abs(site.Y - 60)).Take(14))
        {
            taken.Add((x, y));
            yield return Castle(x, y, number++);
        }
        for (var i = 0; i < 60; i++)
        {
            var (x, y, id) = (60 + random.Next(-9, 10), 60 + random.Next(-9, 10), fields[i % fields.Length]);
            if (!KingdomLand.IsOpen(x, y) || taken.Any(other => Math.Abs(other.Item1 - x) + Math.Abs(other.Item2 - y) < 2)) continue;
            taken.Add((x, y));
            yield return new()
            {
                instanceId = $"{x}x{y}", id = id, level = 1 + i % 5, coord = new(x, y), remainingAmount = 900,
                type = id == "camp" ? KingdomMapLocationType.Camp : id.StartsWith("monster") ? KingdomMapLocationType.Monster : KingdomMapLocationType.Resource,
                affiliation = id == "camp" ? KingdomMapAffiliation.Own : KingdomMapAffiliation.Neutral,
            };
        }
    }

    static KingdomMapLocation Castle(int x, int y, int number) => new()
    {
        instanceId = $"{x}x{y}", id = "town", type = KingdomMapLocationType.Castle, coord = new(x, y), level = number == 0 ? 9 : 2 + number * 5 % 9,
        playerId = names[number % 12], playerName = names[number % 12], playerRace = ((Race)(number % 5)).ToString().ToLowerInvariant(),
        playerGuildTag = number % 3 == 0 ? "OAK" : null, isShielded = number == 4, isOnFire = number == 3,
        affiliation = number == 0 ? KingdomMapAffiliation.Own : (KingdomMapAffiliation)(2 + number % 2),
    };
}
