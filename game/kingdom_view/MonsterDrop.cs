using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Something that a monster may have guarded.</summary>
public sealed partial class MonsterDrop : View
{
    public void Show(MonsterLocationContent.DropData drop) =>
        item.Show(CommonResources.GetItemIcon(drop.id) ?? ResourceHandler.Instance.GetSprite("icon_item_default"),
            drop.level > 0 ? $"{drop.level}" : "");
}
