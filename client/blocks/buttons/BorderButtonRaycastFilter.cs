namespace Ostrevalde.Client;

/// <summary>Only the border of the element can be pressed. What lies inside of it lets presses through.</summary>
public sealed class BorderButtonRaycastFilter(float borderSize) : Component, ICatching
{
    bool ICatching.Catches(SKPoint point) =>
        point.X < borderSize || point.X > Rect.Width - borderSize
        || point.Y < borderSize || point.Y > Rect.Height - borderSize;
}
