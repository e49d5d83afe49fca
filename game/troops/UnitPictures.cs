namespace Ostrevalde.Game.Troops;

public static class UnitPictures
{
    /// <summary>A player's people shows in the hero whose face he wears.</summary>
    public static string? RaceOf(string? avatar) => avatar?.Split('_') is [_, var race, ..] ? race : null;

    extension(ResourceHandler resources)
    {
        /// <summary>Troops look like their people; whoever names none means his own.</summary>
        public Sprite? GetUnitIcon(UnitContent? unit, string? race = null)
        {
            if (unit is null) return resources.GetSprite("icon_unit_default");
            var id = resources.GetUnitIconString(unit);
            race ??= UserManager.Instance.GetCachedUserInfo()?.race;
            return resources.GetSprite($"{id}_{race}") ?? resources.GetSprite(id) ?? resources.GetSprite("icon_unit_default");
        }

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
