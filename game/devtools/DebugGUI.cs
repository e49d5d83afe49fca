namespace Ostrevalde.Game.Devtools;

/// <summary>Shows what only developers want to see, such as ids and where the
/// pointer is, and lets the maps' cameras go farther.</summary>
/// <remarks>The left Alt key switches it on while it is held, the console for longer.</remarks>
public sealed class DebugGUI : Component
{
    const int AboveAll = 1300;
    const float BoxWidth = 140, BoxHeight = 24;

    static DebugGUI? instance;
    bool buttonPressed;

    public static bool Enabled => instance.IsAlive() && (instance.buttonPressed || instance.World.Input.IsHeld(Key.Alt));

    public static void SetButtonPressed(bool pressed) => instance?.buttonPressed = pressed;

    protected override void OnCreated()
    {
        instance = this;
        var layer = World.Stage.Object.Place("Pointer");
        layer.Add(new Canvas(AboveAll));
        layer.Add(new ImmediateGui(DrawPointer));
    }

    // In the units that scripts drag by, and in pixels.
    void DrawPointer(IGui gui)
    {
        if (!Enabled) return;
        var place = World.Input.Mouse.Position;
        var scale = World.Stage.Scale;
        var area = SKRect.Create(place.X * scale, place.Y * scale, BoxWidth * scale, BoxHeight * scale);
        gui.BoxAt(area, $"({place.X:n0}, {place.Y:n0})");
        area.Offset(0, BoxHeight * scale);
        gui.BoxAt(area, $"({place.X * scale:n0}, {place.Y * scale:n0}) px");
    }
}
