namespace Ostrevalde.Game.Ui;

/// <summary>One tab of the row. The chosen one runs into the paper below it and cannot be pressed.</summary>
public sealed class Tab(Button button, Badge badge) : Component
{
    bool isOpen;

    public Badge Badge => badge;

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            if (!ChangeLook(ref isOpen, value)) return;
            button.IsInteractable = !value;
            Object.Ground = value ? Ground.Paper : Ground.Night;
        }
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        list.Image(IsOpen ? Kit.TabOpen : Kit.Tab, box);
        if (IsOpen) list.Fill(new(box.Left + 2, box.Bottom - 1, box.Right - 2, box.Bottom + 5), Palette.Paper200);
    }
}

/// <summary>A row of choices over one page.</summary>
public sealed class Tabs<T>(Dictionary<T, Tab> tabs) : Component where T : notnull
{
    public Tab this[T choice] => tabs[choice];

    public void Choose(T choice)
    {
        foreach (var (value, tab) in tabs) tab.IsOpen = value.Equals(choice);
    }
}

public sealed partial class Layout
{
    /// <summary>A tab for every value of the enumeration, named after it; its text id is the prefix and the lower-case name.</summary>
    public Tabs<T> Tabs<T>(string textPrefix, Action<T> choose, ReadOnlySpan<Component> page) where T : struct, Enum =>
        Tabs(Enum.GetValues<T>(), value => textPrefix + value.ToString().ToLowerInvariant(), choose, page);

    public Tabs<T> Tabs<T>(IEnumerable<T> choices, Func<T, string> textIdOf, Action<T> choose, ReadOnlySpan<Component> page) where T : notnull
    {
        var tabs = choices.ToDictionary(value => value, value => Tab(value.ToString()!, textIdOf(value), () => choose(value)));
        var margin = Group("TabRow", new Row(0, new(8, 0, 8, 0)), [Row([.. tabs.Values])]);
        // The page is the first child: the open tab is drawn over its edge.
        return Group("Tabs", new Column(0, upwards: true), [Paper(page).Grow(), margin]).Grow().Object.Add(new Tabs<T>(tabs));
    }

    Tab Tab(string name, string textId, Action pressed)
    {
        var label = Text(Type.Strong, textId, Tone.Plain, Align.Centre);
        var face = Face(name, null, Ground.Night, new Row(0, new(24, 8, 24, 4)), [label.Grow()]).AtLeast(96, 48).Fill();
        return face.Object.Add(new Tab(Pressing(face, pressed), Badge(face)));
    }
}
