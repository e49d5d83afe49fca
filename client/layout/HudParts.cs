using System.Runtime.CompilerServices;

namespace Ostrevalde.Client;

/// <summary>The pieces of which only the main screen is made.</summary>
public sealed partial class Layout
{
    public Component Hud(ReadOnlySpan<Component> parts) => Group("Hud", new HudPlaces(), parts);

    /// <summary>A dark plate over the world.</summary>
    public Component Float(ReadOnlySpan<Component> parts, Edges padding, float gap = Grid.Unit) =>
        Face("Float", Kit.Float, Ground.Night, new Row(gap, padding), parts);

    /// <summary>A dark plate that can be pressed.</summary>
    public Component FloatButton(ReadOnlySpan<Component> parts, Edges padding, Action pressed, float gap = Grid.Unit,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var plate = Float(parts, padding, gap).Named(NameOf(name));
        Pressing(plate, pressed);
        return plate;
    }

    /// <summary>Begins behind the portrait's middle.</summary>
    public Component PlayerPlate(ReadOnlySpan<Component> parts, Action pressed)
    {
        var plate = Face("PlayerPlate", null, Ground.Night, new Row(12, new(0, 0, 12, 0)), parts).AtLeast(248, 88);
        plate.Object.Add(new Panel(Kit.Float, new(40, 4, 0, 4)));
        Pressing(plate, pressed);
        return plate;
    }

    public Component AlarmSign(string icon) =>
        Face("AlarmSign", Kit.Red, Ground.Stone, new Layers(), [Icon(icon, 28)]).AtLeast(40, 40);

    /// <summary>A row that can be narrower than its parts.</summary>
    public Folding Fold(ReadOnlySpan<Component> parts) =>
        Group("Fold", new FarCorner(new(0, 12, 0, 0)), [Row(parts)])
        .AtLeast(0, 72).Object.Add(new Folding(isColumn: false));

    /// <summary>A column that can be lower than its parts.</summary>
    public Folding FoldUp(ReadOnlySpan<Component> parts) =>
        Group("Fold", new FarCorner(), [Column(parts, 0)]).Object.Add(new Folding(isColumn: true));

    public Tile ArrowTile(Picture arrow, Action pressed)
    {
        var face = Face("ArrowTile", null, Ground.Night, new Layers(), [arrow]).AtLeast(32, 72);
        return face.Object.Add(new Tile(Pressing(face, pressed), Kit.Float, arrow, Badge(face)));
    }

    public Component Operations(Component list, Picture arrow, Action toggle)
    {
        Pressing(arrow.AtLeast(40, 24).Named("OperationListScroll"), toggle).Toggling();
        return Face("Operations", Kit.Float, Ground.Night, new Column(0, new(0, 4, 0, 0)), [list, arrow]);
    }

    public Component OperationRow(ReadOnlySpan<Component> parts, Action pressed)
    {
        var row = Face("OperationRow", null, Ground.Night, new Row(10, new(10, 0, 4, 0)), parts).AtLeast(0, 40);
        row.Object.Add(new Underline());
        Pressing(row, pressed);
        return row;
    }

    /// <summary>A thin bar without a text.</summary>
    public ProgressBar Bar()
    {
        var label = Text(Type.Small, "", Tone.Plain, Align.Left);
        return Face("Bar", null, Ground.Stone, new Layers(), [label]).AtLeast(64, 8).Object.Add(new ProgressBar(label));
    }

    public ActionButton SmallButton(ButtonStyleType style, string icon, Action pressed,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var label = Small();
        var face = Face(NameOf(name), null, Ground.Stone, new Layers(), [Icon(icon, 20), label]).AtLeast(40, 38);
        return face.Object.Add(new ActionButton(Pressing(face, pressed), label, style));
    }

    /// <param name="signs">One above the other, at its right edge.</param>
    public Component ChatStrip(Component lines, ReadOnlySpan<Component> signs, Action pressed)
    {
        var strip = FloatButton([lines, Column(signs, 0).AtLeast(40, 0).Fill()], new(0, 5, 0, 5), pressed, gap: 0);
        strip.Rect.OwnHeight = 120;
        return strip;
    }

    /// <summary>A dark strip along an edge of the screen.</summary>
    public Component Shelf(ReadOnlySpan<Component> parts) =>
        Face("Shelf", Kit.Float, Ground.Night, new Column(0, Grid.Unit), parts);

    /// <summary>As many rows as there is room for, the last ones.</summary>
    public Component Newest(Component rows) =>
        Group("Newest", new Row(0, new(12, 0, 0, 0)), [Group("Lines", new LastRows(rows), [rows]).Fill().Grow()]).Fill().Grow();
}

/// <summary>Parts a row from the next one.</summary>
sealed class Underline : Component
{
    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Fill(new(box.Left + 8, box.Bottom - 1, box.Right - 8, box.Bottom), Palette.Night500);
}
