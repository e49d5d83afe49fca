using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Finds out what lies outside of the gate while the player still looks at his town.</summary>
public sealed class LandKeeper : MonoSingleton<LandKeeper>
{
    const float TownFirst = 2;

    protected override void Init() =>
        Follow(KingdomMapManager.MapChangeFinishedEvent, () => this.Reinvoke(Prepare, TownFirst));

    static void Prepare()
    {
        var map = KingdomMapManager.Instance;
        if (!map.IsMapReady || !map.IsMapMain) return;
        var home = map.GetMapDefaultPosition();
        LandStore.PrepareAround(home.ToVector2() * KingdomLand.Tile);
        if (map.LastLoadedArea.radius <= 1) map.LoadArea(home);
    }
}
