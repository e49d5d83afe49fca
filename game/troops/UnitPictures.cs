namespace Ostrevalde.Game.Troops;

public static class UnitPictures
{
    /// <summary>Where nobody has named a player's people, the hero whose face he wears has to do.</summary>
    public static string? RaceOf(string? named, string? avatar) =>
        !string.IsNullOrEmpty(named) ? named : avatar?.Split('_') is [_, var race, ..] ? race : null;

    public static string? RaceOf(BattleReport.BattleParticipant? side) => RaceOf(side?.playerRace, side?.playerAvatar);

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
        public Sprite? GetUnitKindIcon(string idOrKind, string? race)
        {
            if (UnitManager.Instance.GetUnitContent(idOrKind) is { } unit) return resources.GetUnitIcon(unit, race);
            var isTrap = idOrKind.StartsWith("Anti ", StringComparison.Ordinal);
            return resources.GetSprite(isTrap ? "trap" : $"{UnitHelper.ParseSubType(idOrKind)}".ToLowerInvariant());
        }

        public string GetUnitIconString(UnitContent unit) => $"unit_{unit.Type}_{unit.SubType}_{unit.Tier}";
    }
}
