namespace Ostrevalde.Game.Devtools;

/// <summary>What the drawing itself can do.</summary>
sealed class DrawingScenes : ISceneFile
{
    public void Add()
    {
        Scenes.AddSheet("drawing", () => Scenes.Show(Sheet()));
        Scenes.AddSheet("drawing, 5000 elements", () => ShowCrowd());
        Scenes.AddSheet("drawing, 5000 elements, one changes", () => ShowCrowd().Add(new Changing()));
        Scenes.AddSheet("drawing, 5000 elements, all scroll", () => ShowCrowd().Add(new Scrolling()));
    }

    static SceneObject Sheet()
    {
        var sheet = new SceneObject("Sheet");
        sheet.Rect.LeastWidth = 600;
        sheet.Rect.LeastHeight = 360;
        sheet.Add(new Samples());
        return sheet;
    }

    sealed class Samples : Component
    {
        static readonly Sprite disc = new("disc", (canvas, box) => Fill(canvas, box, box.Width / 2, new(0xffd08a2c)));
        static readonly Piece panel = new("panel", 64, 64, 20, 20, 20, 20,
            (canvas, box) => Fill(canvas, box, 16, SKColors.White));

        public override void Draw(DrawList list, SKRect box, Ground ground)
        {
            list.Image(panel, box, new SKColor(0xffe8d9b8));
            list.Fill(SKRect.Create(24, 24, 552, 40), new SKColor(0xff6c3b2a), new SKColor(0xff2f5d50));
            for (var i = 0; i < 6; i++)
                list.Image(disc, SKRect.Create(30 + i * 92, 90, 76, 76), SKColors.White, turn: (i + 1) / 6f, grey: i / 5f);
            for (var i = 0; i < 6; i++)
                list.Image(panel, SKRect.Create(30 + i * 92, 200, 30 + i * 10, 30 + i * 20), new SKColor(0xff6c3b2a));
        }

        static void Fill(SKCanvas canvas, SKRect box, float corner, SKColor colour)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawRoundRect(box, corner, corner, paint);
        }
    }

    /// <summary>Very many elements, to measure them.</summary>
    static SceneObject ShowCrowd()
    {
        const int columns = 100, rows = 50, spare = 200;
        var view = new SceneObject("View");
        view.Rect.OwnWidth = columns * 12;
        view.Rect.OwnHeight = rows * 14;
        view.Add(new ScrollView());
        var crowd = view.Place("Crowd");
        crowd.Rect.OwnHeight = rows * 14 + spare;
        for (var i = 0; i < columns * rows; i++)
        {
            var element = crowd.Place("Element");
            element.Rect.Pin = new(0, 0, 0, 0, i % columns * 12, i / columns * 14);
            element.Add(new Label(Type.Small) { Breaks = false, Text = "0" });
        }
        Scenes.Show(view);
        return view;
    }

    sealed class Changing : Component, IStepped
    {
        public void Step()
        {
            var elements = Object.Find("Crowd")!.Children;
            elements[(int)(World.Frame * 7919 % elements.Length)].Get<Label>()!.Text = (World.Frame % 10).ToString();
        }
    }

    sealed class Scrolling : Component, IStepped
    {
        public void Step() => Object.Get<ScrollView>()!.ScrollTo(World.Frame % 200);
    }
}
