using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Tests.Devtools;

/// <summary>Reads and uses a developers' tool without a window: lists its texts,
/// presses buttons by their label and types into fields.</summary>
public sealed class GuiRecorder(Action<IGui> draw) : IGui
{
    readonly List<Part> parts = [];
    int depth;
    (string Label, string After)? press;
    (string Text, string After)? typing;

    public enum Kind { Text, Button, Field }

    public sealed record Part(Kind Kind, string Text, bool IsEnabled = true);

    /// <summary>What the tool shows now.</summary>
    public IReadOnlyList<Part> Parts
    {
        get
        {
            parts.Clear();
            draw(this);
            Assert.Equal(0, depth);
            return parts;
        }
    }

    public string[] Texts => [.. Parts.Select(part => part.Text)];
    public bool Shows(string text) => Texts.Contains(text);
    public bool CanPress(string label) =>
        Parts.Any(part => part is { Kind: Kind.Button, IsEnabled: true } && part.Text == label);

    /// <param name="after">Where several have the same label: the first one after a text that begins so.</param>
    public void Press(string label, string after = "")
    {
        press = (label, after);
        var seen = Texts;
        Assert.True(press is null,
            $"No button \"{label}\" can be pressed after \"{after}\". There are:\n{string.Join('\n', seen)}");
    }

    /// <summary>Fills the first field after a text that begins so.</summary>
    public void Type(string after, string text)
    {
        typing = (text, after);
        var seen = Texts;
        Assert.True(typing is null, $"No field after \"{after}\". There are:\n{string.Join('\n', seen)}");
    }

    void IGui.Begin(GuiGroup group, float width) => depth++;
    void IGui.End() => depth--;
    void IGui.Box(string text, Tone tone, float width) => Add(new(Kind.Text, text));
    void IGui.Bar(string text, float share, Tone tone) => Add(new(Kind.Text, text));
    void IGui.Picture(Texture picture) => Add(new(Kind.Text, $"picture {picture.Width} x {picture.Height}"));
    void IGui.BoxAt(SKRect area, string text) =>
        Add(new(Kind.Text, $"{text} at {area.Left} {area.Top} {area.Width} {area.Height}"));
    void IGui.Space(float size) { }

    bool IGui.Button(string text, bool enabled, Tone tone, float width)
    {
        var isMeant = enabled && press is { } wanted && wanted.Label == text && HasPassed(wanted.After);
        if (isMeant) press = null;
        Add(new(Kind.Button, text, enabled));
        return isMeant;
    }

    string IGui.Field(string text, Tone tone, float width) => Edit(text);
    string IGui.Area(string text) => Edit(text);

    string Edit(string text)
    {
        if (typing is { } wanted && HasPassed(wanted.After)) (text, typing) = (wanted.Text, null);
        Add(new(Kind.Field, text));
        return text;
    }

    void Add(Part part) => parts.Add(part);

    bool HasPassed(string text) => parts.Exists(part => part.Text.StartsWith(text, StringComparison.Ordinal)) || text == "";
}
