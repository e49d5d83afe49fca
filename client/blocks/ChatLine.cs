namespace Ostrevalde.Client;

/// <summary>What somebody has said, and when. What is written in it is shown as it stands.</summary>
public sealed class ChatLine : View
{
    Action? pressed, delete;
    Func<string> tellTime = () => "";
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

    /// <param name="when">Is asked again each second, as what has been said grows older.</param>
    public void Show(
        Sprite? face, string name, string? guildTag, Func<string> when, string words, bool isOwn = false)
    {
        portrait.Show(face);
        nameLabel.RefreshExplicit(Markup.Literal(GameFormatHelper.FormatPlayerName(name, guildTag)));
        text.RefreshExplicit(Markup.Literal(words));
        card.IsMarked = isOwn;
        SetActions(null, null);
        tellTime = when;
        this.EachSecond(ShowTime);
    }

    void ShowTime() => time.RefreshExplicit(tellTime());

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
