namespace Ostrevalde.Game.Tutorial;

public enum TutorialSteps
{
    Start, Building, Training, Scout, ScoutTravel, Attack, AttackTravel, Infirmary, Gather,
    GatherTravel, Teleport, End, Triggered
}
