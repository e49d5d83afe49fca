namespace Ostrevalde.Game.Map;

/// <summary>Smoke and fire, in the metres of models.</summary>
sealed class Effects : ITemplateFile
{
    static readonly Mesh puff = new Model().Ball(0, -0.5f, 0, 1, 1, 1, Dye.Linen, 0.2f).ToMesh();
    static readonly Mesh plume =
        new Model().Ball(0, -0.5f, 0, 1, 1, 1, Palette.White, 0.1f, fine: true, glows: true).ToMesh();
    static readonly Mesh flame = new Model().Ball(0, -0.5f, 0, 1, 1.4f, 1, Dye.Ember, 0.4f, glows: true).ToMesh();

    public static readonly ParticleStyle Smoke = new(puff, 1.6f, 4, new(0.35f, 1, 0), 0.35f, 0.8f,
        Palette.Rgb(0x8D8794), Palette.Rgb(0xE4E0DC));
    public static readonly ParticleStyle Fire = new(flame, 5, 1, new(0, 1.7f, 0), 0.25f, 0.75f, Dye.Lamp, Dye.Rust);

    /// <summary>High enough to be seen from the next castle.</summary>
    public static readonly ParticleStyle Blaze = new(flame, 18, 1.2f, new(0, 3.2f, 0), 1.8f, 1.6f, Dye.Lamp, Dye.Rust),
        DarkSmoke = new(puff, 3, 5, new(1, 3.2f, 0), 1.2f, 2.2f, Palette.Rgb(0x5B5560), Palette.Rgb(0xB9B4BC));

    /// <summary>A thin column that the wind bends.</summary>
    public static readonly ParticleStyle ChimneySmoke = new(plume, 2.6f, 4, new(0.7f, 1.7f, 0.2f), 0.5f, 1.5f,
        Palette.Rgb(0xB9B4BC), Palette.Rgb(0xEDEAE6));

    /// <summary>For a castle that is looked at.</summary>
    public static readonly ParticleStyle Sparks = new(flame, 6, 1.8f, new(0, 2.2f, 0), 4, 0.5f, Dye.Lamp, Dye.Gold);

    public void Add()
    {
        Templates.Add("map_fx_smoke", () => Make("Smoke", Smoke));
        Templates.Add("map_fx_fire", () => Make("Fire", DarkSmoke, Blaze));
    }

    public static SceneObject Make(string name, params ParticleStyle[] styles)
    {
        var effect = new SceneObject(name);
        foreach (var style in styles) effect.Place("Pieces").Add(new Particles(style));
        return effect;
    }
}
