namespace Ostrevalde.Game.KingdomView;

/// <summary>Something that a monster may have guarded.</summary>
public sealed partial class MonsterDrop : View
{
    public void Show(MonsterLocationContent.DropData drop) => item.Show(
        ResourceHandler.Instance.GetSprite(InventoryManager.Instance.GetItemContentOrDefault(drop.id).spriteId, defaultIfMissing: true), drop.level > 0 ? $"{drop.level}" : "");
}
