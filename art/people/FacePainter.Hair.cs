namespace Ostrevalde.Art;

// Hair and beards.
sealed partial class FacePainter
{
    void BackHair()
    {
        if (face.Wear == Wear.Hood) return;
        var (c, t) = (head.Cheek, head.Top);
        switch (face.Hair)
        {
            case Hair.Long:
                Soft(7, hairShade, -c - 5, t + 6, c + 5, t + 6, c + 9, 74, c + 5, 96, -c - 5, 96, -c - 9, 74);
                break;
            case Hair.Knot:
                Soft(5, hairShade, -9, t - 14, 9, t - 14, 12, t - 3, 6, t + 4, -6, t + 4, -12, t - 3);
                Soft(4, face.HairColour, -8, t - 13, 4, t - 13, 5, t - 3, -9, t - 3);
                break;
            case Hair.Curls:
                foreach (var side in sides)
                {
                    Gem(side * (c + 1), t + 16, 9, hairShade);
                    Gem(side * (c + 2), t + 28, 7.5f, hairShade);
                }
                break;
        }
    }

    void FrontHair()
    {
        if (face.Hair == Hair.Braids) Plaits();
        if (face.Wear is Wear.Hood or Wear.Helm) return;
        var (c, t, e) = (head.Cheek, head.Top, head.Eye);
        var hair = face.HairColour;
        switch (face.Hair)
        {
            case Hair.Crop:
                Soft(3, hair, -c - 2, e - 6, -c - 2, t + 8, -c * 0.6f, t - 5, c * 0.6f, t - 5, c + 2, t + 8, c + 2, e - 6,
                    c - 3, t + 14, c * 0.4f, t + 9, 0, t + 12, -c * 0.45f, t + 8, -c + 3, t + 14);
                Flat(hairShade, c * 0.3f, t - 3, c * 0.62f, t - 3, c + 1, t + 8, c + 1, e - 9, c - 3, t + 12,
                    c * 0.45f, t + 8);
                break;
            case Hair.Swept:
                Soft(4, hair, -c - 3, e - 2, -c - 3, t + 6, -c * 0.5f, t - 7, c * 0.7f, t - 6, c + 4, t + 6, c + 3, e - 4,
                    c - 1, t + 17, c * 0.2f, t + 13, -c * 0.6f, t + 17, -c + 1, e - 8);
                Soft(2, hairShade, c * 0.15f, t + 12, c * 0.5f, t - 2, c + 3, t + 6, c + 2, e - 6, c - 1, t + 16);
                break;
            case Hair.Long or Hair.Braids:
                Soft(4, hair, -c - 4, e + 6, -c - 4, t + 8, -c * 0.6f, t - 6, c * 0.6f, t - 6, c + 4, t + 8, c + 4, e + 6,
                    c - 2, e - 6, c * 0.6f, t + 13, 0, t + 4, -c * 0.6f, t + 13, -c + 2, e - 6);
                Soft(2, hairShade, 1, t + 3, c * 0.55f, t - 4, c + 3, t + 9, c + 3, e + 4, c - 1, e - 6, c * 0.62f, t + 12);
                break;
            case Hair.Knot:
                Soft(4, hair, -c - 1, e - 8, -c - 1, t + 8, -c * 0.6f, t - 4, c * 0.6f, t - 4, c + 1, t + 8, c + 1, e - 8,
                    c * 0.7f, t + 9, 0, t + 6, -c * 0.7f,
                    t + 9);
                Flat(hairShade, c * 0.25f, t - 2, c * 0.6f, t - 2, c, t + 8, c, e - 11, c * 0.7f, t + 8);
                Soft(1, Palette.Of(face.Race).Shade(0.3f), -7, t - 5, 7, t - 5, 7, t - 1, -7, t - 1);
                break;
            case Hair.Crest:
                Soft(2, hair, -7, t + 9, -9, t - 8, -3, t - 14, 1, t - 10, 6, t - 15, 9, t - 7, 7, t + 9, 0, t + 13);
                Flat(hairShade, 1, t + 11, 1, t - 9, 6, t - 13, 8, t - 7, 6, t + 8);
                break;
            case Hair.Curls:
                foreach (var (x, y, radius) in new[] { (-c * 0.85f, t + 7, 9f), (c * 0.85f, t + 7, 9),
                    (-c * 0.35f, t - 1, 10), (c * 0.4f, t - 1, 10), (0, t + 6, 8) })
                    Gem(x, y, radius, x > 2 ? hair.Mix(hairShade, 0.5f) : hair);
                break;
        }
    }

    void Plaits()
    {
        foreach (var side in sides)
        {
            var x = side * (head.Cheek + 3);
            for (var i = 0; i < 4; i++) Gem(x, 60 + i * 8.5f, 5.6f - i * 0.3f, side < 0 ? face.HairColour : hairShade);
            Soft(1, Palette.Madder, x - 4, 90, x + 4, 90, x + 4, 93, x - 4, 93);
        }
    }

    void Chin()
    {
        var (c, j, _, chin, e) = head;
        var hair = face.HairColour;
        var mouth = chin - 9.5f;
        switch (face.Beard)
        {
            case Beard.Stubble:
                Soft(2, hairShade.WithAlpha(80), -c, e + 9, -j, mouth - 4, -4, mouth - 5, 4, mouth - 5, j, mouth - 4, c,
                    e + 9, j + 3, chin - 8, j * 0.5f, chin,
                    -j * 0.5f, chin, -j - 3, chin - 8);
                MouthAgain(mouth, shade.Shade(-0.5f));
                break;
            case Beard.Short:
                Soft(3, hair, -c - 1, e + 4, -c + 4, e + 14, -7, mouth - 5, 7, mouth - 5, c - 4, e + 14, c + 1, e + 4,
                    j + 5, chin - 5, j * 0.5f, chin + 5,
                    -j * 0.5f, chin + 5, -j - 5, chin - 5);
                Soft(2, hairShade, 3, chin + 4, 8, mouth - 4, c - 4, e + 14, c, e + 6, j + 4, chin - 5, j * 0.5f, chin + 4);
                MouthAgain(mouth, throat);
                break;
            case Beard.Moustache:
                Soft(2, hair, 0, mouth - 6, 8, mouth - 4, 15, mouth - 8, 11, mouth + 1, 2, mouth - 1, -2, mouth - 1, -11,
                    mouth + 1, -15, mouth - 8, -8, mouth - 4);
                break;
            case Beard.Full or Beard.Braided:
                LongBeard(mouth, face.Beard == Beard.Full ? 100 : 90);
                break;
        }
    }

    void LongBeard(float mouth, float low)
    {
        var (c, _, _, chin, e) = head;
        var hair = face.HairColour;
        Soft(4, hair, -c - 2, e + 2, -c + 3, e + 13, -8, e + 12, 8, e + 12, c - 3, e + 13, c + 2, e + 2, c + 4, chin,
            c * 0.55f, low, 0, low + 5, -c * 0.55f,
            low, -c - 4, chin);
        Soft(3, hairShade, 2, low + 3, 8, mouth, c - 3, e + 14, c + 1, e + 5, c + 3, chin, c * 0.55f, low);
        Soft(2, throat, -5, mouth - 1, 5, mouth - 1, 3, mouth + 2.5f, -3, mouth + 2.5f);
        Soft(2.5f, hair.Shade(0.16f), 0, e + 11, 9, e + 12, 17, mouth + 1, 9, mouth + 1.5f, 0, mouth - 2, -9,
            mouth + 1.5f, -17, mouth + 1, -9, e + 12);
        if (face.Beard == Beard.Full) return;
        foreach (var x in new[] { -10, 10 })
        {
            Gem(x, 89, 7, hair);
            Gem(x, 98, 6, hairShade);
            Soft(1, Palette.Of(face.Race).Shade(0.3f), x - 6, 91, x + 6, 91, x + 6, 95, x - 6, 95);
        }
    }

    void MouthAgain(float mouth, SKColor lip) =>
        Line(lip, 2.2f, -5, mouth - 1, -2, mouth + 0.6f, 2, mouth + 0.6f, 5, mouth - 1);
}
