namespace Ostrevalde.Game.Content;

/// <summary>An item that moves the town.</summary>
public sealed record RelocatorContent(string id, string name, bool canChangeKingdom, bool canChangeLocation,
    bool canChangeLocationRandom,
    float expireDays, int maxCastleLevel);
