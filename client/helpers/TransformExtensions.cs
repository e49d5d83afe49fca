namespace Ostrevalde.Client;

/// <summary>Changes one coordinate of a place and keeps the others. Angles are in degrees.</summary>
public static class TransformExtensions
{
    extension(Transform transform)
    {
        public void SetPositionX(float x) => transform.Position = transform.Position with { X = x };
        public void SetPositionY(float y) => transform.Position = transform.Position with { Y = y };
        public void SetPositionZ(float z) => transform.Position = transform.Position with { Z = z };
        public void SetPositionXY(float x, float y) => transform.Position = transform.Position with { X = x, Y = y };
        public void SetPositionXY(Vector2 place) => transform.SetPositionXY(place.X, place.Y);
        public void SetPositionXZ(float x, float z) => transform.Position = transform.Position with { X = x, Z = z };
        public void SetPositionXZ(Vector3 place) => transform.SetPositionXZ(place.X, place.Z);
        public void SetPositionXZ(Transform other) => transform.SetPositionXZ(other.Position);

        public void SetLocalPositionX(float x) => transform.LocalPosition = transform.LocalPosition with { X = x };
        public void SetLocalPositionY(float y) => transform.LocalPosition = transform.LocalPosition with { Y = y };
        public void SetLocalPositionZ(float z) => transform.LocalPosition = transform.LocalPosition with { Z = z };
        public void SetLocalPositionXY(Vector2 place) =>
            transform.LocalPosition = transform.LocalPosition with { X = place.X, Y = place.Y };
        public void SetLocalPositionXY(Transform other) =>
            transform.SetLocalPositionXY(new Vector2(other.LocalPosition.X, other.LocalPosition.Y));
        public void SetLocalPositionXZ(Vector3 place) =>
            transform.LocalPosition = transform.LocalPosition with { X = place.X, Z = place.Z };

        /// <summary>Also sets the object upright around its z axis.</summary>
        public void SetEulerY(float y) => transform.Rotation = FromEuler(ToEuler(transform.Rotation) with { Y = y, Z = 0 });
        public void SetLocalEulerX(float x) =>
            transform.LocalRotation = FromEuler(ToEuler(transform.LocalRotation) with { X = x });
        public void SetLocalEulerY(float y) =>
            transform.LocalRotation = FromEuler(ToEuler(transform.LocalRotation) with { Y = y });
        public void SetLocalEulerZ(float z) =>
            transform.LocalRotation = FromEuler(ToEuler(transform.LocalRotation) with { Z = z });

        public void SetScaleX(float x) => transform.LocalScale = transform.LocalScale with { X = x };

        public void CopyPosRotFrom(Transform other)
        {
            transform.Position = other.Position;
            transform.Rotation = other.Rotation;
        }

        public void Reset()
        {
            transform.Position = Vector3.Zero;
            transform.Rotation = Quaternion.Identity;
            transform.LocalScale = Vector3.One;
        }

        public void ResetLocal()
        {
            transform.LocalPosition = Vector3.Zero;
            transform.LocalRotation = Quaternion.Identity;
            transform.LocalScale = Vector3.One;
        }

        public void DestroyAllChildren() => transform.DestroyMostChildren(0);

        /// <summary>Destroys the last children and keeps the first ones.</summary>
        public void DestroyMostChildren(int remaining)
        {
            for (var i = transform.Object.Children.Length - 1; i >= remaining; i--) transform.Object.Children[i].Destroy();
        }

        public string GetPath() => "/" + transform.Object.ToString().TrimStart('/');
        public string GetPathWithScene() => World.Current.Scene + transform.GetPath();
    }

    // Turns around z first, then x, then y.
    static Quaternion FromEuler(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(angles.Y), float.DegreesToRadians(angles.X),
            float.DegreesToRadians(angles.Z));

    static Vector3 ToEuler(Quaternion q) => new(
        float.RadiansToDegrees(MathF.Asin(Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1))),
        float.RadiansToDegrees(MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y))),
        float.RadiansToDegrees(MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))));
}
