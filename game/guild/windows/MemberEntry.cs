namespace Ostrevalde.Game.Guild;

/// <summary>A member or somebody who would like to be one, and what the list is open for.</summary>
public sealed class MemberEntry : View
{
    /// <summary>So long somebody counts as here.</summary>
    const int OnlineSeconds = 300;

    Action? choose, refuse;
    LocalizedLabel heading, status, might, kills;
    Picture rankIcon;
    Person person;
    Component killsGroup;
    Card card;
    ActionButton refuseButton, button;

    protected override Component Build(Layout ui) => ui.Column(
    [
        heading = ui.SmallStrong("text_rank_heading", Tone.Quiet),
        card = ui.Card(
        [
            rankIcon = ui.Icon(size: 32),
            person = ui.Person().Grow(),
            status = ui.Small(),
            ui.Icon("might"), might = ui.Number(digits: 8),
            killsGroup = ui.Row([ui.Icon("attack"), kills = ui.Number(digits: 6)]),
            refuseButton = ui.Button(Red, "button_reject", () => refuse?.Invoke(), name: "Refuse"),
            button = ui.Button(Blue, "text_button_info", () => choose?.Invoke(), name: "Choose"),
        ], gap: 12),
    ], gap: 4);

    /// <param name="isFirst">The first of his rank.</param>
    public void Show(GuildInfo.Member member, bool isFirst, bool isGuest, string buttonId, Action pressed)
    {
        var isOwn = member.id == UserManager.Instance.UserId;
        heading.IsActive = isFirst;
        heading.RefreshParams($"{member.rank}");
        rankIcon.Sprite = ResourceHandler.Instance.GetGuildRankFlag(member.rank);
        person.Show(member.avatar, member.name);
        ShowFigures(member.might, member.kills);
        if (isGuest) status.RefreshExplicit("");
        else ShowPresence(DateTimeUtils.GetSecondsBetweenDates(member.lastActive, GameTime.UtcNow));
        ShowButtons(isGuest || isOwn ? null : pressed, buttonId, null);
        card.IsMarked = isOwn;
    }

    public void Show(GuildApplication application, Action accept, Action reject)
    {
        heading.IsActive = false;
        rankIcon.Sprite = ResourceHandler.Instance.GetSprite("add");
        person.Show(application.avatar, application.name);
        ShowFigures(application.might, null);
        status.Refresh("text_applied",
            FormatHelper.FormatDate(application.date));
        ShowButtons(accept, "button_accept", reject);
    }

    void ShowFigures(long mightOf, long? killsOf)
    {
        might.RefreshExplicit($"{mightOf:N0}");
        killsGroup.IsActive = killsOf is not null;
        kills.RefreshExplicit($"{killsOf:N0}");
    }

    void ShowPresence(int seconds)
    {
        var isHere = seconds <= OnlineSeconds;
        if (isHere) status.Refresh("text_online");
        else status.Refresh("text_online_ago", FormatHelper.FormatTimeSecondless(seconds));
        status.Tone = isHere ? Tone.Good : Tone.Quiet;
    }

    void ShowButtons(Action? press, string textId, Action? reject)
    {
        choose = press;
        refuse = reject;
        button.Label.Refresh(textId);
        button.IsInteractable = press is not null;
        refuseButton.IsActive = reject is not null;
    }
}
