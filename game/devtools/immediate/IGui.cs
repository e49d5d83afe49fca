namespace Ostrevalde.Game.Devtools;

public enum GuiGroup { Row, Column, Cells, Scroll }

/// <summary>Controls for developers' tools. A tool says in each frame all that it
/// shows, and hears what was pressed or typed.</summary>
/// <remarks>The words in <see cref="GuiWords"/> read better, where there is one.
/// A width of 0 follows from text and room.</remarks>
public interface IGui
{
    void Begin(GuiGroup group, float width = 0);
    void End();

    void Box(string text, Tone tone = Tone.Plain, float width = 0);

    /// <summary>A box with a bar along its lower edge.</summary>
    void Bar(string text, float share, Tone tone = Tone.Good);

    /// <summary>As wide as its column at most.</summary>
    void Picture(Texture picture);

    /// <summary>A box at a place of the window, in its pixels, over all that is arranged.</summary>
    void BoxAt(SKRect area, string text);

    /// <summary>Whether it was pressed since the last frame.</summary>
    bool Button(string text, bool enabled = true, Tone tone = Tone.Plain, float width = 0);

    /// <summary>Gives the text back as it was edited.</summary>
    string Field(string text, Tone tone = Tone.Plain, float width = 0);

    /// <summary>A field of several lines.</summary>
    string Area(string text);

    /// <param name="size">0 takes the room that is left.</param>
    void Space(float size = 0);
}

public static class GuiWords
{
    extension(IGui gui)
    {
        /// <summary>Side by side, as long as this is not disposed of.</summary>
        public GuiScope Row() => new(gui, GuiGroup.Row);
        public GuiScope Column(float width = 0) => new(gui, GuiGroup.Column, width);

        /// <summary>Equally wide, as many side by side as fit.</summary>
        public GuiScope Cells() => new(gui, GuiGroup.Cells);

        /// <summary>A column that takes the height that is left, and scrolls.</summary>
        public GuiScope Scroll(float width = 0) => new(gui, GuiGroup.Scroll, width);

        /// <summary>One of several buttons: the chosen one stands out and can't be pressed.</summary>
        public bool Choice(string text, bool isChosen) =>
            gui.Button(text, enabled: !isChosen, tone: isChosen ? Tone.Bright : Tone.Plain);

        /// <summary>A button that turns a value around, and says which one it has.</summary>
        public bool Toggle(ref bool value, string whileOn, string whileOff)
        {
            if (gui.Button(value ? whileOn : whileOff)) value = !value;
            return value;
        }

        /// <summary>A button that asks first. Returns whether the answer is yes.</summary>
        public bool Confirmed(ref bool isAsking, string label, string question)
        {
            if (!isAsking)
            {
                isAsking = gui.Button(label);
                return false;
            }
            gui.Box(question, Tone.Bad);
            using var row = gui.Row();
            var isRefused = gui.Button("Cancel");
            var isConfirmed = gui.Button("Confirm");
            isAsking = !isRefused && !isConfirmed;
            return isConfirmed;
        }

        /// <summary>A text to select and copy; typing changes nothing.</summary>
        public void Copyable(string text) => gui.Field(text);

        /// <summary>A field for a number; anything else that is typed counts as 0.</summary>
        public T Number<T>(T value, float width = 0) where T : struct, System.Numerics.INumber<T>
        {
            var typed = gui.Field(value.ToString(null, null), width: width);
            return T.TryParse(typed, null, out var number) && T.IsFinite(number) ? number : T.Zero;
        }
    }
}

/// <summary>Ends a group at the end of its block.</summary>
public readonly struct GuiScope : IDisposable
{
    readonly IGui gui;

    internal GuiScope(IGui gui, GuiGroup group, float width = 0)
    {
        this.gui = gui;
        gui.Begin(group, width);
    }

    public void Dispose() => gui.End();
}
