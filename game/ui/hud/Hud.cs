using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Ui;

/// <summary>What stands over the maps and belongs to no window.</summary>
public sealed class Hud : View
{
    protected override Component Build(Layout ui) => ui.Hud(
    [
        ui.Column([ui.Make(new PlayerStatsDisplay()), ui.Make(new BuffDisplayList()).Named("TownBuffs")]).Hideable(HideableElement.Type.Player).At(8, 8, 248),
        ui.Make(new ResourceBar()).Hideable(HideableElement.Type.Resources).At(-8, 8),
        ui.Make(new OperationList()).At(8, 152, 272),
        ui.Make(new ExtraOperationList()).Named("ArmyStatus").At(8, 424),
        ui.Make(new MiniatureChat()).Hideable(HideableElement.Type.Chat).At(8, -8, 432, narrow: new(8, -88, 272)),
        ui.Column(
        [
            ui.Make(new Offers()).Hideable(HideableElement.Type.Rewards), ui.Make(new DailyClaims()).Hideable(HideableElement.Type.CriticalRewards),
        ]).At(-8, 56, 64),
        ui.Make(new HubRoot()).Hideable(HideableElement.Type.Hub).At(-8, -8),
    ]);
}

static class HudWords
{
    extension<T>(T part) where T : Component
    {
        public T At(float x, float y, float width = 0, HudPlace? narrow = null)
        {
            part.Object.Add(new HudPlace(x, y, width, narrow));
            return part;
        }

        /// <summary>Vanishes while a window asks for it.</summary>
        public T Hideable(params HideableElement.Type[] types)
        {
            part.Object.Add(new HideableElement(types));
            return part;
        }
    }

    extension(Tile tile)
    {
        /// <summary>Shows on its badge how much of this waits for the player.</summary>
        public Tile Alerting(AlertIndicator.AlertType type, string badgeName = "Badge")
        {
            tile.Object.Add(new AlertIndicator(type, tile.Badge.Named(badgeName)));
            return tile;
        }
    }
}

/// <summary>The pieces of which only the main screen is made.</summary>
public sealed partial class Layout
{
    public Component Hud(ReadOnlySpan<Component> parts) => Group("Hud", new HudPlaces(), parts);

    /// <summary>A dark plate over the world.</summary>
    public Component Float(ReadOnlySpan<Component> parts, Edges padding, float gap = Grid.Unit) => Face("Float", Kit.Float, Ground.Night, new Row(gap, padding), parts);

    /// <summary>A dark plate that can be pressed.</summary>
    internal Component FloatButton(ReadOnlySpan<Component> parts, Edges padding, Action pressed, float gap = Grid.Unit,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var plate = Float(parts, padding, gap).Named(NameOf(name));
        Pressing(plate, pressed);
        return plate;
    }

    /// <summary>Begins behind the portrait's middle.</summary>
    internal Component PlayerPlate(ReadOnlySpan<Component> parts, Action pressed)
    {
        var plate = Face("PlayerPlate", null, Ground.Night, new Row(12, new(0, 0, 12, 0)), parts).AtLeast(248, 88);
        plate.Object.Add(new Panel(Kit.Float, new(40, 4, 0, 4)));
        Pressing(plate, pressed);
        return plate;
    }

    internal Component AlarmSign(string icon) => Face("AlarmSign", Kit.Red, Ground.Stone, new Layers(), [Icon(icon, 28)]).AtLeast(40, 40);

    /// <summary>A row that can be narrower than its parts.</summary>
    internal Folding Fold(ReadOnlySpan<Component> parts) => Group("Fold", new FarCorner(new(0, 12, 0, 0)), [Row(parts)]).AtLeast(0, 72).Object.Add(new Folding(isColumn: false));

    /// <summary>A column that can be lower than its parts.</summary>
    internal Folding FoldUp(ReadOnlySpan<Component> parts) => Group("Fold", new FarCorner(), [Column(parts, 0)]).Object.Add(new Folding(isColumn: true));

    internal Tile ArrowTile(Picture arrow, Action pressed)
    {
        var face = Face("ArrowTile", null, Ground.Night, new Layers(), [arrow]).AtLeast(32, 72);
        return face.Object.Add(new Tile(Pressing(face, pressed), Kit.Float, arrow, Badge(face)));
    }

    internal Component Operations(Component list, Picture arrow, Action toggle)
    {
        Pressing(arrow.AtLeast(40, 24).Named("OperationListScroll"), toggle);
        return Face("Operations", Kit.Float, Ground.Night, new Column(0, new(0, 4, 0, 0)), [list, arrow]);
    }

    internal Component OperationRow(ReadOnlySpan<Component> parts, Action pressed)
    {
        var row = Face("OperationRow", null, Ground.Night, new Row(10, new(10, 0, 4, 0)), parts).AtLeast(0, 40);
        row.Object.Add(new Underline());
        Pressing(row, pressed);
        return row;
    }

    /// <summary>A thin bar without a text.</summary>
    internal ProgressBar Bar()
    {
        var label = Text(Type.Small, "", Tone.Plain, Align.Left);
        return Face("Bar", null, Ground.Stone, new Layers(), [label]).AtLeast(96, 8).Object.Add(new ProgressBar(label));
    }

    internal ActionButton SmallButton(ButtonStyleType style, string icon, Action pressed, [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var label = Small();
        var face = Face(NameOf(name), null, Ground.Stone, new Layers(), [Icon(icon, 20), label]).AtLeast(40, 38);
        return face.Object.Add(new ActionButton(Pressing(face, pressed), label, style));
    }

    internal Component ChatStrip(Component lines, Picture arrow, Action pressed, Action toggle)
    {
        Pressing(arrow.AtLeast(40, 40).Named("ToggleChat"), toggle);
        var strip = FloatButton([lines, arrow.Fill()], new(0, 10, 0, 10), pressed, gap: 0);
        strip.Rect.OwnHeight = 120;
        return strip;
    }

    /// <summary>As many lines as there is room for, the last ones.</summary>
    internal Component Newest(ReadOnlySpan<Component> lines) =>
        Group("Newest", new Row(0, new(12, 0, 0, 0)), [Group("Lines", new FarCorner(), lines).Fill().Grow()]).Fill().Grow();
}

/// <summary>Parts a row from the next one.</summary>
sealed class Underline : Component
{
    public override void Draw(DrawList list, SKRect box, Ground ground) => list.Fill(new(box.Left + 8, box.Bottom - 1, box.Right - 8, box.Bottom), Palette.Night500);
}
