namespace Ostrevalde.Game.Devtools;

/// <summary>Shows on its object what a method says in each frame. Whatever stays
/// the same is neither laid out nor drawn again.</summary>
/// <param name="draw">Runs in each frame in which the object is on.</param>
public sealed class ImmediateGui(Action<IGui> draw) : Component, IStepped, IGui
{
    const int FieldShare = 24;

    readonly GuiColumn root = new();
    GuiParts group;
    string? fault;

    protected override void OnAdded() => Object.Add(root);

    public void Step()
    {
        group = root;
        root.Begin(null);
        try
        {
            draw(this);
            fault = null;
        }
        catch (Exception thrown)
        {
            // It will happen again in the next frame, but one line in the log is enough.
            if (fault != thrown.Message) Log.Fault(thrown);
            fault = thrown.Message;
            Box(fault, Tone.Bad, 0);
        }
        while (group != root) End();
        root.End();
    }

    public void Begin(GuiGroup kind, float width)
    {
        GuiParts inner = kind switch
        {
            GuiGroup.Row => group.Take<GuiRow>(),
            GuiGroup.Column => group.Take<GuiColumn>(),
            GuiGroup.Cells => group.Take<GuiCells>(),
            _ => group.Take<GuiScroll>(),
        };
        inner.Rect.OwnWidth = width > 0 ? width : null;
        inner.Begin(group);
        group = inner;
    }

    public void End()
    {
        group.End();
        group = group.Above!;
    }

    public void Box(string text, Tone tone, float width) => Sized(group.Take<GuiBox>(), text.Length, width).Show(text, tone);

    public bool Button(string text, bool enabled, Tone tone, float width) =>
        Sized(group.Take<GuiButton>(), 0, width).Show(text, enabled, tone);

    public string Field(string text, Tone tone, float width) =>
        Sized(group.Take<GuiLine>(), FieldShare, width).Edit(text, tone);
    public string Area(string text) => Sized(group.Take<GuiArea>(), FieldShare, 0).Edit(text, Tone.Plain);

    public void Bar(string text, float share, Tone tone)
    {
        var bar = Sized(group.Take<GuiBar>(), text.Length, 0);
        bar.Show(text, Tone.Plain);
        bar.Fill(share, tone);
    }

    public void Picture(Texture picture) => group.Take<GuiPicture>().Show(picture);

    public void BoxAt(SKRect area, string text)
    {
        var box = root.Take<GuiBoxAt>();
        box.MoveTo(area);
        box.Show(text, Tone.Plain);
    }

    public void Space(float size)
    {
        var rect = group.Take<GuiSpace>().Rect;
        rect.LeastWidth = group.IsRow ? size : 0;
        rect.LeastHeight = group.IsRow ? 0 : size;
        rect.Grow = size > 0 ? 0 : 1;
    }

    /// <summary>In a row, long texts get more of the room than short ones.</summary>
    T Sized<T>(T part, int share, float width) where T : Component
    {
        part.Rect.OwnWidth = width > 0 ? width : null;
        part.Rect.Grow = group.IsRow && width <= 0 ? share : 0;
        return part;
    }
}
