namespace Ostrevalde.Game.Ui;

public sealed partial class Layout
{
    /// <summary>A part that a method fills anew in each frame, for developers' tools.</summary>
    public Devtools.ImmediateGui Tool(Action<Devtools.IGui> draw) => New("Tool").Add(new Devtools.ImmediateGui(draw));
}
