namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>How a status shows: a sign above the bar, a shape around the figure,
/// and three letters when it comes and goes.</summary>
public sealed record StatusLook(string Sign, SKColor Colour, string Name, Func<float, Model> Shape, float TurnsPerSecond = 0)
{
    /// <summary>By the names that the battle has for them. What isn't here is told in the list alone.</summary>
    public static readonly IReadOnlyDictionary<string, StatusLook> All = new Dictionary<string, StatusLook>
    {
        ["Freeze"] = new("ice", Palette.Rgb(0x3D8FC4), "FRZ", Crystals),
        ["Stun"] = new("star", Palette.Gold800, "STN", Stars, 0.5f),
        ["Burn"] = new("fire", Palette.Rgb(0xC2561B), "BRN", Flames),
        ["Shield"] = new("defence", Palette.Lapis, "SHD", Guards, 0.25f),
        ["Bleed"] = new("bleed", Palette.Madder, "BLD", Drops),
    };

    readonly Dictionary<float, Mesh> meshes = [];

    /// <param name="high">How tall the figure is.</param>
    public Mesh MeshFor(float high) => meshes.TryGetValue(high, out var mesh) ? mesh : meshes[high] = Shape(high).ToMesh();

    static Model Around(int count, Action<Model, int, float, float> add)
    {
        var m = new Model();
        for (var i = 0; i < count; i++) add(m, i, MathF.Sin(i * MathF.Tau / count), MathF.Cos(i * MathF.Tau / count));
        return m;
    }

    static Model Flames(float high) => Around(8, (m, i, x, z) =>
        m.Add(HeroTools.Flame(Dye.Ember.Mix(Dye.Madder, i % 2 * 0.45f)), x * 0.62f, -0.1f, z * 0.62f, 0,
            1.2f + i * 3 % 4 * 0.4f));

    static Model Crystals(float high) => Around(8, (m, i, x, z) =>
        m.Round(x * 0.55f, -0.05f, z * 0.55f, 0.2f, 0.5f + i * 5 % 4 * 0.2f, Palette.Rgb(0xBFE6FF), 0, 5, lean: x * 22,
            nod: z * 22));

    static Model Stars(float high) => Around(5, (m, i, x, z) =>
        m.Add(Star(0.33f, Palette.Gold800), x * 0.75f, high - 0.1f, z * 0.75f)
            .Add(Star(0.23f, Dye.Gold), x * 0.75f, high - 0.1f, z * 0.75f + 0.03f));

    static Model Drops(float high) =>
        Around(5, (m, i, _, _) => m.Add(Drop(), (i - 2) * 0.36f, 0.35f + i * 2 % 5 * 0.2f, 0.72f));

    static Model Drop() => new Model()
        .Ball(0, 0, 0, 0.17f, 0.17f, 0.17f, Dye.Madder, glows: true)
        .Round(0, 0.1f, 0, 0.078f, 0.17f, Dye.Madder, 0, 6, glows: true);

    static Model Guards(float high) => Around(5, (m, i, _, _) => m.Add(Guard(), turn: i * 72 + 10));

    static Model Star(float size, SKColor colour)
    {
        Vector3 At(int i) =>
            new Vector3(MathF.Sin(i * MathF.PI / 5), MathF.Cos(i * MathF.PI / 5), 0) * size * (i % 2 == 0 ? 1 : 0.46f);
        Vector3[][] points = [.. Enumerable.Range(0, 5)
            .Select(i => new[] { Vector3.Zero, At(i * 2 + 1), At(i * 2), At(i * 2 + 9) })];
        return new Model().Cut(colour, [.. points, .. points.Select(Back)], glows: true);
    }

    // A small shield that stands before somebody: dark edge, white edge, face.
    static Model Guard()
    {
        var m = new Model();
        (float, float, SKColor)[] layers =
            [(0.95f, 0.81f, Palette.Lapis), (1.25f, 0.84f, Palette.White),
                (0.95f, 0.87f, Palette.LapisBright.Shade(-0.12f))];
        foreach (var (size, z, colour) in layers)
        {
            Vector3 At(float x, float y) => new(x * size, 1.1f + y * size, z);
            Vector3[] front = [At(-0.2f, 0.22f), At(-0.2f, -0.04f), At(0, -0.3f), At(0.2f, -0.04f), At(0.2f, 0.22f)];
            m.Cut(colour, [front, Back(front)], glows: true);
        }
        return m;
    }

    static Vector3[] Back(Vector3[] face) => [.. Enumerable.Reverse(face)];
}
