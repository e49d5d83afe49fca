namespace Ostrevalde.Art;

/// <summary>Flags that stand for languages, as small cloths.</summary>
static class Flags
{
    static readonly SKColor white = Palette.White, black = Palette.Rgb(0x23202B), red = Palette.Rgb(0xD13A3F),
        blue = Palette.Rgb(0x2F57A8), green = Palette.Rgb(0x2F8F55), yellow = Palette.Rgb(0xF8C93C);

    public static IEnumerable<Sprite> All =>
    [
        Flag("uni", PaintWorld),
        Flag("de", Rows(black, red, yellow)),
        Flag("nl", Rows(red, white, blue)),
        Flag("ru", Rows(white, blue, red)),
        Flag("pl", Rows(white, red)),
        Flag("es", Rows(red, yellow, yellow, red)),
        Flag("th", Rows(red, white, blue, blue, white, red)),
        Flag("fr", Columns(blue, white, red)),
        Flag("it", Columns(green, white, red)),
        Flag("ja", (canvas, box) => { canvas.Fill(box, white); canvas.Disc(box.MidX, box.MidY, box.Height * 0.3f, red); }),
        Flag("ko", PaintKorean),
        Flag("zh", PaintChinese),
        Flag("vi", (canvas, box) => { canvas.Fill(box, red); Star(canvas, box, 0.5f, 0.52f, 0.34f, yellow); }),
        Flag("tr", (canvas, box) => PaintCrescent(canvas, box, red)),
        Flag("ar", (canvas, box) => PaintCrescent(canvas, box, green)),
        Flag("he", PaintHebrew),
        Flag("en", PaintEnglish),
    ];

    // A cloth of three to two in the middle of a square.
    static Sprite Flag(string code, Action<SKCanvas, SKRect> paint) => new("flag_" + code, (canvas, box) =>
    {
        var cloth = SKRect.Create(box.Left, box.Top + box.Height / 6, box.Width, box.Height * 2 / 3);
        canvas.Cut(cloth, box.Width * 0.09f, Palette.Night900);
        var inner = cloth.Inset(Math.Max(1, box.Width / 24));
        canvas.Within(Shapes.Cut(inner, box.Width * 0.07f), () => paint(canvas, inner));
    });

    static Action<SKCanvas, SKRect> Rows(params SKColor[] colours) => (canvas, box) =>
    {
        for (var i = 0; i < colours.Length; i++)
            canvas.Fill(box.Inset(0, box.Height * i / colours.Length, 0, 0), colours[i]);
    };

    static Action<SKCanvas, SKRect> Columns(params SKColor[] colours) => (canvas, box) =>
    {
        for (var i = 0; i < colours.Length; i++) canvas.Fill(box.Inset(box.Width * i / colours.Length, 0, 0, 0), colours[i]);
    };

    static void PaintWorld(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(box, Palette.Lapis);
        Icons.Draw(canvas, "world", Middle(box, 0.8f), white, hasShadow: false);
    }

    static void PaintEnglish(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(box, blue);
        foreach (var (colour, width) in new[] { (white, 0.22f), (red, 0.09f) })
        {
            using var pen = new SKPaint { IsAntialias = true, Color = colour, StrokeWidth = box.Height * width };
            canvas.DrawLine(box.Left, box.Top, box.Right, box.Bottom, pen);
            canvas.DrawLine(box.Left, box.Bottom, box.Right, box.Top, pen);
        }
        foreach (var (colour, width) in new[] { (white, 0.17f), (red, 0.1f) })
        {
            var half = box.Height * width;
            canvas.Fill(new SKRect(box.Left, box.MidY - half, box.Right, box.MidY + half), colour);
            canvas.Fill(new SKRect(box.MidX - half, box.Top, box.MidX + half, box.Bottom), colour);
        }
    }

    static void PaintChinese(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(box, red);
        Star(canvas, box, 0.3f, 0.42f, 0.28f, yellow);
        Star(canvas, box, 0.62f, 0.24f, 0.1f, yellow);
        Star(canvas, box, 0.68f, 0.5f, 0.1f, yellow);
    }

    static void PaintKorean(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(box, white);
        var radius = box.Height * 0.27f;
        canvas.Disc(box.MidX, box.MidY, radius, red);
        canvas.Within(Shapes.Polygon(box.Left, box.MidY, box.Right, box.MidY, box.Right, box.Bottom, box.Left, box.Bottom),
            () => canvas.Disc(box.MidX, box.MidY, radius, blue));
        canvas.Disc(box.MidX - radius / 2, box.MidY, radius / 2, red);
        canvas.Disc(box.MidX + radius / 2, box.MidY, radius / 2, blue);
        foreach (var (x, y) in new[] { (0.14f, 0.2f), (0.86f, 0.2f), (0.14f, 0.8f), (0.86f, 0.8f) })
            canvas.Fill(SKRect.Create(box.Left + box.Width * x - radius * 0.3f, box.Top + box.Height * y - radius * 0.2f,
                radius * 0.6f, radius * 0.4f), black);
    }

    static void PaintHebrew(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(box, white);
        foreach (var y in new[] { 0.12f, 0.74f })
            canvas.Fill(SKRect.Create(box.Left, box.Top + box.Height * y, box.Width, box.Height * 0.14f), blue);
        var size = box.Height * 0.2f;
        canvas.Fill(Shapes.Star(box.MidX, box.MidY, size, size * 0.58f, 6), blue);
        canvas.Fill(Shapes.Star(box.MidX, box.MidY, size * 0.5f, size * 0.43f, 6), white);
    }

    static void PaintCrescent(SKCanvas canvas, SKRect box, SKColor ground)
    {
        canvas.Fill(box, ground);
        var x = box.Left + box.Width * 0.4f;
        var radius = box.Height * 0.3f;
        canvas.Disc(x, box.MidY, radius, white);
        canvas.Disc(x + radius * 0.32f, box.MidY, radius * 0.8f, ground);
        Star(canvas, box, 0.68f, 0.5f, 0.16f, white);
    }

    static void Star(SKCanvas canvas, SKRect box, float x, float y, float size, SKColor colour) =>
        canvas.Fill(Shapes.Star(box.Left + box.Width * x, box.Top + box.Height * y, box.Height * size,
            box.Height * size * 0.42f, 5), colour);

    static SKRect Middle(SKRect box, float share)
    {
        var size = Math.Min(box.Width, box.Height) * share;
        return SKRect.Create(box.MidX - size / 2, box.MidY - size / 2, size, size);
    }
}
