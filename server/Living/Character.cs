namespace Ostrevalde.Server.Living;

/// <summary>What somebody likes to do with his day: weights that add up to 100.</summary>
sealed record Character(string Name, int Gather, int Hunt, int Build, int Scout, int Raid)
{
    public const string Friend = "friend";

    public static readonly Character[] All =
    [
        new("farmer", 60, 10, 25, 0, 5),
        new("hunter", 20, 60, 10, 5, 5),
        new("builder", 30, 10, 55, 0, 5),
        new("raider", 25, 15, 10, 20, 30),
        new(Friend, 35, 25, 30, 5, 5),
    ];

    public static Character Of(Player player) => Array.Find(All, character => character.Name == player.Character)!;

    /// <summary>Friends are found in guilds, not drawn.</summary>
    public static string Draw(Random chance) => All[chance.Next(All.Length - 1)].Name;
}
