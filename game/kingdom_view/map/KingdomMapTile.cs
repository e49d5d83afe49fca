using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Knows what stands on a field. The land itself is drawn in larger
/// pieces, so that no border follows a tile.</summary>
public sealed class KingdomMapTile : BaseMapTile
{
    public override void Init(BaseMap control, int x, int y)
    {
        base.Init(control, x, y);
        Transform.LocalPosition = new Vector3(x, 0, y) * KingdomLand.Tile;
    }

    /// <summary>The castle that stands here vanishes in a whirl.</summary>
    public void PlayRelocateAnim()
    {
        if (staticObject?.model is { } castle)
            (Object.Get<TileAnimationRelocate>() ?? Object.Add<TileAnimationRelocate>()).Play(castle.Transform);
    }
}

public sealed class KingdomMapGround(KingdomMap control) : BaseGround(control);
