namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>A shot on its way. It follows its target, and its trail tells for a moment who has shot.</summary>
public sealed class UnitProjectile(UnitProjectile.Kind kind, Vector3 start, UnitModel target, float duration)
    : Component, IStepped
{
    /// <param name="Arc">How high it flies above the straight way.</param>
    /// <param name="Sticks">It stays in whom it hits for a while.</param>
    public sealed record Kind(Mesh Mesh, Mesh Trail, float Arc, bool Sticks);

    const int TrailLength = 16;
    const float LifeAfterFinish = 3, TrailLife = 0.35f;

    public static readonly Kind
        Arrow = new(Dart().ToMesh(), Dot(0.15f, Dye.Linen), 0.35f, Sticks: true),
        Spell = new(Orb().ToMesh(), Dot(0.34f, Dye.Violet.Shade(0.15f)), 0.9f, Sticks: false);

    readonly SceneObject[] trail = new SceneObject[TrailLength];
    SceneObject shaft;
    float time;
    Vector3 velocity;

    public UnitModel Target => target;
    public bool WillMiss { get; set; }
    public bool IsFlying => time < duration;

    protected override void OnAdded()
    {
        shaft = Object.Place("Shaft");
        shaft.Add(new Solid(kind.Mesh) { Moves = true, CastsShadow = false });
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < TrailLength; i++)
        {
            trail[i] = Object.Parent!.Place("Trail");
            trail[i].Add(new Solid(kind.Trail) { Moves = true, CastsShadow = false });
            trail[i].IsActive = false;
        }
        Show(0);
    }

    protected override void OnDestroyed()
    {
        foreach (var piece in trail) piece.Destroy();
    }

    public void Step()
    {
        var wasFlying = IsFlying;
        time += World.Game.Elapsed;
        if (wasFlying) Show(Math.Min(1, time / duration));
        if (wasFlying && !IsFlying) Arrive();
        if (velocity != default) Fall();
        ShowTrail();
        if (time > duration + LifeAfterFinish) Object.Destroy();
    }

    void Show(float share)
    {
        Transform.Position = At(share);
        Transform.LocalRotation = Transform.Facing(At(share + 0.02f) - At(share));
    }

    // A piece appears where the shot has just been, and shrinks.
    void ShowTrail()
    {
        for (var i = 0; i < TrailLength; i++)
        {
            var share = (i + 0.5f) / TrailLength;
            var age = (time - share * duration) / TrailLife;
            if (age is >= 0 and < 1 && !trail[i].IsActive) trail[i].Transform.Position = At(share);
            trail[i].IsActive = age is >= 0 and < 1;
            if (trail[i].IsActive) trail[i].Transform.LocalScale = new(1 - age);
        }
    }

    Vector3 At(float share) =>
        Vector3.Lerp(start, target.Heart, share) + new Vector3(0, MathF.Sin(share * MathF.PI) * kind.Arc, 0);

    void Arrive()
    {
        if (WillMiss) velocity = (target.Heart - start) / duration * 0.4f - new Vector3(0, 2, 0);
        else if (kind.Sticks && target.Object.Find("Model") is { } body) Stick(body);
        else shaft.IsActive = false;
    }

    void Stick(SceneObject body)
    {
        var place = Transform.Position;
        body.Place(Object);
        Transform.Position = place;
    }

    // What has missed flies on and drops to the ground.
    void Fall()
    {
        Transform.Position += velocity * World.Game.Elapsed;
        if (Transform.Position.Y <= 0.05f) velocity = default;
    }

    static Model Dart() => new Model().Add(HeroTools.Arrow(Palette.Madder).Tilted(nod: 90), scale: 1.4f);

    static Model Orb() => new Model()
        .Ball(0, -0.28f, 0, 0.56f, 0.56f, 0.56f, Dye.Violet, glows: true)
        .Ball(0, -0.06f, 0.2f, 0.3f, 0.3f, 0.3f, Dye.Ghost, glows: true);

    static Mesh Dot(float size, SKColor colour) =>
        new Model().Ball(0, -size / 2, 0, size, size, size, colour, glows: true).ToMesh();
}
