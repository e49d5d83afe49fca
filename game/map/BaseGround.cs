namespace Ostrevalde.Game.Map;

/// <summary>The level surface under a map that hears the pointer wherever no part of the interface does.</summary>
public class BaseGround(BaseMap control) : Component, IPointerHandler, IDragHandler, IWheelHandler
{
    /// <summary>How far it reaches beyond the cells, in metres.</summary>
    const float Border = 300;
    const float LongestRay = 1000;

    public Vector3 GetMapPosition(Vector3 worldPosition) =>
        Matrix4x4.Invert(Transform.ToWorld, out var toGround) ? Vector3.Transform(worldPosition, toGround) : worldPosition;

    /// <summary>Where a ray meets the surface, in the ground's own frame; none when it misses.</summary>
    public Vector3? Hit(Ray ray)
    {
        if (ray.AtHeight(Transform.Position.Y) is not { } point || Vector3.Distance(ray.Origin, point) > LongestRay)
            return null;
        var place = GetMapPosition(point);
        var side = control.GetTileScale();
        var isInside = place.X >= -Border && place.Z >= -Border && place.X <= control.Size.x * side + Border
            && place.Z <= control.Size.y * side + Border;
        return isInside ? place : null;
    }

    object? IPointerHandler.MeantFor(Pointer pointer) => control.MeantFor(pointer.Position);

    void IPointerHandler.PointerDown(Pointer pointer)
    {
        if (pointer.IsFirst) control.ActionTouchDown(pointer.Position);
    }

    void IPointerHandler.PointerUp(Pointer pointer)
    {
        if (pointer.IsCancelled) control.CancelTouch();
        else if (pointer.IsFirst) control.ActionTouchUp(pointer.Position);
    }

    void IDragHandler.DragMoved(Pointer pointer)
    {
        if (pointer.IsFirst) control.ActionDragged(pointer.Position);
    }

    bool IWheelHandler.WheelTurned(Pointer pointer, float notches, float sideways)
    {
        control.mapCamera.ActionScrolled(notches);
        return true;
    }
}
