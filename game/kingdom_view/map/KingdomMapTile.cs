using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Knows what stands on a field. The land itself is drawn in larger pieces, so that no border follows a tile.</summary>
public sealed class KingdomMapTile : BaseMapTile
{
    public override void Init(BaseMap control, int x, int y)
    {
        base.Init(control, x, y);
        Transform.LocalPosition = new Vector3(x, 0, y) * KingdomLand.Tile;
    }
}

public sealed class KingdomMapGround(KingdomMap control) : BaseGround(control);
