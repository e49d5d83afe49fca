namespace Ostrevalde.Art;

// What people put on their heads.
sealed partial class FacePainter
{
    void Headwear()
    {
        switch (face.Wear)
        {
            case Wear.Circlet: Circlet(head.Cheek, head.Top); break;
            case Wear.Band: Band(head.Cheek, head.Top); break;
            case Wear.Leaves: Leaves(head.Cheek, head.Top); break;
            case Wear.Crown: Crown(head.Cheek, head.Top); break;
            case Wear.Hood: Hood(head.Cheek, head.Top, head.Eye); break;
            case Wear.Helm: Helm(head.Cheek, head.Top, Palette.Rgb(0xB8C1D0)); break;
            case Wear.Horns: Helm(head.Cheek, head.Top, Palette.Rgb(0x8C6A4A)); break;
        }
    }

    void Circlet(float c, float t)
    {
        var accent = Palette.Of(face.Race);
        Soft(1, Palette.Gold400, -c - 2, t + 14, 0, t + 18, c + 2, t + 14, c + 2, t + 11, 0, t + 14, -c - 2, t + 11);
        Soft(0.5f, accent.Shade(0.35f), 0, t + 10, 4, t + 16, 0, t + 22, -4, t + 16);
        Flat(accent.Shade(0.7f), 0, t + 11, 2, t + 15, -2.6f, t + 15.5f);
    }

    void Band(float c, float t)
    {
        Soft(1, Palette.Madder, -c - 1, t + 17, -c - 1, t + 10, c + 1, t + 10, c + 1, t + 17, 0, t + 19);
        Flat(Palette.Madder.Shade(-0.25f), c * 0.5f, t + 10, c + 1, t + 10, c + 1, t + 17, c * 0.5f, t + 18);
        Soft(1, Palette.Madder, c, t + 12, c + 11, t + 8, c + 9, t + 14, c + 13, t + 20, c, t + 16);
    }

    void Leaves(float c, float t)
    {
        for (var i = -3; i <= 3; i++)
        {
            var (x, y) = (i * c * 0.32f, t + 6 + Math.Abs(i) * 2.2f);
            Soft(1, i % 2 == 0 ? Palette.LeafBright : Palette.Leaf, x, y - 9, x + 5, y, x, y + 5, x - 5, y);
        }
        Disc(0, t + 7, 3, Palette.Gold400);
    }

    void Crown(float c, float t)
    {
        Soft(1, Palette.Gold400, -c * 0.8f, t + 6, -c * 0.9f, t - 12, -c * 0.42f, t - 4, 0, t - 16, c * 0.42f, t - 4,
            c * 0.9f, t - 12, c * 0.8f, t + 6, 0, t + 9);
        Flat(Palette.Gold600, 2, t - 12, c * 0.42f, t - 3, c * 0.88f, t - 10, c * 0.79f, t + 6, 2, t + 8.6f);
        foreach (var x in new[] { -c * 0.45f, 0, c * 0.45f })
            Soft(0.5f, Palette.Madder, x, t - 1.5f, x + 2.6f, t + 2, x, t + 5.5f, x - 2.6f, t + 2);
    }

    void Helm(float c, float t, SKColor iron)
    {
        if (face.Wear == Wear.Horns)
            foreach (var side in sides)
                Soft(2, side < 0 ? Palette.Paper100
                    : Palette.Paper300, side * (c - 2), t + 10, side * (c + 12), t + 4, side * (c + 15), t - 12,
                    side * (c + 6),
                    t - 4, side * (c - 4), t - 2);
        Soft(4, iron, -c - 3, t + 15, -c - 2, t + 2, -c * 0.5f, t - 9, c * 0.5f, t - 9, c + 2, t + 2, c + 3, t + 15);
        Soft(2, iron.Shade(-0.25f), 4, t - 8, c * 0.5f, t - 8, c + 1.5f, t + 2, c + 2, t + 14, 4, t + 14);
        Soft(1.5f, Palette.Gold400, -c - 4, t + 11, c + 4, t + 11, c + 4, t + 17, -c - 4, t + 17);
        Flat(Palette.Gold600, 4, t + 11, c + 3, t + 11, c + 3, t + 17, 4, t + 17);
        if (face.Wear == Wear.Helm) Soft(1, Palette.Gold400, -3, t - 11, 3, t - 11, 3, t + 13, -3, t + 13);
    }

    void Hood(float c, float t, float e)
    {
        float[] outer = [-c - 16, 100, -c - 12, e, -c - 4, t - 2, 0, t - 15, c + 4, t - 2, c + 12, e, c + 16, 100];
        float[] inner = [-c + 4, 100, -c - 1, e + 12, -c, t + 16, -c * 0.55f, t + 5, 0, t + 1, c * 0.55f, t + 5, c,
            t + 16, c + 1, e + 12, c - 4, 100];
        var cloth = face.Cloth.Shade(-0.1f);
        Canvas.Within(Between(outer, inner), () =>
        {
            Flat(cloth, -60, -20, 60, -20, 60, 110, -60, 110);
            Flat(cloth.Shade(-0.25f), 4, t - 20, 60, t - 20, 60, 110, 14, 110, c + 2, 70, c, t + 10);
        });
        Line(Palette.Gold400, 1.6f, -c + 4, 84, -c - 1, e + 12, -c, t + 16, -c * 0.55f, t + 5, 0, t + 1, c * 0.55f, t + 5,
            c, t + 16, c + 1, e + 12, c - 4, 84);
    }

    static SKPath Between(params ReadOnlySpan<float[]> rings)
    {
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        foreach (var ring in rings)
        {
            builder.MoveTo(ring[0], ring[1]);
            for (var i = 2; i < ring.Length; i += 2) builder.LineTo(ring[i], ring[i + 1]);
            builder.Close();
        }
        return builder.Detach();
    }
}
