namespace Ostrevalde.Rules.Wire;

partial class GameConstants
{
    /// <summary>The small world in which the tutorial plays, without a server.</summary>
    public static class Tutorial
    {
        public const string TutorialKingdom = "k1", PlayerId = "tutuser", PlayerName = "Player",
            PlayerCastleId = "tut_castle_our";
        public const string EnemyId = "tut_enemy", EnemyName = "Giant Enemy Vuduvave", EnemyRace = RaceHuman,
            EnemyCastleId = "tut_castle_enm";
        public const string MapResourceId = "maptile_gold";

        public static readonly IntVector2
            PlayerCastleCoords = new(3, 6), EnemyCastleCoords = new(6, 3), MapResourceCoords = new(6, 6),
            BarracksCoords = new(30, 27), InfirmaryCoords = new(30, 12);
    }
}
