namespace Ostrevalde.Game.Troops;

/// <summary>What troops and traps are called.</summary>
public static class UnitTexts
{
    extension(LocalizationHandler)
    {
        public static string GetUnitStat(UnitStat type) => "text_unit_stat_" + type.ToString().ToLowerInvariant();
        public static string GetUnitSubTypeId(UnitSubType unitSubType) => unitSubType switch
        {
            UnitSubType.Infantry => "text_unit_st_infantry",
            UnitSubType.Archer => "text_unit_st_ranged",
            UnitSubType.Cavalry => "text_unit_st_cavalry",
            UnitSubType.Siege => "text_unit_st_siege",
            _ => unitSubType.ToString(),
        };

        /// <summary>What a report calls the units that it counts: their own name, or only their rough kind.</summary>
        public static string GetUnitKindName(string idOrKind)
        {
            if (UnitManager.Instance.GetUnitContent(idOrKind) is not null) return LocalizationHandler.GetUnitNameString(idOrKind);
            var kind = LocalizationManager.GetText(GetUnitSubTypeId(UnitHelper.ParseSubType(idOrKind)));
            return idOrKind.StartsWith("Anti ") ? LocalizationManager.GetText("text_trap_against", kind) : kind;
        }

        public static string GetHeroUnitSupportId(UnitSubType unitType) => unitType switch
        {
            UnitSubType.Archer => "text_hero_support_rng",
            UnitSubType.Cavalry => "text_hero_support_cav",
            UnitSubType.Siege => "text_hero_support_sge",
            _ => "text_hero_support_inf",
        };

        public static void SetUnitTrainTile(LocalizedLabel label, UnitType type, string id) =>
            label.Refresh(type == UnitType.Troop ? "text_troop_train_title" : "text_trap_train_title",
                LocalizationHandler.GetUnitNameString(id));

        public static void SetTimeSkipOperation(LocalizedLabel label, UnitOperationType opType, UnitType unitType,
            int quantity, string unitId) =>
            label.Refresh($"text_timeskip_window_desc_{opType}_{unitType}", $"{quantity:N0}",
                LocalizationHandler.GetUnitNameString(unitId));

        public static void SetTimeSkipOperation(LocalizedLabel label, UnitOperationType opType, UnitType unitType,
            int quantity) =>
            label.Refresh($"text_timeskip_window_desc_{opType}_{unitType}", $"{quantity:N0}");
    }
}
