namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>A piece of somebody who fell: it flies up, drops, rests a while and sinks into the grass.</summary>
sealed class Debris : Component, IStepped
{
    const int MostPieces = 14;
    const float Gravity = 9;

    static readonly Dictionary<string, (Mesh Mesh, Vector3 Place)[]> pieces = [];

    /// <summary>Leans a little, as if it had always stood there.</summary>
    public static readonly Mesh Tombstone = new Model()
        .Box(0, -0.05f, 0, 0.66f, 0.6f, 0.22f, Dye.Granite, 0.94f)
        .Box(0, 0.53f, 0, 0.62f, 0.2f, 0.2f, Dye.Granite.Shade(0.08f), 0.6f)
        .Box(0, 0.27f, 0.1f, 0.2f, 0.2f, 0.06f, Dye.Gold.Shade(-0.2f), lean: 45)
        .Ball(0.27f, -0.1f, 0.12f, 0.36f, 0.24f, 0.3f, Dye.Moss).Ball(-0.3f, -0.12f, 0.1f, 0.3f, 0.2f, 0.3f, Dye.Moss)
        .Tilted(lean: 5, nod: -4).ToMesh();

    readonly (Mesh Mesh, Vector3 Place) piece;
    readonly Vector3 axis;
    Vector3 velocity;

    public Debris((Mesh Mesh, Vector3 Place) piece, Transform figure, Random random)
    {
        this.piece = piece;
        Start = Vector3.Transform(piece.Place * new Vector3(1, 1, -1), figure.ToWorld);
        Turn = figure.Rotation;
        Vector3 Any() => new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
        velocity = Any() * 1.8f + new Vector3(0, 3, 0);
        axis = Vector3.Normalize(Any() + new Vector3(0.01f));
    }

    Vector3 Start { get; }
    Quaternion Turn { get; }

    /// <summary>The largest pieces of a figure. Small ones would only cost time.</summary>
    public static (Mesh Mesh, Vector3 Place)[] Of(string hero) =>
        pieces.TryGetValue(hero, out var known) ? known : pieces[hero] =
        [.. Art.Models.Find(hero)!.Make(1).Parts.Select(Cut).OrderByDescending(piece => piece.Mesh.Box.Half.Length())
            .Take(MostPieces)];

    protected override void OnAdded()
    {
        Object.Add(new Solid(piece.Mesh) { Moves = true, CastsShadow = false });
        Transform.Position = Start;
        Transform.LocalRotation = Turn;
    }

    public void Step()
    {
        var elapsed = World.Game.Elapsed;
        velocity.Y -= Gravity * elapsed;
        Transform.Position += velocity * elapsed;
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(axis, velocity.Length() * elapsed * 2);
        if (Transform.Position.Y <= 0.1f) Bounce();
    }

    void Bounce()
    {
        Transform.Position = Transform.Position with { Y = 0.1f };
        velocity *= new Vector3(0.5f, -0.35f, 0.5f);
        if (velocity.LengthSquared() < 0.2f) Rest();
    }

    void Rest()
    {
        IsEnabled = false;
        Invoke(Sink, 2);
    }

    void Sink() => this.Animate(1.5f, time =>
    {
        Transform.Position = Transform.Position with { Y = 0.1f - time };
        if (time >= 1) Object.Destroy();
    }, Ease.In);

    // Around its own middle, or it would turn around the feet of the fallen.
    static (Mesh Mesh, Vector3 Place) Cut(Part part)
    {
        var middle = new Model().Add(part).ToMesh().Box.Middle;
        return (new Model().Add(new Model().Add(part), -middle.X, -middle.Y, -middle.Z).ToMesh(), middle);
    }
}

/// <summary>Turns by itself, so many degrees a second around each axis.</summary>
sealed class Rotator(Vector3 speed) : Component, IStepped
{
    public void Step()
    {
        var turn = speed * (World.Game.Elapsed * MathF.PI / 180);
        Transform.LocalRotation *= Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
    }
}
