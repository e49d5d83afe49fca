namespace Ostrevalde.Game.Economy;

/// <summary>What the player receives bursts out and flies to where it is counted.</summary>
public static class ItemFlight
{
    /// <summary>Above all windows, below what is said in passing.</summary>
    const int Order = 890;

    static readonly Dictionary<string, string> anchors = new()
    {
        ["food"] = "ResourceDisplay|food",
        ["wood"] = "ResourceDisplay|wood",
        ["stone"] = "ResourceDisplay|stone",
        ["ore"] = "ResourceDisplay|ore",
        ["gold"] = "ResourceDisplay|gold",
        ["hard_currency"] = "ResourceDisplay|hard_currency",
        ["hero_exp_point"] = "HeroList",
    };

    static Stage Stage => World.Current.Stage;

    /// <param name="from">On the canvas; none: its middle.</param>
    public static void Start(IEnumerable<ItemStack> items, SKPoint? from = null)
    {
        var start = from ?? new(Stage.Width / 2, Stage.Height / 2);
        Stage.Object.Find("ItemFlight")?.Destroy();
        var sky = Stage.Object.Place("ItemFlight");
        sky.Add(new Canvas(Order));
        sky.Add(new CanvasGroup { BlocksPresses = false });
        var icons = items.SelectMany(stack => CreateIcons(stack, start)).ToArray();
        World.Current.Random.Shuffle(icons);
        foreach (var (index, icon) in icons.Index())
        {
            sky.Place(icon.Object);
            icon.Run(icon.Fly(index));
        }
    }

    static IEnumerable<ItemFlightObject> CreateIcons(ItemStack stack, SKPoint start)
    {
        var content = InventoryManager.Instance.GetItemContent(stack.id);
        // A sack of wood is counted as wood.
        var kind = content is { category: ItemCategory.Resource, useEffects: [var effect, ..] } ? effect.id : stack.id;
        var sprite = ResourceHandler.Instance.GetSprite(content?.spriteId ?? "", defaultIfMissing: true);
        for (var i = 0; i < CountIcons(stack.quantity); i++)
            yield return new SceneObject("Icon").Add(new ItemFlightObject(sprite, start, () => FindAnchor(kind)));
    }

    /// <summary>One for a single thing, and one more for each further digit.</summary>
    static int CountIcons(long quantity) => (int)Math.Ceiling(Math.Log10(Math.Max(quantity, 1))) + 1;

    static SKPoint FindAnchor(string kind)
    {
        var place = Stage.FindShown(anchors.GetValueOrDefault(kind, "Inventory")) ?? Stage.FindShown("HubToggle");
        return place is null ? new(Stage.Width / 2, Stage.Height) : Middle(place.Rect.OnCanvas());
    }

    static SKPoint Middle(SKRect box) => new(box.MidX, box.MidY);
}

/// <summary>One icon on its way.</summary>
sealed class ItemFlightObject(Sprite? sprite, SKPoint start, Func<SKPoint> findTarget) : Picture(Size)
{
    const float Size = 48, Magnitude = 140, BurstSeconds = 0.3f, RestSeconds = 0.2f, FlightSeconds = 0.45f, Arc = 80;

    protected override void OnAdded()
    {
        base.OnAdded();
        Sprite = sprite;
        Rect.Pin = Pin.On(start.X / World.Current.Stage.Width, start.Y / Stage.Height);
    }

    /// <param name="wait">Frames until it starts, so that not all come at once.</param>
    public IEnumerator<Wait> Fly(int wait)
    {
        for (; wait > 0; wait--) yield return Wait.Frame;
        var angle = World.Random.NextSingle() * MathF.Tau;
        var way = MathF.Sqrt(World.Random.NextSingle()) * Magnitude;
        var burst = new SKPoint(MathF.Cos(angle) * way, MathF.Sin(angle) * way);
        this.Animate(BurstSeconds, t => Rect.Shift = new(burst.X * t, burst.Y * t));
        yield return Wait.Seconds(BurstSeconds + RestSeconds);

        var end = findTarget() - start;
        this.Animate(FlightSeconds, t =>
        {
            Rect.Shift = new(burst.X + (end.X - burst.X) * t,
                burst.Y + (end.Y - burst.Y) * t - MathF.Sin(t * MathF.PI) * Arc);
            Rect.Scale = Math.Min(1, (1 - t) * 5);
        }, Ease.InOut);
        yield return Wait.Seconds(FlightSeconds);
        Object.Destroy();
    }
}
