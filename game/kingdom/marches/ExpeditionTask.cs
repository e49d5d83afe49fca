namespace Ostrevalde.Game.Kingdom;

public enum ExpeditionTask
{
    Gather, Hunt, AttackCastle, Scout, Garrison, Reinforce, JoinRally, LeadRally, Occupy,
    Supply, AttackResource, AttackCamp
}

public enum ExpeditionStatus { Travelling, Occupying, Returning, Destroyed, Hidden, Waiting }

public enum KingdomMapAffiliation { Neutral, Own, Ally, Enemy }
