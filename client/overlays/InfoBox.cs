namespace Ostrevalde.Client;

/// <summary>A word of explanation beside what was pressed. The next press anywhere takes it away.</summary>
public abstract class InfoBox : View
{
    const float showTime = 0.2f, hideTime = 0.1f;

    CanvasGroup canvasGroup;

    public bool IsShowing => IsActive;

    protected override void OnAdded()
    {
        canvasGroup = Object.Add(new CanvasGroup { Opacity = 0 });
        IsActive = false;
    }

    public void Show()
    {
        Hide();
        IsActive = true;
        Run(ShowUntilPressed());
    }

    public void Hide()
    {
        StopTasks();
        canvasGroup.Opacity = 0;
        IsActive = false;
    }

    protected override void OnDisabled() => Hide();

    IEnumerator<Wait> ShowUntilPressed()
    {
        yield return Wait.For(this.Animate(showTime, share => canvasGroup.Opacity = share, Ease.Linear));
        yield return Wait.Seconds(WindowController.TimeToSee - showTime);
        // The press that opened the box must end first.
        while (World.Input.IsPressed) yield return Wait.Frame;
        while (!World.Input.HasPressBegun) yield return Wait.Frame;
        yield return Wait.For(this.Animate(hideTime, share => canvasGroup.Opacity = 1 - share, Ease.Linear));
        Hide();
    }
}

public sealed class TextInfoBox : InfoBox
{
    LocalizedLabel label;

    protected override Component Build(Layout ui) => ui.Night([label = ui.Body()]);

    public void SetText(string id) => label.Refresh(id);
    public void SetTextExplicit(string text) => label.RefreshExplicit(text);
}

public sealed partial class Layout
{
    public Component Tooltip(ReadOnlySpan<Component> parts) =>
        Face("Tooltip", Kit.Tooltip, Ground.Night, new Column(0, new(16, 12, 16, 20)), parts);
}
