namespace Ostrevalde.Game.Troops;

public static class UnitPictures
{
    extension(ResourceHandler resources)
    {
        public Sprite? GetUnitIcon(UnitContent? unit) =>
            (unit is null ? null : resources.GetSprite(resources.GetUnitIconString(unit)))
                ?? resources.GetSprite("icon_unit_default");
        public string GetUnitIconString(UnitContent unit) => $"unit_{unit.Type}_{unit.SubType}_{unit.Tier}";
    }
}
