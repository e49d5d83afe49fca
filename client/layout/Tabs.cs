namespace Ostrevalde.Client;

/// <summary>One of several choices. The chosen one cannot be pressed.</summary>
public sealed class Tab(Button button, Badge badge, Tab.Look look) : Component
{
    /// <param name="JoinsPage">The chosen one runs into the paper below it.</param>
    public sealed record Look(Piece Open, Ground OnOpen, Piece Closed, Ground OnClosed, bool JoinsPage)
    {
        public static readonly Look Tab = new(Kit.TabOpen, Ground.Paper, Kit.Tab, Ground.Night, true);
        public static readonly Look Choice = new(Kit.NightRow, Ground.Night, Kit.PaperDeep, Ground.Paper, false);
    }

    bool isOpen;

    public Badge Badge => badge;

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            ChangeLook(ref isOpen, value);
            button.IsInteractable = !value;
            Object.Ground = value ? look.OnOpen : look.OnClosed;
        }
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        list.Image(isOpen ? look.Open : look.Closed, box);
        if (isOpen && look.JoinsPage)
            list.Fill(new(box.Left + 2, box.Bottom - 1, box.Right - 2, box.Bottom + 5), Palette.Paper200);
    }
}

/// <summary>A row of choices, one of which is open.</summary>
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
    /// <summary>
    /// Tabs over one page: one for every value of the enumeration, named after it; its text id is the prefix and the
    /// lower-case name.
    /// </summary>
    public Tabs<T> Tabs<T>(string textPrefix, Action<T> choose, ReadOnlySpan<Component> page) where T : struct, Enum =>
        Tabs(Enum.GetValues<T>(), TextOf<T>(textPrefix), choose, page);

    public Tabs<T> Tabs<T>(IEnumerable<T> choices, Func<T, string> textIdOf, Action<T> choose,
        ReadOnlySpan<Component> page, Func<T, Sprite?>? pictureOf = null) where T : notnull
    {
        var tabs = Tabs(choices, textIdOf, choose, Client.Tab.Look.Tab, pictureOf);
        var margin = Group("TabRow", new Row(0, new(8, 0, 8, 0)), [Row([.. tabs.Values])]);
        // The page is the first child: the open tab is drawn over its edge.
        return Group("Tabs", new Column(0, upwards: true), [Paper(page).Grow(), margin])
            .Grow().Object.Add(new Tabs<T>(tabs));
    }

    /// <summary>A smaller choice inside a page.</summary>
    public Tabs<T> Choices<T>(string textPrefix, Action<T> choose) where T : struct, Enum
    {
        var tabs = Tabs(Enum.GetValues<T>(), TextOf<T>(textPrefix), choose, Client.Tab.Look.Choice);
        return Row([.. tabs.Values]).Object.Add(new Tabs<T>(tabs));
    }

    static Func<T, string> TextOf<T>(string prefix) where T : struct, Enum =>
        value => prefix + value.ToString().ToLowerInvariant();

    Dictionary<T, Tab> Tabs<T>(IEnumerable<T> choices, Func<T, string> textIdOf, Action<T> choose, Tab.Look look,
        Func<T, Sprite?>? pictureOf = null) where T : notnull =>
        choices.ToDictionary(value => value, value =>
            Tab(value.ToString()!, textIdOf(value), () => choose(value), look, pictureOf?.Invoke(value)));

    Tab Tab(string name, string textId, Action pressed, Tab.Look look, Sprite? picture)
    {
        var label = Text(Type.Strong, textId, Tone.Plain, Align.Centre).Grow();
        var edges = new Edges(24, 8, 24, look.JoinsPage ? 4 : 8);
        var face = Face(name, null, look.OnClosed, new Row(Grid.Unit, edges), picture is null ? [label] : [Icon(picture), label])
            .AtLeast(96, look.JoinsPage ? 48 : 40).Fill();
        return face.Object.Add(new Tab(Pressing(face, pressed), Badge(face), look));
    }
}
