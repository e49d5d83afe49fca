using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

partial class ArmyPickerWindow
{
    /// <param name="travelTimeFunc">Seconds on the way for a speed; below 0 where nobody can tell.</param>
    /// <param name="usedQuantityOffset">Troops that count against the limit already.</param>
    public sealed record Data(ExpeditionTask task, Func<float, float> travelTimeFunc, Action<Army> doneCallback,
        int usedQuantityOffset = 0) : IData
    {
        /// <summary>How many troops an ally has taken in, and for how many he has room.</summary>
        public Func<(int Taken, int Capacity)>? allyQuantityGetter;

        /// <summary>Nobody sets out without a leader.</summary>
        public bool requiresHero;
        public int taskTargetLevel;
    }
}
