namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>How a figure moves that is made of one piece: it hops, leans and sways.</summary>
static class UnitMotions
{
    public static readonly Mesh Spark = new Model()
        .Ball(0, -0.05f, 0, 0.1f, 0.1f, 0.1f, Palette.White, glows: true).ToMesh();

    public static readonly Motion[] All =
    [
        Pose("idle", 2.6f, time => new(Up: (1 + Wave(time)) * 0.012f, Nod: Wave(time) * 1.5f), loops: true),
        Pose("Walk", 0.5f, time => new(Up: MathF.Abs(Wave(time)) * 0.09f, Lean: Wave(time) * 6, Nod: 5), loops: true),
        Pose("AttackPrepare", 1, time => new(Forward: -0.12f * Ease.Out(time), Nod: -13 * Ease.Out(time))),
        Pose("Attack", 1, time => new(Forward: 0.3f * Strike(time), Nod: 14 * Strike(time))),
        Pose("SkillPrepare", 1,
            time => new(Up: 0.2f * Ease.Out(time), Lean: MathF.Sin(time * 40) * 1.5f, Nod: -9 * Ease.Out(time))),
        Pose("SkillUse", 1, time => new(Up: 0.2f * (1 - time), Forward: 0.2f * Strike(time), Nod: 14 * Strike(time))),
        Pose("Stun", 1.6f, time => new(Lean: Wave(time) * 8, Nod: -8 + Wave(time + 0.25f) * 5), loops: true),
    ];

    /// <summary>Away from the place where it stands; angles in degrees, to its side and to its front.</summary>
    readonly record struct Posture(float Up = 0, float Forward = 0, float Lean = 0, float Nod = 0);

    public static string NameOf(UnitModel.AnimState state) => state switch
    {
        UnitModel.AnimState.Idle => "idle",
        UnitModel.AnimState.Move => "Walk",
        UnitModel.AnimState.PrepareAttack => "AttackPrepare",
        UnitModel.AnimState.Attack => "Attack",
        UnitModel.AnimState.PrepareSkill => "SkillPrepare",
        UnitModel.AnimState.UseSkill => "SkillUse",
        UnitModel.AnimState.Stunned => "Stun",
        _ => throw new ArgumentOutOfRangeException(nameof(state), state, null),
    };

    static float Wave(float time) => MathF.Sin(time * MathF.Tau);

    // Fast there, slowly back.
    static float Strike(float time) => time < 0.2f ? time / 0.2f : Ease.InOut((1 - time) / 0.8f);

    static Motion Pose(string name, float length, Func<float, Posture> postureAt, bool loops = false) =>
        new(name, length, root =>
        {
            var body = root.Find("Body")!.Transform;
            return time =>
            {
                var posture = postureAt(time);
                body.LocalPosition = new(0, posture.Up, -posture.Forward);
                var nod = float.DegreesToRadians(posture.Nod);
                var lean = float.DegreesToRadians(posture.Lean);
                body.LocalRotation = Quaternion.CreateFromYawPitchRoll(0, -nod, lean);
            };
        }, loops);
}
