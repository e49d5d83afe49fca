using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Main;

/// <summary>What stands over the maps and belongs to no window.</summary>
public sealed class Hud : View
{
    const float ChatWidth = 432;

    protected override Component Build(Layout ui) => ui.Hud(
    [
        ui.Column([ui.Make(new PlayerStatsDisplay()), ui.Make(new BuffDisplayList()).Named("TownBuffs")])
            .Hideable(HideableElement.Type.Player).At(8, 8, 248),
        ui.Make(new ResourceBar()).Hideable(HideableElement.Type.Resources).At(-8, 8),
        ui.Make(new OperationList()).At(8, 152, 272),
        ui.Make(new ExtraOperationList()).Named("ArmyStatus").At(8, 424),
        ui.Make(new MiniatureChat()).Hideable(HideableElement.Type.Chat).At(8, -8, ChatWidth, narrow: new(8, -88, 272)),
        ui.Column(
        [
            ui.Make(new Offers()).Hideable(HideableElement.Type.Rewards),
            ui.Make(new ShopEventsList()).Hideable(HideableElement.Type.CriticalRewards),
        ]).At(-8, 56),
        ui.Make(new HubRoot()).Hideable(HideableElement.Type.Hub).At(-8, -8, narrow: new(-8, -8, 0), beside: ChatWidth + 8),
    ]);
}

static class HudWords
{
    extension<T>(T part) where T : Component
    {
        public T At(float x, float y, float width = 0, HudPlace? narrow = null, float beside = 0)
        {
            part.Object.Add(new HudPlace(x, y, width, narrow, beside));
            return part;
        }

        /// <summary>Vanishes while a window asks for it.</summary>
        public T Hideable(params HideableElement.Type[] types)
        {
            part.Object.Add(new HideableElement(types));
            return part;
        }
    }

    extension(Tile tile)
    {
        /// <summary>Shows on its badge how much of this waits for the player.</summary>
        public Tile Alerting(AlertIndicator.AlertType type, string badgeName = "Badge")
        {
            tile.Object.Add(new AlertIndicator(type, tile.Badge.Named(badgeName)));
            return tile;
        }
    }
}
