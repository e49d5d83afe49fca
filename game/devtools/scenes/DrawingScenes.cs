namespace Ostrevalde.Game.Devtools;

/// <summary>What the drawing itself can do.</summary>
sealed class DrawingScenes : ISceneFile
{
    public void Add()
    {
        Scenes.AddSheet("drawing", () => Scenes.Show(Sheet()));
        Scenes.AddSheet("drawing, 5000 elements", () => Scenes.Show(new SceneObject("Crowd").Add(new Crowd()).Object));
    }

    static SceneObject Sheet()
    {
        var sheet = new SceneObject("Sheet");
        (sheet.Rect.LeastWidth, sheet.Rect.LeastHeight) = (600, 360);
        sheet.Add(new Samples());
        return sheet;
    }

    sealed class Samples : Component
    {
        static readonly Sprite disc = new("disc", (canvas, box) => Fill(canvas, box, box.Width / 2));
        static readonly Piece panel = new("panel", 64, 64, 20, 20, 20, 20, (canvas, box) => Fill(canvas, box, 16));

        public override void Draw(DrawList list, SKRect box, Ground ground)
        {
            list.Image(panel, box, new SKColor(0xffe8d9b8));
            list.Fill(SKRect.Create(24, 24, 552, 40), new SKColor(0xff6c3b2a), new SKColor(0xff2f5d50));
            for (var i = 0; i < 6; i++)
                list.Image(disc, SKRect.Create(30 + i * 92, 90, 76, 76), new SKColor(0xff2f5d50), turn: (i + 1) / 6f, grey: i / 5f);
            for (var i = 0; i < 6; i++)
                list.Image(panel, SKRect.Create(30 + i * 92, 200, 30 + i * 10, 30 + i * 20), new SKColor(0xff6c3b2a));
        }

        static void Fill(SKCanvas canvas, SKRect box, float corner)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawRoundRect(box, corner, corner, paint);
        }
    }

    /// <summary>Very many elements, of which one changes in each frame.</summary>
    sealed class Crowd : Component, IStepped
    {
        const int Columns = 100, Rows = 50;

        readonly Label[] labels = new Label[Columns * Rows];

        protected override void OnCreated()
        {
            for (var i = 0; i < labels.Length; i++)
            {
                var thing = Object.Place("Element");
                thing.Rect.Pin = new(0, 0, 0, 0, i % Columns * 12 - 600, i / Columns * 14 - 350);
                labels[i] = thing.Add(new Label(Type.Small) { Breaks = false, Text = "0" });
            }
        }

        public void Step() => labels[World.Frame * 7919 % labels.Length].Text = (World.Frame % 10).ToString();
    }
}
