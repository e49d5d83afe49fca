namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>A white sign on a coloured stone. The number that a status causes carries the same one.</summary>
sealed class StatusChip(string sign, SKColor colour) : Engine.Content
{
    public override Extent MeasureWidth() => Extent.Fixed(28);
    public override Extent MeasureHeight(float forWidth) => Extent.Fixed(28);

    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Paint(("status", sign, colour), box, (canvas, room) =>
        {
            canvas.Cut(room, room.Width * 0.25f, Palette.Night900);
            canvas.Cut(room.Inset(room.Width * 0.07f), room.Width * 0.2f, colour.Shade(0.4f));
            canvas.Cut(room.Inset(room.Width * 0.12f), room.Width * 0.17f, colour);
            Icons.Draw(canvas, sign, room.Inset(room.Width * 0.17f), Palette.White);
        });
}

/// <summary>Notched, so that a quarter is a quarter at a glance. An enemy's is a dark spear with slanted notches.</summary>
sealed class HealthBar(bool isOwn) : Engine.Content
{
    /// <summary>How far a spear's ends are pointed.</summary>
    const float Point = 8;

    float share = 1;

    public float Share { get => share; set => ChangeLook(ref share, Math.Clamp(value, 0, 1)); }

    public override Extent MeasureWidth() => Extent.Fixed(isOwn ? 80 : 80 + 2 * Point);
    public override Extent MeasureHeight(float forWidth) => Extent.Fixed(14);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        var colour = isOwn ? Palette.LeafBright : Palette.Madder.Shade(0.1f);
        list.Paint(("health", isOwn), box, (canvas, room) =>
            canvas.Cut(room, room.Height * (isOwn ? 0.28f : 0.5f), Palette.Night900));
        var inner = isOwn ? box.Inset(2) : new(box.Left + Point, box.Top + 2, box.Right - Point, box.Bottom - 2);
        var filled = inner with { Right = inner.Left + inner.Width * share };
        list.Fill(inner, Palette.Night600);
        list.Fill(filled, colour);
        list.Fill(filled with { Bottom = filled.Top + 3 }, colour.Shade(0.3f));
        list.Paint(("notches", isOwn), inner, PaintNotches);
    }

    void PaintNotches(SKCanvas canvas, SKRect room)
    {
        var slant = isOwn ? 0 : room.Height / 2;
        var width = room.Height * 0.15f;
        for (var i = 1; i < 4; i++)
        {
            var x = room.Left + room.Width * i / 4 - width / 2;
            canvas.Fill(Shapes.Polygon(x + slant, room.Top, x + slant + width, room.Top, x - slant + width, room.Bottom,
                x - slant, room.Bottom), Palette.Night900);
        }
    }
}

/// <summary>Stands above a figure: its health, and what sits on it.</summary>
sealed class Plate : Component
{
    static readonly Layout ui = new();

    readonly HealthBar bar;
    readonly SceneObject chips = new("Chips");

    public Plate(bool isOwn) => bar = new(isOwn);

    public float Health { set => bar.Share = value; }

    protected override void OnAdded()
    {
        chips.Add(new Row(2));
        var signs = ui.Row([ui.Space(), chips.Components[0], ui.Space()], 0);
        signs.Rect.LeastHeight = 28;
        Object.Add(new Column(2));
        Object.Place(signs.Object);
        Object.Place("Health").Add(bar);
    }

    public void Show(StatusLook look, bool isOn)
    {
        if (isOn) chips.Place(look.Name).Add(new StatusChip(look.Sign, look.Colour));
        else chips.Find(look.Name)?.Destroy();
    }
}
