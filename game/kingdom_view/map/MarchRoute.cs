using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Arrows on the way of a march: all of them on a short way, and only those at both ends of a long one.</summary>
sealed class MarchRoute : Component
{
    /// <summary>In metres: what is left free at the places themselves, from where on a way
    /// is long, and how much of each end is drawn then.</summary>
    const float LineLengthFromTargets = 10, LongWay = 80, EndPart = 27.7f, WholeWay = 40;
    const float Spacing = 4.6f;

    GroundLine walked, ahead;
    (KingdomMapAffiliation, Vector3, Vector3) drawn;

    protected override void OnCreated()
    {
        walked = Object.Place("Walked").Add(new GroundLine(Spacing));
        ahead = Object.Place("Ahead").Add(new GroundLine(Spacing));
    }

    public void Draw(KingdomMapAffiliation side, Vector3 from, Vector3 to)
    {
        if (drawn == (side, from, to)) return;
        drawn = (side, from, to);
        var length = Vector3.Distance(from, to);
        var way = Vector3.Normalize(to - from);
        var free = way * (length < WholeWay ? 0 : LineLengthFromTargets);
        var start = from + free;
        var end = to - free;
        var isLong = length >= LongWay;
        walked.IsActive = isLong;
        if (isLong) walked.Draw(MarchFigures.StepOf(side, isWalked: true), start, start + way * EndPart);
        ahead.Draw(MarchFigures.StepOf(side, isWalked: false), isLong ? end - way * EndPart : start, end);
    }
}
