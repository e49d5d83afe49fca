using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Arrows on the way of a march: all of them on a short way, and only those at both ends of a long one.</summary>
sealed class MarchRoute : Component
{
    /// <summary>In metres: what is left free at the places themselves, from where on a way
    /// is long, and how much of each end is drawn then.</summary>
    const float LineLengthFromTargets = 10, LongWay = 80, EndPart = 27.7f, WholeWay = 40;
    const float Spacing = 4.6f;

    readonly List<Solid> steps = [];
    (KingdomMapAffiliation, Vector3, Vector3) drawn;
    int count;

    public void Draw(KingdomMapAffiliation side, Vector3 from, Vector3 to)
    {
        if (drawn == (side, from, to)) return;
        drawn = (side, from, to);
        count = 0;
        var (length, way) = (Vector3.Distance(from, to), Vector3.Normalize(to - from));
        var free = length < WholeWay ? 0 : LineLengthFromTargets;
        if (length < LongWay) AddSteps(side, isWalked: false, from + way * free, to - way * free);
        else
        {
            AddSteps(side, isWalked: true, from + way * free, from + way * (free + EndPart));
            AddSteps(side, isWalked: false, to - way * (free + EndPart), to - way * free);
        }
        for (var i = 0; i < steps.Count; i++) steps[i].IsActive = i < count;
    }

    void AddSteps(KingdomMapAffiliation side, bool isWalked, Vector3 from, Vector3 to)
    {
        var (way, number) = (to - from, Math.Max(1, (int)(Vector3.Distance(from, to) / Spacing + 0.5f)));
        // The front of an unturned object looks towards the viewer.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-way.X, -way.Z));
        for (var i = 0; i < number; i++, count++)
        {
            if (count == steps.Count) steps.Add(Object.Place("Step").Add(new Solid { CastsShadow = false }));
            steps[count].Mesh = MarchFigures.StepOf(side, isWalked);
            steps[count].Transform.LocalPosition = from + way * ((i + 0.5f) / number);
            steps[count].Transform.LocalRotation = turn;
        }
    }
}
