namespace Ostrevalde.Game.Ui;

/// <summary>What strengthens the player now, and for how long.</summary>
public sealed class BuffDisplayList : View
{
    Rows<BuffDisplay> buffs;

    protected override Component Build(Layout ui) => buffs = ui.RowOf<BuffDisplay>("buff_display").Named("TownBuffs");

    public void Show(IEnumerable<(string Id, Sprite? Icon, string TimeLeft)> active) => buffs.Show(active, buff => buff.Id, (row, buff) => row.Show(buff.Icon, buff.TimeLeft));
}

public sealed class BuffDisplay : View
{
    Picture icon;
    LocalizedLabel time;

    protected override Component Build(Layout ui) => ui.Float([icon = ui.Icon(tone: Tone.Good), time = ui.Small(tone: Tone.Plain)], new(8, 8, 8, 8));

    public void Show(Sprite? sprite, string timeLeft)
    {
        icon.Sprite = sprite;
        time.RefreshExplicit(timeLeft);
    }
}
