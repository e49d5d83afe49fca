namespace Ostrevalde.Game.Quests;

/// <summary>A small picture and how much of it there is.</summary>
public sealed class RewardAmount : View
{
    Picture icon;
    LocalizedLabel amount;

    protected override Component Build(Layout ui) => ui.Row([icon = ui.Icon(size: 20), amount = ui.SmallValue()], gap: 4);

    /// <param name="isGone">The player has had it.</param>
    public void Show(Sprite? sprite, long quantity, bool isGone = false)
    {
        icon.Sprite = sprite;
        icon.IsGrey = isGone;
        amount.RefreshExplicit(GameFormatHelper.FormatLargeQuantity(quantity, 1));
        amount.Tone = isGone ? Tone.Quiet : Tone.Plain;
    }
}
