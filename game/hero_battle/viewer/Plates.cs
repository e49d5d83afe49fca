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

/// <summary>Four notches, so that a quarter is a quarter at a glance.</summary>
sealed class HealthBar(bool isOwn) : Engine.Content
{
    float share = 1;

    public float Share { get => share; set => ChangeLook(ref share, Math.Clamp(value, 0, 1)); }

    public override Extent MeasureWidth() => Extent.Fixed(80);
    public override Extent MeasureHeight(float forWidth) => Extent.Fixed(14);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        var colour = isOwn ? Palette.LeafBright : Palette.Rgb(0xE8604F);
        list.Paint("health", box, (canvas, room) => canvas.Cut(room, room.Height * 0.28f, Palette.Night900));
        var inner = box.Inset(2);
        var filled = inner with { Right = inner.Left + inner.Width * share };
        list.Fill(inner, Palette.Night600);
        list.Fill(filled, colour);
        list.Fill(filled with { Bottom = filled.Top + 3 }, colour.Shade(0.3f));
        for (var i = 1; i < 4; i++)
            list.Fill(SKRect.Create(inner.Left + inner.Width * i / 4 - 1, inner.Top, 1.5f, inner.Height), Palette.Night900);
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
