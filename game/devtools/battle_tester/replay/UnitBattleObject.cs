using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Devtools;

/// <summary>One small soldier: he runs to an enemy, strikes, and looks for the
/// next. When he falls is not up to him.</summary>
sealed class UnitBattleObject(UnitController controller, UnitSubType type, UnitArmy army) : Component, IStepped
{
    const float MovementSpeed = 15, TurnSpeed = 8, Depth = 8;

    readonly SoldierKind kind = SoldierKind.Of(type);
    UnitBattleObject? target;
    float attackDelay;
    bool isFighting, isDead;

    public UnitTaskForce Force { get; set; }
    public UnitArmy Army => army;
    public bool IsFallen => isDead || !this.IsAlive();

    /// <summary>Where shots start and hit.</summary>
    public Vector3 Heart => Transform.Position + new Vector3(0, 2, 0);

    UnitArmy Enemies => controller.EnemiesOf(army);

    protected override void OnAdded()
    {
        Object.Add(new Solid(kind.MeshFor(army.IsAttacker)) { Moves = true, CastsShadow = false });
        Turn(army.IsAttacker ? Vector3.UnitX : -Vector3.UnitX, MathF.PI);
    }

    public void OrderAttack()
    {
        isFighting = true;
        attackDelay = kind.AttackSpeed * World.Random.NextSingle() / 8;
    }

    public void TriggerDeath()
    {
        if (isDead) return;
        isDead = true;
        Force.Remove(this);
    }

    public void Step()
    {
        if (isDead) Sink();
        else if (isFighting) Fight();
    }

    void Fight()
    {
        if (target is null || target.IsFallen) target = FindTarget();
        if (target is null) return;
        var way = Goal(target) - Transform.LocalPosition;
        Turn(way, TurnSpeed * World.Game.Elapsed);
        if (way.Length() > kind.AttackRange)
            Transform.LocalPosition += Vector3.Normalize(way) * MovementSpeed * World.Game.Elapsed;
        else if ((attackDelay -= World.Game.Elapsed) <= 0) Attack(target);
    }

    // Who can't shoot over the wall runs against it, or waits behind it.
    Vector3 Goal(UnitBattleObject enemy)
    {
        if (!controller.WallStands || kind.ShootsFar) return enemy.Transform.LocalPosition with { Y = 0 };
        var room = type == UnitSubType.Cavalry ? 10 : 2;
        return Transform.LocalPosition with { X = WarTable.WallX + (army.IsAttacker ? -room : room + 7) };
    }

    // The last of a force is followed by the nearest of another one.
    UnitBattleObject? FindTarget()
    {
        var force = target?.Force is { Units.Count: > 0 } same
            ? same : Enemies.GetNearestForce(Transform.LocalPosition, World.Random);
        return force?.GetNearestUnit(Transform.LocalPosition, World.Random);
    }

    void Attack(UnitBattleObject enemy)
    {
        attackDelay = kind.AttackSpeed * (1 + World.Random.NextSingle() / 4);
        controller.Fire(kind.Shoot(Heart, enemy));
    }

    void Sink()
    {
        Transform.LocalPosition += new Vector3(0, -Depth - Transform.LocalPosition.Y, 0) * World.Game.Elapsed / 2;
        if (Transform.LocalPosition.Y < -Depth / 2) Object.Destroy();
    }

    void Turn(Vector3 way, float limit)
    {
        if (way == Vector3.Zero) return;
        var wanted = Transform.Facing(way);
        var angle = 2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(Transform.LocalRotation, wanted)), 0, 1));
        if (angle > 0.05f)
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, wanted, Math.Min(1, limit / angle));
    }
}
