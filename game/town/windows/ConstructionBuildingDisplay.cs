using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Town;

/// <summary>A kind of building to choose: what it costs, or what has to come before it.</summary>
public sealed partial class ConstructionBuildingDisplay : View
{
    string buildingId = "";
    Action<string>? pressedCallback;

    static BuildingManager Town => BuildingManager.Instance;

    /// <param name="isFocused">The player was sent here for this one.</param>
    public void Init(string id, Action<string> pressed, bool isFocused)
    {
        buildingId = id;
        pressedCallback = pressed;
        card.IsMarked = isFocused;
        LocalizationHandler.SetBuildingNameId(labelText, id);
        buildingIcon.Sprite = ResourceHandler.Instance.GetOwnBuildingSprite(id);
        Refresh();
    }

    public void Refresh()
    {
        if (Town.GetBuildingContent(buildingId, 1) is not { } content) return;
        var missing = GetMissing();
        descriptionText.RefreshExplicit($"{content.size} x {content.size}");
        timerText.RefreshExplicit(FormatHelper.FormatTimeFull(Town.GetTotalBuildTime(content)));
        quantText.Refresh("dynamic_double", $"{Town.GetBuildingCount(buildingId):N0}",
            $"{Town.GetMaxBuildingCount(buildingId):N0}");
        // Busy builders don't make a building any less attractive.
        buildingIcon.IsGrey = !Town.CanConstructBuilding(buildingId, BuildingOperationError.OperationSlotBusy);
        costs.IsActive = missing.Length == 0;
        lockedText.IsActive = missing.Length > 0;
        if (missing.Length > 0) ShowMissing(missing);
        else costs.Show(
            content.cost.OrderBy(cost =>
                ContentHandler.Instance.inventoryContent.requirementItemOrder.GetValueOrDefault(cost.id)),
                cost => cost.id, (row, cost) => row.Show(cost));
    }

    /// <summary>Where the castle allows no more copies, it has to grow first.</summary>
    BuildingContent.Requirement[] GetMissing()
    {
        var count = Town.GetBuildingCount(buildingId);
        if (!Town.AreRequiredBuildingsConstructed(buildingId, 1)) return Town.GetUnmetBuildingRequirements(buildingId, 1);
        return count >= Town.GetMaxBuildingCount(buildingId) && count < Town.GetMaxPotentialBuildingCount(buildingId)
            ? [new(BuildingId.Castle, Town.GetMaxBuildingCountInfo(buildingId).castleLvl)] : [];
    }

    void ShowMissing(BuildingContent.Requirement[] missing)
    {
        var entries = missing.Select(needed =>
            LocalizationManager.GetText("text_building_requirement_list_entry",
                LocalizationHandler.GetBuildingNameString(needed.buildingId), $"{needed.level}"));
        lockedText.Refresh("text_building_requirement_start", string.Join('\n', entries));
    }

    void ButtonPressed() => pressedCallback?.Invoke(buildingId);
}

/// <summary>One part of a price.</summary>
public sealed partial class ConstructionCost : View
{
    public void Show(ItemStack cost)
    {
        icon.Sprite = ResourceHandler.Instance.GetResourceIcon(cost.id);
        amount.Show(GameFormatHelper.FormatLargeQuantity(cost.quantity, 1), InventoryManager.Instance.HasItem(cost));
    }
}
