namespace Ostrevalde.Client;

/// <summary>For tools that draw in pixels of the window, counted from its upper left corner.</summary>
public static class GUIHelper
{
    public static SKRect RectTransformToScreenSpace(RectTransform rect)
    {
        var box = rect.OnCanvas();
        var scale = World.Current.Stage.Scale;
        return new(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale);
    }

    public static bool IsPointerInside(RectTransform rect) => rect.OnCanvas().Contains(World.Current.Input.Mouse.Position);
}
