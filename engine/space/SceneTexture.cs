namespace Ostrevalde.Engine;

/// <summary>
/// A small scene of its own, drawn into a picture with a clear background: a hero to look at, a building before it is
/// bought.
/// </summary>
public sealed class SceneTexture : Texture
{
    const float Distance = 100;

    readonly float width, height;

    /// <param name="owner">The element that shows the picture. The scene lives and is switched on with it.</param>
    /// <param name="width">In units of the canvas. Without a size the picture is as large as the canvas.</param>
    public SceneTexture(SceneObject owner, float width = 0, float height = 0)
    {
        this.width = width;
        this.height = height;
        Fit((owner.World ?? World.Current).Stage);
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

    /// <summary>As many pixels as it takes on the screen, so that it is crisp in a window of any size.</summary>
    internal void Fit(Stage stage)
    {
        Width = (int)((width > 0 ? width : stage.Width) * stage.Scale);
        Height = (int)((height > 0 ? height : Stage.Height) * stage.Scale);
    }

    internal void MarkChanged() => Version++;
}

/// <summary>Keeps the scene of a picture apart from the world's, and notices when it looks different.</summary>
sealed class Studio(SceneTexture picture) : Component, ILateStepped
{
    (long, Matrix4x4, float, int, int) shown;

    public Space Space => picture.Space;

    public void LateStep()
    {
        Space.Refresh();
        picture.Fit(World.Stage);
        var camera = picture.Camera;
        var now = (Space.Movements, camera.Transform.ToWorld, camera.Size, picture.Width, picture.Height);
        if (now == shown && Space.Changes.IsEmpty) return;
        shown = now;
        Space.ForgetChanges();
        picture.MarkChanged();
        Redraw();
    }
}
