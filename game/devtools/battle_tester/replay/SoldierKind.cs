using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Devtools;

/// <summary>Tin soldiers: few faces, because there are two hundred of them, and the colour of their side.</summary>
/// <param name="Shoot">What an attack looks like.</param>
sealed record SoldierKind(
    float AttackRange, float AttackSpeed, Func<SKColor, Model> Make, Func<Vector3, UnitBattleObject, Component> Shoot)
{
    const float Size = 2.2f;

    static readonly Dictionary<UnitSubType, SoldierKind> all = new()
    {
        [UnitSubType.Infantry] = new(4, 2, Infantry, (from, target) => new MeleeProjectile(target)),
        [UnitSubType.Archer] = new(40, 2, Archer, (from, target) => new ArcProjectile(from, target, ArcProjectile.Arrow)),
        [UnitSubType.Cavalry] = new(5, 2, Rider, (from, target) => new MeleeProjectile(target)),
        [UnitSubType.Siege] = new(60, 14, Engine, (from, target) => new NexusProjectile(from, target)),
    };

    readonly Dictionary<bool, Mesh> meshes = [];

    public bool ShootsFar => AttackRange > 10;

    public static SoldierKind Of(UnitSubType type) => all[type];

    public Mesh MeshFor(bool isAttacker) => meshes.TryGetValue(isAttacker, out var mesh) ? mesh
        : meshes[isAttacker] = new Model().Add(Make(isAttacker ? Dye.Lapis : Dye.Madder), scale: Size).ToMesh();

    static Model Body(SKColor cloth) => new Model()
        .Round(0, 0, 0, 0.6f, 0.12f, Dye.Pine, 1, 6).Box(0, 0.1f, 0, 0.7f, 1.1f, 0.5f, cloth, 0.8f)
        .Ball(0, 1.1f, 0, 0.75f, 0.75f, 0.7f, Dye.Skin);

    static Model Infantry(SKColor cloth) => Body(cloth)
        .Box(0.55f, 0.3f, 0.2f, 0.08f, 2.1f, 0.08f, Dye.Silver).Box(-0.5f, 0.6f, 0.3f, 0.7f, 0.8f, 0.1f, cloth.Shade(0.3f));

    static Model Archer(SKColor cloth) => Body(cloth)
        .Box(0.5f, 0.4f, 0.35f, 0.1f, 1.5f, 0.1f, Dye.Timber).Round(0, 1.75f, 0, 0.42f, 0.5f, cloth.Shade(-0.2f), 0, 5);

    static Model Rider(SKColor cloth) => new Model()
        .Box(0, 0.5f, 0, 0.6f, 0.8f, 1.9f, Dye.Bark).Box(0, 0, 0, 0.5f, 0.6f, 1.5f, Dye.Bark.Shade(-0.2f))
        .Box(0, 1.1f, 1, 0.4f, 0.9f, 0.5f, Dye.Bark).Add(Body(cloth), 0, 0.9f, -0.1f, scale: 0.9f);

    static Model Engine(SKColor cloth) => new Model()
        .Box(0, 0.3f, 0, 1.5f, 0.5f, 2.2f, Dye.Timber).Box(0, 0.8f, 0, 0.2f, 1.6f, 0.2f, Dye.Timber, nod: 25)
        .Box(0, 0.7f, -0.7f, 1.1f, 0.7f, 0.2f, cloth).Ball(0, 2, 0.7f, 0.6f, 0.6f, 0.6f, Dye.Lamp, glows: true);
}
