namespace Ostrevalde.Game.Town;

partial class BuildingBaseWindow
{
    /// <summary>One page of a building's window, with its own buttons below.</summary>
    public abstract partial class Tab : View
    {
        public interface IData;

        /// <summary>Where the page shows the building's figures; none on pages that have no room for them.</summary>
        protected internal Rows<Stat>? stats { get; protected set; }

        public virtual void SetData(BuildingBaseWindow parentWindow, IData? data) { }
        public virtual void Refresh() { }
    }
}
