namespace Ostrevalde.Client;

/// <summary>What somebody has said, and when. What is written in it is shown as it stands.</summary>
public sealed class ChatLine : View
{
    Action? pressed, delete;
    Card card;
    Portrait portrait;
    LocalizedLabel nameLabel, time, text;
    Component deleteButton;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        portrait = ui.Portrait(48),
        ui.Column([ui.Row([nameLabel = ui.SmallStrong(tone: Tone.Bright).Grow(), time = ui.Small()]), text = ui.Body()],
            gap: 4).Grow(),
        deleteButton = ui.IconButton("trash", () => delete?.Invoke(), "Delete"),
    ], gap: 12, pressed: () => pressed?.Invoke());

    public void Show(Sprite? face, string name, string? guildTag, string when, string words, bool isOwn = false)
    {
        portrait.Show(face);
        nameLabel.RefreshExplicit(Markup.Literal(GameFormatHelper.FormatPlayerName(name, guildTag)));
        time.RefreshExplicit(when);
        text.RefreshExplicit(Markup.Literal(words));
        card.IsMarked = isOwn;
        SetActions(null, null);
    }

    /// <param name="press">What a press on the line does, if anything.</param>
    /// <param name="trash">None: it has no bin.</param>
    public void SetActions(Action? press, Action? trash)
    {
        pressed = press;
        delete = trash;
        card.IsInteractable = press is not null;
        deleteButton.IsActive = trash is not null;
    }
}
