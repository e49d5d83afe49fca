namespace Ostrevalde.Game.Town;

/// <summary>What is done to buildings, in words.</summary>
public static class BuildingTexts
{
    extension(LocalizationHandler)
    {
        public static void SetOperationDescription(LocalizedLabel label, BuildingOperationType type) =>
            label.Refresh("text_operation_desc_" + type);
        public static void SetTimeSkipOperation(LocalizedLabel label, BuildingOperationType opType, string buildingId,
            int level) =>
            label.Refresh("text_timeskip_window_desc_" + opType, LocalizationHandler.GetBuildingNameString(buildingId),
                $"{level}");
    }
}
