namespace Ostrevalde.Game.Tutorial;

/// <summary>The card of one people: its banner, its castle and its name.</summary>
public sealed partial class RaceChooseEntry : View
{
    static readonly Dictionary<string, (string Name, SKColor Decal, SKColor Flag)> looks = new()
    {
        [GameConstants.RaceHuman] = ("Humans", new(255, 255, 0), new(204, 204, 77)),
        [GameConstants.RaceElf] = ("Elves", new(0, 255, 0), new(51, 153, 51)),
        [GameConstants.RaceOrc] = ("Orcs", new(255, 0, 0), new(204, 77, 77)),
        [GameConstants.RaceDwarf] = ("Dwarves", new(255, 128, 0), new(204, 102, 51)),
        [GameConstants.RaceUndead] = ("Undead", new(255, 0, 255), new(153, 51, 153)),
    };

    string raceId = "", raceName = "";
    Action<string, string>? pressedCallback;

    public void Set(string race, Action<string, string> pressed)
    {
        (raceId, pressedCallback) = (race, pressed);
        (raceName, var decal, var flag) = looks.GetValueOrDefault(race, ("", SKColors.White, SKColors.White));
        landImage.Sprite = ResourceHandler.Instance.GetSprite("bg_race_" + race);
        castleImage.Sprite = ResourceHandler.Instance.GetBuildingSprite("castle", race);
        iconImage.Sprite = CommonResources.GetRaceIcon(race);
        (flagImage.Sprite, decalImage.Sprite) = (Signs.Banner, Signs.Trim);
        (flagImage.Ink, decalImage.Ink) = (_ => flag, _ => decal);
        raceLabel.RefreshExplicit(raceName);
    }

    void ActionPressed() => pressedCallback?.Invoke(raceId, raceName);
}
