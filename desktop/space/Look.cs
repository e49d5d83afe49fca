namespace Ostrevalde.Desktop;

/// <summary>
/// How a camera sees the world, in pixels on one endless sheet. Moving the camera shows another part of the sheet and
/// changes nothing on it.
/// </summary>
readonly record struct Look(Vector3 Right, Vector3 Up, Vector3 Forward, float Scale)
{
    /// <summary>
    /// From the nearest to the farthest point that can be drawn, in metres, with the world's origin in the middle.
    /// </summary>
    public const float Depth = 8192;

    // A view along the ground would never meet it.
    const float Flattest = 0.1f;

    /// <param name="height">Of the picture, in pixels.</param>
    public static Look Of(Camera camera, int height) =>
        new(camera.Right, camera.Up, camera.Forward, height / (2 * camera.Size));

    public Vector2 ToSheet(Vector3 point) => new Vector2(Vector3.Dot(point, Right), Vector3.Dot(point, Up)) * Scale;

    /// <summary>Left, bottom, right and top of a box on the sheet.</summary>
    public Vector4 ToSheet(in Box box)
    {
        var middle = ToSheet(box.Middle);
        var half = box.Half;
        var reach = new Vector2(Vector3.Dot(half, Vector3.Abs(Right)), Vector3.Dot(half, Vector3.Abs(Up))) * Scale;
        return new(middle - reach, middle.X + reach.X, middle.Y + reach.Y);
    }

    /// <summary>The same, together with the shadow that falls from it to the ground.</summary>
    public Vector4 ToSheet(in Box box, Light light)
    {
        var fall = ToSheet(light.ToSun * (-Math.Max(0, box.High.Y) / light.ToSun.Y));
        return ToSheet(box)
            + new Vector4(Math.Min(0, fall.X), Math.Min(0, fall.Y), Math.Max(0, fall.X), Math.Max(0, fall.Y));
    }

    /// <summary>The point at a height that is seen at a place on the sheet.</summary>
    public Vector3 FromSheet(Vector2 place, float height)
    {
        var point = (Right * place.X + Up * place.Y) / Scale;
        return point + Forward * ((height - point.Y) / Math.Min(Forward.Y, -Flattest));
    }

    /// <summary>Places a part of the sheet in OpenGL's cube. The same point is equally deep in all parts.</summary>
    public Matrix4x4 ToClip(Vector2 low, Vector2 size)
    {
        var (x, y, z) = (Right * (2 * Scale / size.X), Up * (2 * Scale / size.Y), Forward * (2 / Depth));
        return new(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, -2 * low.X / size.X - 1,
            -2 * low.Y / size.Y - 1, 0, 1);
    }
}
