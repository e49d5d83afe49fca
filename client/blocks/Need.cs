namespace Ostrevalde.Client;

/// <summary>What an action needs and what the player has; too little also offers the way to more.</summary>
public sealed class Need : View
{
    Action? fix;
    Picture icon, met;
    LocalizedLabel needed, owned;
    ActionButton fixButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        icon = ui.Icon(size: 40),
        ui.Column([needed = ui.Strong(), owned = ui.Small()], gap: 0).Grow(),
        met = ui.Icon("check", tone: Tone.Good),
        fixButton = ui.Button(Blue, "", ActionFix, "add"),
    ]);

    public void Show(Sprite? sprite, string neededText, string ownedText, bool isMet, Action fixRequirement)
    {
        fix = fixRequirement;
        icon.Sprite = sprite;
        needed.RefreshExplicit(neededText);
        needed.Tone = isMet ? Tone.Plain : Tone.Bad;
        owned.RefreshExplicit(ownedText);
        met.IsActive = isMet;
        fixButton.IsActive = !isMet;
    }

    void ActionFix() => fix?.Invoke();
}
