namespace Ostrevalde.Game.Kingdom;

/// <summary>Fills the map with marches that nobody has sent, so that developers see how it bears them.</summary>
public sealed class DummyExpeditionGenerator : Component
{
    const float SecondsForTile = 100_000;

    int generatedExpeditions;

    /// <summary>With the kingdom's full id. It goes the way of a march that the server tells.</summary>
    public static readonly Event<string, KingdomMapOperation> DummyMessageReceivedEvent = new();

    public int mapSize { get; set; } = 700;
    public string mapFullId { get; set; } = "k1";
    public int expeditionsToGenerate { get; set; } = 100;

    public void GenerateRandomExpeditions() => Generate(new(new(), new(mapSize, mapSize)));

    public void GenerateRandomExpeditionsInArea(KingdomMapCircle area)
    {
        var corner = area.center.ToVector2() - new Vector2(area.radius);
        var edge = (int)(2 * area.radius);
        Generate(new(new((int)MathF.Floor(corner.X), (int)MathF.Floor(corner.Y)), new(edge, edge)));
    }

    /// <summary>From the middle of the shown area in all directions.</summary>
    public void GenerateExpeditionExplosion()
    {
        var center = KingdomMapManager.Instance.LastLoadedArea.center;
        foreach (var point in GetPointsOnCircle(center, 5)) GenerateRandomExpedition(center, point);
    }

    public void GenerateRandomExpedition(IntVector2 origin, IntVector2 target)
    {
        var number = generatedExpeditions++;
        var now = GameTime.UtcNow;
        var milliseconds = Rules.Numbers.Truncate(IntVector2.Distance(origin, target) * SecondsForTile * 1000);
        DummyMessageReceivedEvent.Invoke(mapFullId, new()
        {
            _id = $"e{number}",
            userId = $"p{number}",
            userName = $"n{number}",
            status = ExpeditionStatuses.Travel,
            task = ExpeditionTasks.AttackCastle,
            originXY = origin.ToArray(),
            targetXY = target.ToArray(),
            travelTime = milliseconds,
            startTime = now.AddMilliseconds(-milliseconds / 2),
            endTime = now.AddMilliseconds(milliseconds / 2),
            operationId = "expedition",
        });
    }

    public static IEnumerable<IntVector2> GetPointsOnCircle(IntVector2 center, float radius)
    {
        var last = new IntVector2();
        for (var angle = 0; angle < 360; angle++)
        {
            var point = center + IntVector2.RoundToInt(new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius);
            if (point == last) continue;
            yield return last = point;
        }
    }

    void Generate(IntBounds area)
    {
        for (var i = 0; i < expeditionsToGenerate; i++)
            GenerateRandomExpedition(area.origin + IntVector2.GetRandom(area.size, World.Random),
                area.origin + IntVector2.GetRandom(area.size, World.Random));
    }
}
