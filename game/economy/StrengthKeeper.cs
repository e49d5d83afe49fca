using Ostrevalde.Game.Store;

namespace Ostrevalde.Game.Economy;

/// <summary>Strength that the player spends. It comes back with time, in whole points.</summary>
/// <param name="itemId">What a used item gives, when it gives this strength.</param>
public abstract class StrengthKeeper(string itemId, Event changed) : Component, IStepped
{
    /// <summary>What has come back of the next point.</summary>
    float begun;

    protected float Points { get; private set; }
    protected abstract float MostPoints { get; }
    protected abstract float PointsPerSecond { get; }

    public virtual void Init()
    {
        Follow(StoreManager.UseItemFinishedEvent, ItemUsed);
        Refresh();
    }

    public void Step()
    {
        begun += PointsPerSecond * World.Real.Elapsed;
        if (begun < 1) return;
        var points = Points + MathF.Floor(begun);
        begun = points < MostPoints ? begun % 1 : 0;
        Set(Math.Min(points, MostPoints));
    }

    /// <summary>The server knows parts of points, too.</summary>
    protected void Take(float known)
    {
        begun = known - MathF.Floor(known);
        Set(MathF.Floor(known));
    }

    protected void Set(float points)
    {
        Points = points;
        Refresh();
    }

    protected void Refresh()
    {
        IsEnabled = Points < MostPoints;
        changed.Invoke();
    }

    void ItemUsed(StoreManager.UseItemResult result)
    {
        if (result.success && Array.Find(result.awardedItems, item => item.id == itemId) is { } given)
            Set(Points + given.quantity);
    }
}
