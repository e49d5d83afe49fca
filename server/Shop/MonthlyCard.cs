namespace Ostrevalde.Server.Shop;

/// <summary>Gives something on each of thirty days. The last day waits until it is claimed.</summary>
sealed class MonthlyCard
{
    public DateTime Until = DateTime.UnixEpoch, LastClaimed = DateTime.UnixEpoch;

    bool IsOver => LastClaimed >= Resets.LastDaily(Until).AddDays(-1);

    /// <summary>Begins today, or when the one before it ends. A day that has been claimed already is not its first.</summary>
    public void Renew(DateTime now)
    {
        var start = Until > now ? Until : now;
        Until = start.AddDays(GameConstants.Store.MonthlyOfferDays + (IsClaimed(start) ? 1 : 0));
    }

    public void Claim(DateTime now)
    {
        Refuse.If(IsOver, "no card");
        Refuse.If(IsClaimed(now), "claimed today", ServerError.AlreadyAwarded);
        LastClaimed = now;
    }

    /// <param name="ahead">How much later it is in the shop than elsewhere.</param>
    public MonthlyOfferStatusResponse? ToWire(DateTime now, TimeSpan ahead) => IsOver
        ? null
        : new(Until - ahead, LastClaimed, Resets.NextDaily(now + ahead) - ahead, IsClaimed(now + ahead));

    bool IsClaimed(DateTime now) => LastClaimed >= Resets.LastDaily(now);
}
