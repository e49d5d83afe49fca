namespace Ostrevalde.Client;

/// <summary>Says that there is more at the side, until the player has looked once.</summary>
public sealed class ScrollPromptHider(ScrollView view, Component prompt) : Component
{
    const float hideThreshold = 8;

    bool isKnown;

    public ScrollView View => view;

    protected override void OnAdded()
    {
        prompt.IsActive = false;
        view.Moved += Refresh;
        view.Resized += Refresh;
    }

    void Refresh()
    {
        isKnown |= view.Offset > hideThreshold;
        prompt.IsActive = !isKnown && view.Overflow > hideThreshold;
    }
}

public sealed partial class Layout
{
    /// <summary>What does not fit beside each other is pushed sideways.</summary>
    public ScrollPromptHider ScrollAcross(Component content)
    {
        var view = Group("ScrollAcross", new ScrollView(ScrollWays.Across), [content]);
        // Without a face of its own it lets presses through.
        var prompt = Layers([New("Plate").Add(new Picture(40) { Piece = Kit.Float }), Icon(Signs.Arrow)])
            .Pinned(Pin.At(1, 0.5f, Grid.Unit));
        return Group("Sideways", new Layers(), [view, prompt]).Object.Add(new ScrollPromptHider(view, prompt));
    }
}
