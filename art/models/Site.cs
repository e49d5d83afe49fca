namespace Ostrevalde.Art;

/// <summary>A building site of a race: a model that knows how its people build houses, towers, doors and roofs.</summary>
public sealed class Site(Race race) : Model
{
    readonly RaceStyle style = RaceStyle.Of(race);

    public Race Race => race;
    public RaceStyle Style => style;

    /// <summary>Where smoke leaves the first house.</summary>
    public Vector3? Chimney { get; private set; }

    /// <summary>The ground that a building stands on.</summary>
    public void Plot(float width, float depth, SKColor colour) =>
        Box(0, 0, 0, width, 0.2f, depth, colour, 0.98f);

    public void House(float x, float y, float z, float width, float height, float depth, bool isGate = false,
        SKColor? wall = null)
    {
        height *= style.Slim;
        Box(x, y, z, width + 0.3f, 0.35f, depth + 0.3f, style.Base);
        Box(x, y + 0.35f, z, width, height, depth, wall ?? style.Wall, style.Batter);
        if (style.RoofKind == RoofKind.Gable) Beams(x, y + 0.35f, z, width, height, depth);
        Roof(x, y + 0.35f + height, z, width * style.Batter, depth * style.Batter, 1.7f);

        var front = z + depth * 0.5f * (1 + style.Batter) / 2;
        var middle = y + 0.35f + height * 0.42f;
        Door(isGate ? x : x - width * 0.2f, y + 0.35f, front + 0.04f, isGate ? 1.3f : 0.85f, isGate ? 1.6f : 1.35f);
        if (isGate) return;
        AddChimney(x + width * 0.24f, y + 0.35f + height, z - depth * 0.2f);
        Window(x + width * 0.22f, middle, front, 0.6f, 0.65f);
        Window(x + width * 0.5f * (1 + style.Batter) / 2, middle, z, 0.6f, 0.65f, 90);
    }

    public void Turret(float x, float y, float z, float radius, float height, bool hasFlag = false)
    {
        var isSquare = style.Sides == 4;
        var shape = isSquare ? radius * 1.2f : radius;
        var turn = isSquare ? 0 : 18;
        Round(x, y, z, shape, height, style.Wall, style.Batter, style.Sides, turn);
        Round(x, y + height, z, shape * (style.Batter + 0.18f), 0.38f, style.Base, 1.04f, style.Sides, turn);
        Window(x, y + height * 0.68f, z + shape * (isSquare ? 0.707f : 0.95f) * (0.32f * style.Batter + 0.68f), 0.34f, 0.7f);
        var top = y + height + 0.38f;
        var tall = Spire(x, top, z, radius, shape, turn);
        if (hasFlag) Flag(x, top + tall - 0.1f, z, 1.4f);
    }

    /// <summary>A pole with a cloth in the race's second colour, moved by the wind.</summary>
    public void Flag(float x, float y, float z, float height, float size = 1, SKColor? cloth = null)
    {
        Round(x, y, z, 0.06f, height, style.Trim, 1, 5);
        Box(x + 0.5f * size, y + height - 0.6f * size, z, 0.9f * size, 0.55f * size, 0.06f, cloth ?? style.Flag,
            sway: 0.12f);
    }

    public void Roof(float x, float y, float z, float width, float depth, float tall)
    {
        switch (style.RoofKind)
        {
            case RoofKind.Gable:
                Gable(x, y, z, width - 0.1f, tall, depth - 0.1f, style.Wall)
                    .Gable(x, y + 0.12f, z, width + 0.6f, tall, depth + 0.9f, style.Roof, 0.96f);
                Box(x, y + tall, z, width + 0.2f, 0.2f, 0.3f, style.Trim);
                break;
            case RoofKind.Cone:
                Box(x, y, z, width + 0.4f, 0.2f, depth + 0.4f, style.Trim)
                    .Gable(x, y + 0.2f, z, width + 0.6f, tall * 1.3f, depth + 0.6f, style.Roof, 0.55f);
                break;
            case RoofKind.Hide:
                Box(x, y, z, width + 0.9f, tall * 0.55f, depth + 0.9f, style.Roof, 0.6f);
                Box(x, y + tall * 0.55f, z, width * 0.6f + 0.4f, tall * 0.4f, depth * 0.6f + 0.4f,
                    style.Roof.Shade(-0.1f), 0.3f);
                foreach (var side in new[] { -1, 1 })
                    Round(x + side * (width * 0.5f + 0.1f), y - 0.1f, z + depth * 0.5f, 0.2f, 1.7f, style.Trim, 0, 5, 0,
                        side * 26);
                break;
            case RoofKind.Terrace:
                Box(x, y, z, width + 0.5f, 0.35f, depth + 0.5f, style.Trim)
                    .Box(x, y + 0.35f, z, width * 0.78f, tall * 0.4f, depth * 0.78f, style.Wall, 0.9f);
                Box(x, y + 0.35f + tall * 0.4f, z, width * 0.78f, 0.3f, depth * 0.78f, style.Roof, 0.92f);
                Box(x, y + 0.65f + tall * 0.4f, z, width * 0.5f, tall * 0.22f, depth * 0.5f, style.Base, 0.8f);
                break;
            default:
                Box(x, y, z, width + 0.3f, 0.22f, depth + 0.3f, style.Base)
                    .Gable(x, y + 0.22f, z, width + 0.4f, tall * 1.5f, depth + 0.4f, style.Roof, 0.8f);
                foreach (var side in new[] { -1, 1 })
                    Round(x + side * width * 0.42f, y + tall * 1.3f, z, 0.14f, 1.3f, style.Trim, 0, 4);
                break;
        }
    }

    public void Door(float x, float y, float z, float width, float height)
    {
        Box(x, y, z, width + 0.4f, height + 0.2f, 0.24f, style.Trim, 0.94f);
        Box(x, y, z + 0.08f, width, height, 0.2f, Dye.Dark.Mix(Dye.Timber, 0.4f), 0.94f);
    }

    /// <summary>Always lit: a town looks lived in.</summary>
    public void Window(float x, float y, float z, float width, float height, float turn = 0)
    {
        Box(x, y - 0.08f, z, width + 0.2f, height + 0.2f, 0.14f, style.Trim, 1, turn);
        Box(x, y, z, width, height, 0.22f, style.Light, 1, turn, glows: true);
    }

    /// <summary>A post with a light on it.</summary>
    public void Lantern(float x, float y, float z, float height)
    {
        Round(x, y, z, 0.1f, height, style.Trim, 0.8f, 5);
        Ball(x, y + height, z, 0.4f, 0.4f, 0.4f, style.Light, glows: true);
    }

    /// <summary>Posts with a rail, along x.</summary>
    public void Fence(float x, float y, float z, float length, float turn = 0)
    {
        var fence = new Model().Box(0, 0.38f, 0, length, 0.14f, 0.1f, Dye.Timber);
        var posts = Math.Max(2, (int)(length / 0.85f) + 1);
        for (var i = 0; i < posts; i++)
            fence.Box(-length / 2 + i * length / (posts - 1), 0, 0, 0.16f, 0.75f, 0.16f, Dye.Timber);
        Add(fence, x, y, z, turn);
    }

    void AddChimney(float x, float y, float z)
    {
        var tall = 1.7f * style.Slim + 0.6f;
        Box(x, y, z, 0.55f, tall, 0.55f, style.Base.Shade(-0.1f), 0.9f);
        Chimney ??= new(x, y + tall, z);
    }

    void Beams(float x, float y, float z, float width, float height, float depth)
    {
        foreach (var side in new[] { -0.47f, 0.47f })
            Box(x + side * width, y, z + depth * 0.48f, 0.2f, height, 0.16f, style.Trim);
        Box(x, y + height * 0.9f, z + depth * 0.48f, width, 0.2f, 0.14f, style.Trim);
    }

    // The top of a tower; returns its height.
    float Spire(float x, float y, float z, float radius, float shape, float turn)
    {
        switch (style.RoofKind)
        {
            case RoofKind.Terrace:
                Round(x, y, z, shape * 0.86f, 0.55f, style.Wall, 0.9f, style.Sides)
                    .Round(x, y + 0.55f, z, shape * 0.95f, 0.24f, style.Trim, 0.8f, style.Sides);
                return 0.79f;
            case RoofKind.Hide:
                Round(x, y, z, shape * 1.08f, radius * 1.3f, style.Roof, 0.16f, style.Sides, turn);
                for (var i = 0; i < 3; i++)
                    Round(x + MathF.Sin(i * 2.1f + 0.4f) * shape, y - 0.5f, z + MathF.Cos(i * 2.1f + 0.4f) * shape, 0.14f,
                        1, style.Trim, 0, 5, i * 120 + 23, 0, 24);
                return radius * 1.3f;
            default:
                var tall = radius * (style.RoofKind == RoofKind.Gable ? 1.9f
                    : style.RoofKind == RoofKind.Cone ? 2.5f : 3.1f);
                Round(x, y, z, shape * 1.22f, tall, style.Roof, 0, style.Sides, turn);
                return tall;
        }
    }
}
