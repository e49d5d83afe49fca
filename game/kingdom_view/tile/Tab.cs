using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapTileGenericWindow
{
    /// <summary>One page of the window. It only decides what shows and what can be pressed; the window acts.</summary>
    public abstract class Tab : View
    {
        public enum Type { Empty, Resource, Scout, Info, Rally, Camp, Castle }

        protected static KingdomMapManager Map => KingdomMapManager.Instance;

        protected KingdomMapTileGenericWindow Owner { get; private set; }
        protected KingdomMapLocation? Field => Owner.location;

        /// <summary>For each field anew.</summary>
        public virtual void SetData(KingdomMapTileGenericWindow owner)
        {
            Owner = owner;
            Refresh();
        }

        /// <summary>Called whenever something changes on the map.</summary>
        public virtual void Refresh() { }
        public virtual void OnClose() { }

        protected bool CanAttempt(ExpeditionTask task) => MarchChecks.CanAttempt(task, Owner.Place);
    }
}
