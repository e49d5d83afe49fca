namespace Ostrevalde.Client;

/// <summary>A player: face, name with the guild's tag, and one more line.</summary>
public sealed class Person : View
{
    Portrait portrait;
    LocalizedLabel nameLabel, detail;

    protected override Component Build(Layout ui) => ui.Row(
    [
        portrait = ui.Portrait(48),
        ui.Column([nameLabel = ui.Strong(), detail = ui.Small()], gap: 0).Grow(),
    ], gap: 12);

    /// <param name="avatar">The id of a hero.</param>
    public void Show(string avatar, string name, string? guildTag = null, string line = "")
    {
        portrait.Show(ResourceHandler.Instance.GetHeroIcon(avatar));
        nameLabel.RefreshExplicit(Markup.Literal(GameFormatHelper.FormatPlayerName(name, guildTag)));
        detail.RefreshExplicit(Markup.Literal(line));
    }
}

public sealed partial class Layout
{
    public Person Person() => Make(new Person());
}
