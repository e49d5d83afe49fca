using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>A remembered place.</summary>
public sealed partial class BookmarkEntry : View
{
    BookmarksWindow window;
    Bookmark bookmark;

    public void Show(BookmarksWindow owner, Bookmark shown, bool canManage)
    {
        window = owner;
        bookmark = shown;
        icon.Sprite = ResourceHandler.Instance.GetSprite($"icon_bookmark_{shown.type}");
        nameLabel.RefreshExplicit(Markup.Literal(shown.name));
        place.Refresh("text_coords_full", $"{shown.location.kingdomId}", $"{shown.location.coords.x}",
            $"{shown.location.coords.y}");
        editButton.IsActive = canManage;
        removeButton.IsActive = canManage;
    }

    void ActionView() => window.ActionView(bookmark);
    void ActionEdit() => window.ActionEdit(bookmark);
    void ActionRemove() => window.ActionRemove(bookmark);
}
