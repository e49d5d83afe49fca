namespace Ostrevalde.Game.Guild;

/// <summary>A present from the guild. It stays in the list until the player throws it away.</summary>
public sealed record GuildGift(string id, string typeId, DateTime expireDate, string source, string donor)
{
    /// <summary>What was in it; empty until it is opened.</summary>
    public string rewardId { get; set; } = "";

    public bool HasReward => rewardId != "";
    public bool IsExpired => GameTime.UtcNow > expireDate;
    public bool CanBeOpened => !HasReward && !IsExpired;
    public bool CanBeSafelyDeleted => !CanBeOpened;
    public int SecondsUntilExpire => DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, expireDate);
}
