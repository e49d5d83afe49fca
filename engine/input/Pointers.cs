namespace Ostrevalde.Engine;

/// <summary>Tells the elements below the pointers what these do.</summary>
sealed class Pointers(Stage stage)
{
    readonly Pointer mouse = new();
    IPointerHandler? hovered;

    public void Move(SKPoint position)
    {
        mouse.Position = position;
        mouse.Over = stage.Find(position);
        Hover(Handler(mouse.Over));
    }

    public void Press(SKPoint position, PointerButton button, int clicks)
    {
        Move(position);
        if (mouse.IsDown) return;
        (mouse.Start, mouse.Button, mouse.Clicks, mouse.IsDown, mouse.Pressed) = (position, button, clicks, true, mouse.Over);
        Handler(mouse.Pressed)?.PointerDown(mouse);
    }

    public void Release(SKPoint position, PointerButton button)
    {
        Move(position);
        if (!mouse.IsDown || mouse.Button != button) return;
        var pressed = Handler(mouse.Pressed);
        (mouse.IsDown, mouse.Pressed) = (false, null);
        if (pressed is null) return;
        pressed.PointerUp(mouse);
        if (pressed == Handler(mouse.Over)) pressed.PointerClicked(mouse);
    }

    static IPointerHandler? Handler(SceneObject? thing) => thing.IsAlive() ? thing.GetAbove<IPointerHandler>() : null;

    void Hover(IPointerHandler? now)
    {
        if (now == hovered) return;
        var before = hovered;
        hovered = now;
        if ((before as Component).IsAlive()) before!.PointerLeft(mouse);
        now?.PointerEntered(mouse);
    }
}
