namespace Ostrevalde.Engine;

/// <summary>
/// A small scene of its own, drawn into a picture with a clear background: a hero to look at, a building before it is
/// bought.
/// </summary>
public sealed class SceneTexture : Texture
{
    const float Distance = 100;

    /// <param name="owner">The element that shows the picture. The scene lives and is switched on with it.</param>
    /// <param name="width">In pixels: twice the element's size is crisp on all screens.</param>
    public SceneTexture(SceneObject owner, int width, int height)
    {
        Width = width;
        Height = height;
        Root = owner.Place("Scene");
        Root.Rect.Pin = Pin.On(0.5f, 0.5f);
        Root.Add(new Studio(this));
        Camera = Root.Place("Camera").Add(new Camera());
    }

    /// <summary>Whatever is placed below it is in the picture.</summary>
    public SceneObject Root { get; }
    public Camera Camera { get; }
    public Space Space { get; } = new();

    /// <summary>Looks at a place from the front, so that all within a radius is seen.</summary>
    /// <param name="pitch">Degrees from above.</param>
    public void LookAt(Vector3 middle, float radius, float pitch)
    {
        Camera.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(pitch));
        Camera.Transform.LocalPosition = middle - Camera.Forward * Distance;
        Camera.Size = radius * Math.Max(1, Height / (float)Width);
    }

    internal void MarkChanged() => Version++;
}

/// <summary>Keeps the scene of a picture apart from the world's, and notices when it looks different.</summary>
sealed class Studio(SceneTexture picture) : Component, ILateStepped
{
    (long, Matrix4x4, float) shown;

    public Space Space => picture.Space;

    public void LateStep()
    {
        Space.Refresh();
        var now = (Space.Movements, picture.Camera.Transform.ToWorld, picture.Camera.Size);
        if (now == shown && Space.Changes.IsEmpty) return;
        shown = now;
        Space.ForgetChanges();
        picture.MarkChanged();
        Redraw();
    }
}
