namespace Ostrevalde.Game.Map;

/// <summary>A screen with a map. It remembers the selected tile.</summary>
public abstract class BaseMapWindow : Window
{
    protected BaseMapTile? selectedTile;

    protected abstract void TileSelected();
    protected abstract void TileDeselected();
    protected abstract void OutOfBoundsTilePressed();
    protected abstract void MapChanged();

    /// <summary>None: the press met no tile.</summary>
    public virtual void SelectTile(BaseMapTile? tile)
    {
        if (tile?.staticObject is null || tile != selectedTile) DeselectTile();
        selectedTile = tile;
        if (tile is null) OutOfBoundsTilePressed();
        MapChanged();
        if (tile is not null) TileSelected();
    }

    public void DeselectTile()
    {
        if (selectedTile is null) return;
        selectedTile.ResetStyle();
        TileDeselected();
        selectedTile = null;
    }
}
