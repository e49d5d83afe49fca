namespace Ostrevalde.Client;

/// <summary>What somebody has said, and when.</summary>
public sealed class ChatLine : View
{
    Card card;
    Portrait portrait;
    LocalizedLabel nameLabel, time, text;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        portrait = ui.Portrait(48),
        ui.Column([ui.Row([nameLabel = ui.SmallStrong(tone: Tone.Bright).Grow(), time = ui.Small()]), text = ui.Body()], gap: 4).Grow(),
    ], gap: 12);

    /// <param name="avatar">The id of a hero.</param>
    public void Show(string avatar, string name, string? guildTag, string when, string words, bool isOwn = false)
    {
        portrait.Show(ResourceHandler.Instance.GetHeroIcon(avatar));
        nameLabel.RefreshExplicit(Markup.Literal(GameFormatHelper.FormatPlayerName(name, guildTag)));
        time.RefreshExplicit(when);
        text.RefreshExplicit(Markup.Literal(words));
        card.IsMarked = isOwn;
    }
}
