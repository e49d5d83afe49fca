using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.KingdomView;

/// <summary>How long a rally waits for the others before it sets out.</summary>
public sealed partial class KingdomMapTileGenericTabRally : KingdomMapTileGenericWindow.Tab
{
    string? rallyTime;

    public override void SetData(KingdomMapTileGenericWindow owner)
    {
        rallyTime = null;
        base.SetData(owner);
    }

    public override void Refresh()
    {
        if (Field is not { } field) return;
        Owner.SetTitle(LocalizationHandler.GetFormattedPlayerName(field.playerName ?? "", field.playerGuildTag));
        times.Show(ContentHandler.Instance.mapContent.rallyTimes, time => time.Key, (row, time) =>
            row.Show(FormatHelper.FormatTimeWordy(time.Value), time.Key == rallyTime, () => Choose(time.Key)));
        sendButton.IsInteractable = rallyTime is not null;
    }

    void Choose(string time)
    {
        rallyTime = time;
        Refresh();
    }

    void ActionSend() => Owner.ActionRallyTimeChosen(rallyTime!);
}

/// <summary>One of the times that a rally may wait.</summary>
public sealed partial class RallyTimeButton : View
{
    Action? choose;

    public void Show(string text, bool isChosen, Action chosen)
    {
        choose = chosen;
        label.RefreshExplicit(text);
        card.IsMarked = checkmark.IsActive = isChosen;
    }

    void ActionChoose() => choose?.Invoke();
}
