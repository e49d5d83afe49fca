namespace Ostrevalde.Game.Kingdom;

/// <summary>Why a march can't start or turn back, in the order in which windows ask.</summary>
public enum ExpeditionOperationError
{
    None, InvalidLocation, InvalidExpedition, ExpeditionAlreadyUnderway, AlreadyReturning, TooManyExpeditions,
    TooManyUnits, HeroRequired, NotEnoughEnergy, NotMainMap, RequiredResearchMissing, RequiredItemsMissing,
    RequiredBuildingMissing, TargetTooFarAway, InvalidParamsOrContent, TooManyHuntAttacks, TooManyHuntExpeditions,
    RequiredGuild, RallyAlreadyStarted, RallyAlreadyJoined, NotRecallable, TargetAlreadyRalliedAgainst,
}
