namespace Ostrevalde.Game.KingdomView;

/// <summary>How gathering works, for those who do it for the first time.</summary>
public sealed partial class KingdomMapTileGenericTabInfo : KingdomMapTileGenericWindow.Tab
{
    public override void Refresh() => Owner.SetTitle(LocalizationManager.GetText("text_button_info"));
}
