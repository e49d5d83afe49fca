namespace Ostrevalde.Game.KingdomView;

public partial class ArmyPickerWindow
{
    /// <param name="travelTimeFunc">Seconds on the way for a speed.</param>
    /// <param name="usedQuantityOffset">Troops that count against the limit already.</param>
    public sealed record Data(ExpeditionTask task, Func<float, float> travelTimeFunc, Action<Army> doneCallback, int usedQuantityOffset = 0) : Window.IData
    {
        /// <summary>How many troops an ally has taken in, and for how many he has room.</summary>
        public Func<(int Taken, int Capacity)>? allyQuantityGetter;
    }
}
