namespace Ostrevalde.Engine;

/// <summary>
/// Keeps an element of the interface over a point of its object: badges, names, bars. They lie below everything else,
/// and live as long as the object.
/// </summary>
public sealed class Billboard(SceneObject element) : Component
{
    Space? space;

    public SceneObject Element => element;

    /// <summary>From the object's own point, in metres of the world.</summary>
    public Vector3 Offset { get; set; }

    protected override void OnCreated()
    {
        element.Rect.Pin = new(0, 0, 0.5f, 0.5f);
        element.IsActive = false;
        Space.Of(Object).LabelsOn(World.Stage).Place(element);
    }

    protected override void OnEnabled()
    {
        space = Space.Of(Object);
        space.Billboards.Add(this);
        element.IsActive = true;
    }

    protected override void OnDisabled()
    {
        space?.Billboards.Remove(this);
        element.IsActive = false;
    }

    protected override void OnDestroyed() => element.Destroy();

    internal void Arrange(Camera camera) => element.Rect.Shift = camera.ToCanvas(Transform.Position + Offset);
}
