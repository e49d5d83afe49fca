
namespace Ostrevalde.Game.Town;

/// <summary>What a building gives at one level. Its columns line up with those of the lines around it.</summary>
public sealed class TableRow : View
{
    BackgroundCheckerboarder ground;
    Rows<TableCell> cells;

    protected override Component Build(Layout ui) => ground = ui.TableLine([(cells = ui.RowOf<TableCell>()).Grow()]);

    /// <param name="before">The line above: what has changed since then stands out.</param>
    /// <param name="line">Counted from 0. None: the whole line stands out.</param>
    public void Show(string[] values, string[]? before, int? line)
    {
        if (line is { } number) ground.SetLine(number);
        else ground.SetColor(Palette.Paper300);
        cells.Show(values.Index(), value => $"{value.Index}",
            (cell, value) => cell.Show(value.Item, isNew: value.Item != before?[value.Index]));
    }
}

public sealed class TableCell : View
{
    public const float Width = 104;

    LocalizedLabel label;

    protected override Component Build(Layout ui)
    {
        label = ui.Value(align: Align.Centre).AtLeast(0, 24).Grow();
        label.Rect.OwnWidth = Width;
        return label;
    }

    public void Show(string value, bool isNew)
    {
        label.RefreshExplicit(value);
        label.Tone = isNew ? Tone.Plain : Tone.Quiet;
    }
}

/// <summary>What a column counts.</summary>
public sealed class TableTitle : View
{
    LocalizedLabel label;

    protected override Component Build(Layout ui)
    {
        label = ui.SmallStrong(align: Align.Centre).Grow();
        label.Rect.OwnWidth = TableCell.Width;
        return label;
    }

    public void Show(string textId) => label.Refresh(textId);
}

/// <summary>What a building can do from a level on.</summary>
public sealed class LevelBonus : View
{
    Picture sign;
    LocalizedLabel text, levelLabel;

    protected override Component Build(Layout ui) =>
        ui.Card([sign = ui.Icon("check"), text = ui.Body().Grow(), levelLabel = ui.SmallValue(Tone.Quiet)], gap: 12);

    public void Show(int level, string bonus, bool isReached)
    {
        sign.Sprite = ResourceHandler.Instance.GetSprite(isReached ? "check" : "lock");
        sign.Tone = isReached ? Tone.Good : Tone.Quiet;
        text.RefreshExplicit(bonus);
        text.Tone = isReached ? Tone.Plain : Tone.Quiet;
        levelLabel.Refresh("text_need_level", $"{level}");
    }
}
