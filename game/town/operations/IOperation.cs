using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Town;

/// <summary>Work that takes its time, as windows see it: building, training, healing, research.</summary>
public interface IOperation
{
    bool IsFinished { get; }
    int GetRemainingSeconds();

    /// <summary>The part that is still to do: 1 at the start, 0 at the end.</summary>
    float GetProgress();
    TimeSkipTarget GetTimeSkipTarget();
}
