
namespace Ostrevalde.Game.Town;

/// <summary>One line of a table. Its columns line up with those of the lines around it.</summary>
public sealed class TableRow : View
{
    BackgroundCheckerboarder ground;
    Rows<TableCell> cells;

    protected override Component Build(Layout ui) => ground = ui.TableLine([(cells = ui.RowOf<TableCell>()).Grow()]);

    /// <param name="line">Counted from 0. None: it stands out.</param>
    public void Show(IReadOnlyList<string> values, int? line)
    {
        if (line is { } number) ground.SetLine(number);
        else ground.SetColor(Palette.Paper300);
        cells.Show(values.Index(), value => $"{value.Index}", (cell, value) => cell.Show(value.Item));
    }
}

public sealed class TableCell : View
{
    const float Width = 104;

    LocalizedLabel label;

    protected override Component Build(Layout ui)
    {
        label = ui.SmallStrong(align: Align.Centre).Grow();
        label.Rect.OwnWidth = Width;
        return label;
    }

    public void Show(string value) => label.RefreshExplicit(value);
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
