using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.KingdomView;

/// <summary>A march that crosses the map, with the arrows of its way.</summary>
public sealed class KingdomMapObjectExpedition : BaseMapObjectDynamic, IStepped
{
    /// <summary>Towards the viewer along his line of sight: the same place in
    /// the picture, but never behind a tree.</summary>
    const float FigureLift = 16, RouteLift = 12;

    const float FigureSize = 1.5f, StrideLength = 2.2f;

    /// <summary>Metres a second from which an own march glides. Slower ones move like all small things.</summary>
    const float GlidingSpeed = 3;

    readonly MarchLabel label = new();
    MarchRoute route;
    Solid figure;
    Vector3 towardsViewer;
    Beat beat;

    public Expedition? expedition { get; private set; }
    public Vector3 mapPosStart { get; private set; }
    public Vector3 mapPosEnd { get; private set; }

    /// <summary>Moves along the way.</summary>
    public Transform indicator { get; private set; }

    public bool IsDetailed { set => label.IsDetailed = value; }

    public bool HasNameAt(SKPoint place) => label.Object.IsRunning && label.Object.Rect.OnCanvas().Contains(place);

    protected override void OnCreated()
    {
        route = Object.Place("Route").Add(new MarchRoute());
        indicator = Object.Place("Indicator").Transform;
        figure = indicator.Object.Place("Figure").Add(new Solid { Moves = true, CastsShadow = false });
        figure.Transform.LocalScale = new(FigureSize);
        indicator.Object.Add(new Billboard(label.Object) { Offset = new(0, 0, -6) });
    }

    /// <param name="viewer">The way to the viewer, in the map's own frame.</param>
    /// <param name="race">Of the one who sent it.</param>
    public void Init(Expedition expedition, Vector3 mapPosStart, Vector3 mapPosEnd, Vector3 viewer, Race race)
    {
        this.expedition = expedition;
        id = expedition.instanceId;
        towardsViewer = viewer;
        this.mapPosStart = mapPosStart;
        this.mapPosEnd = mapPosEnd;
        label.Show(expedition);
        var (from, to) = expedition.status == ExpeditionStatus.Returning
            ? (mapPosEnd, mapPosStart) : (mapPosStart, mapPosEnd);
        route.Draw(expedition.affiliation, from + viewer * RouteLift, to + viewer * RouteLift);
        figure.Mesh = MarchFigures.Of(expedition, race);
        figure.Transform.LocalRotation = Transform.Facing(to - from);
        RefreshProgress();
    }

    public void Step()
    {
        if (expedition is not null && (beat.HasCome(World.Game) || Glides)) RefreshProgress();
    }

    /// <summary>For a camera that follows; a march at rest is found at its target.</summary>
    public Transform GetFollowTarget()
    {
        if (expedition?.GetProgress() < 0) indicator.LocalPosition = mapPosEnd;
        return indicator;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        expedition = null;
    }

    bool Glides => expedition!.affiliation == KingdomMapAffiliation.Own
        && Vector3.Distance(mapPosStart, mapPosEnd) > GlidingSpeed * expedition.travelDuration;

    void RefreshProgress()
    {
        var progress = expedition!.IsMoving() ? expedition.GetProgress() : -1;
        route.IsActive = indicator.Object.IsActive = progress >= 0;
        if (progress < 0) return;
        var place = Vector3.Lerp(mapPosStart, mapPosEnd,
            expedition.status == ExpeditionStatus.Returning ? 1 - progress : progress);
        indicator.LocalPosition = place + towardsViewer * FigureLift;
        // Each step lifts the figure a little.
        var walked = Vector3.Distance(place, mapPosStart);
        figure.Transform.LocalPosition = new(0, MathF.Abs(MathF.Sin(walked / StrideLength * MathF.PI)) * 0.25f, 0);
    }
}
