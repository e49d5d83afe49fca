namespace Ostrevalde.Art;

/// <summary>What heroes wear, in six qualities from leather to gold.</summary>
static class Gear
{
    static readonly (SKColor Main, SKColor Edge)[] qualities =
    [
        (Dye.Timber.Shade(0.12f), Dye.Bone), (Dye.Iron, Dye.Timber), (Dye.Steel, Dye.Silver),
        (Dye.Jade, Dye.Gold), (Dye.Violet.Shade(0.15f), Dye.Rose), (Dye.Gold, Dye.Madder),
    ];

    public const int Qualities = 6;
    public static readonly string[] Slots = ["helm", "mail", "gloves", "boots", "ring", "blade"];

    public static Model Of(string slot, int quality)
    {
        var (main, edge) = qualities[quality - 1];
        return slot switch
        {
            "helm" => Helm(main, edge, quality),
            "mail" => Mail(main, edge, quality),
            "gloves" => Glove(main, edge),
            "boots" => Boots(main, edge),
            "ring" => Ring(main, edge),
            _ => Blade(main, edge, quality),
        };
    }

    static Model Helm(SKColor main, SKColor edge, int quality)
    {
        var m = new Model().Round(0, 0.5f, 0, 1, 0.75f, main, 0.97f, 8)
            .Round(0, 1.25f, 0, 0.97f, 0.75f, main.Shade(0.08f), 0.35f, 8)
            .Round(0, 0.4f, 0, 1.08f, 0.26f, edge, 1, 8);
        m.Box(0, 0, 0.86f, 0.26f, 1.2f, 0.24f, edge, 0.8f).Box(-0.62f, 0, 0.62f, 0.5f, 0.62f, 0.2f, main, 0.9f, -38)
            .Box(0.62f, 0, 0.62f, 0.5f, 0.62f, 0.2f, main, 0.9f, 38);
        if (quality >= 3) foreach (var x in new[] { -1, 1 }) m.Round(x * 0.95f, 1.1f, 0, 0.2f, 1, Dye.Bone, 0, 6, 0, x * 28);
        return quality >= 5 ? m.Box(0, 1.7f, -0.1f, 0.2f, 0.8f, 1.3f, Dye.Madder, 0.6f) : m;
    }

    static Model Mail(SKColor main, SKColor edge, int quality)
    {
        var m = new Model().Box(0, 0, 0, 1.5f, 1.7f, 0.85f, main, 1.25f).Box(0, 1.5f, 0, 0.8f, 0.3f, 0.7f, edge, 0.8f)
            .Box(0, 0.3f, 0, 1.66f, 0.26f, 0.95f, edge);
        foreach (var x in new[] { -1, 1 })
            m.Ball(x * 1.1f, 1, 0, 0.85f, 0.75f, 0.9f, main.Shade(0.12f))
                .Box(x * 0.5f, 0.65f, 0.44f, 0.7f, 0.6f, 0.16f, main.Shade(0.16f), 0.8f);
        return quality >= 4 ? m.Box(0, 0.8f, 0.56f, 0.36f, 0.36f, 0.1f, edge, 1, 0, 45) : m;
    }

    static Model Glove(SKColor main, SKColor edge)
    {
        var m = new Model().Round(0, 0, 0, 0.78f, 0.9f, main, 0.72f, 8).Round(0, 0, 0, 0.84f, 0.2f, edge, 1, 8)
            .Box(0, 0.85f, 0, 1.05f, 0.85f, 0.6f, main.Shade(0.1f));
        for (var i = 0; i < 4; i++)
            m.Box(-0.4f + i * 0.27f, 1.68f, 0, 0.24f, 0.6f - Math.Abs(i - 1.4f) * 0.1f, 0.4f, main, 0.85f);
        return m.Box(0.72f, 1, 0.05f, 0.3f, 0.7f, 0.38f, main, 0.85f, 0, 34).Box(0, 1.2f, 0.32f, 0.7f, 0.3f, 0.1f, edge);
    }

    static Model Boots(SKColor main, SKColor edge)
    {
        var m = new Model();
        foreach (var (x, z) in new[] { (-0.55f, -0.2f), (0.55f, 0.25f) })
            m.Round(x, 0.35f, z - 0.35f, 0.42f, 1.5f, main, 1.15f, 7)
                .Box(x, 0.12f, z + 0.1f, 0.8f, 0.55f, 1.5f, main.Shade(0.08f), 0.85f)
                .Box(x, 0, z + 0.1f, 0.85f, 0.16f, 1.6f, Dye.Bark).Round(x, 1.75f, z - 0.35f, 0.52f, 0.22f, edge, 1, 7);
        return m;
    }

    static Model Ring(SKColor main, SKColor edge)
    {
        var m = new Model();
        for (var i = 0; i < 12; i++) m.Add(new Model().Box(0, 0.72f, 0, 0.5f, 0.26f, 0.42f, main).Tilted(i * 30), 0, 1);
        return m.Round(0, 1.9f, 0, 0.3f, 0.22f, main.Shade(0.15f), 1.5f, 8)
            .Round(0, 2.08f, 0, 0.42f, 0.2f, edge.Shade(0.15f), 1, 6)
            .Round(0, 2.28f, 0, 0.42f, 0.28f, edge.Shade(0.35f), 0.4f, 6);
    }

    static Model Blade(SKColor main, SKColor edge, int quality)
    {
        var sword = new Model()
            .Box(0, 0.9f, 0, 0.42f, 2.4f, 0.14f, quality == 1 ? Dye.Iron : main.Mix(Dye.Silver, 0.55f), 0.8f)
            .Box(0, 3.3f, 0, 0.34f, 0.4f, 0.12f, Dye.Silver, 0).Box(0, 0.72f, 0, 1.2f, 0.24f, 0.3f, edge)
            .Box(0, 0.1f, 0, 0.2f, 0.66f, 0.2f, Dye.Bark).Ball(0, -0.2f, 0, 0.36f, 0.36f, 0.36f, edge)
            .Box(0, 1, 0.06f, 0.1f, 1.9f, 0.06f, main);
        return sword.Tilted(38);
    }
}
