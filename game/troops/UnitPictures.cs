namespace Ostrevalde.Game.Troops;

public static class UnitPictures
{
    extension(ResourceHandler resources)
    {
        public Sprite? GetUnitIcon(UnitContent? unit) =>
            (unit is null ? null : resources.GetSprite(resources.GetUnitIconString(unit)))
                ?? resources.GetSprite("icon_unit_default");

        /// <summary>The picture of a unit, or the sign of a rough kind.</summary>
        public Sprite? GetUnitKindIcon(string idOrKind)
        {
            if (UnitManager.Instance.GetUnitContent(idOrKind) is { } unit) return resources.GetUnitIcon(unit);
            var isTrap = idOrKind.StartsWith("Anti ", StringComparison.Ordinal);
            return resources.GetSprite(isTrap ? "trap" : $"{UnitHelper.ParseSubType(idOrKind)}".ToLowerInvariant());
        }

        public string GetUnitIconString(UnitContent unit) => $"unit_{unit.Type}_{unit.SubType}_{unit.Tier}";
    }
}
