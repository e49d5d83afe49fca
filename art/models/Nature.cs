namespace Ostrevalde.Art;

/// <summary>Trees, stones and flowers.</summary>
public static class Nature
{
    public static Model Pine() => new Model().Round(0, 0, 0, 0.28f, 1, Dye.Bark, 0.8f, 6)
        .Round(0, 0.8f, 0, 1.35f, 1.9f, Dye.Pine.Shade(-0.06f), 0.25f, 7).Round(0, 2, 0, 1.1f, 1.7f, Dye.Pine, 0.22f, 7, 20)
        .Round(0, 3.1f, 0, 0.8f, 1.8f, Dye.Pine.Shade(0.08f), 0, 7, 40);

    public static Model Oak(SKColor leaves) => new Model().Round(0, 0, 0, 0.36f, 1.8f, Dye.Bark, 0.7f, 6)
        .Ball(0, 1.4f, 0, 2.7f, 2.5f, 2.6f, leaves, 0.1f, fine: true)
        .Ball(1, 1.3f, 0.5f, 1.6f, 1.4f, 1.5f, leaves.Shade(0.08f), 0.1f).Ball(-1, 1.5f, 0.5f, 1.5f, 1.4f, 1.5f, leaves.Shade(-0.05f), 0.1f);

    public static Model Rock() => new Model().Ball(0, -0.5f, 0, 2.8f, 2.4f, 2.3f, Dye.Stone, 0.5f)
        .Ball(1.4f, -0.3f, 0.7f, 1.4f, 1.2f, 1.3f, Dye.Stone.Shade(0.08f), 0.5f)
        .Ball(-1.3f, -0.25f, 0.9f, 0.9f, 0.8f, 0.9f, Dye.Stone.Shade(-0.08f), 0.5f).Ball(-0.6f, 1.35f, 0, 1.2f, 0.5f, 1, Dye.Leaf, 0.3f);

    public static Model Bush(SKColor leaves) => new Model().Ball(0, -0.2f, 0, 1.3f, 1.1f, 1.2f, leaves, 0.15f)
        .Ball(0.55f, -0.15f, 0.2f, 0.9f, 0.8f, 0.9f, leaves.Shade(0.1f), 0.15f);

    public static Model Stump() => new Model().Round(0, 0, 0, 0.42f, 0.5f, Dye.Bark, 0.85f, 7).Round(0, 0.5f, 0, 0.32f, 0.04f, Dye.Path.Shade(0.2f), 1, 7);
}
