using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The console's page about places to remember.</summary>
public sealed class BookmarksDebugSubWindow : DebugSubWindow
{
    BookmarkKeeper? activeKeeper;
    Bookmark? newBookmark, editedBookmark;
    string newName = "";

    static GuildManager Guild => GuildManager.Instance;

    public override string Name => "Bookmarks";

    protected override void OnDisabled()
    {
        activeKeeper = null;
        newBookmark = null;
        editedBookmark = null;
    }

    public override void OnGUI(IGui gui)
    {
        if (newBookmark is not null) DrawNew(gui, newBookmark);
        else if (editedBookmark is not null) DrawEdited(gui, editedBookmark);
        else DrawKeepers(gui);
    }

    void DrawKeepers(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawBookmarks(gui, "Personal", KingdomMapManager.Instance.Bookmarks);
        using var guild = gui.Column();
        if (Guild.IsInGuild) DrawBookmarks(gui, "Guild", Guild.Bookmarks);
        else gui.Box("Cant access guild bookmarks");
    }

    void DrawBookmarks(IGui gui, string whose, BookmarkKeeper keeper)
    {
        var canManage = keeper.CanManage();
        using (gui.Row())
        {
            gui.Box(whose);
            gui.Box($"Dirty?: {keeper.Dirty}");
            gui.Box($"Can manage?: {canManage}");
            gui.Box($"{keeper.Count} / {keeper.CountMax}");
            if (gui.Button("Load")) keeper.Load();
            if (gui.Button("+", enabled: canManage))
            {
                activeKeeper = keeper;
                newBookmark = new();
            }
        }
        using var list = gui.Scroll();
        foreach (var bookmark in keeper.bookmarks.ToArray()) DrawBookmark(gui, keeper, bookmark, canManage);
    }

    void DrawBookmark(IGui gui, BookmarkKeeper keeper, Bookmark bookmark, bool canManage)
    {
        using var row = gui.Row();
        gui.Box($"{bookmark.type}");
        gui.Box(bookmark.name);
        gui.Box($"{bookmark.location}");
        if (gui.Button("Edit", enabled: canManage))
        {
            activeKeeper = keeper;
            editedBookmark = bookmark;
            newName = bookmark.name;
        }
        if (gui.Button("Delete", enabled: canManage)) keeper.Delete(bookmark.id);
    }

    void DrawNew(IGui gui, Bookmark bookmark)
    {
        gui.Box("Adding bookmark");
        bookmark.name = gui.Field(bookmark.name);
        bookmark.location = gui.Place(bookmark.location);
        if (gui.Button("Accept"))
        {
            activeKeeper!.Add(bookmark);
            newBookmark = null;
        }
        if (gui.Button("Cancel")) newBookmark = null;
    }

    void DrawEdited(IGui gui, Bookmark bookmark)
    {
        gui.Box($"Editing bookmark: {bookmark.id} => {bookmark.type} | {bookmark.name}");
        gui.Box("New name");
        newName = gui.Field(newName);
        if (gui.Button("Accept"))
        {
            activeKeeper!.Edit(bookmark.id, newName);
            editedBookmark = null;
        }
        if (gui.Button("Cancel")) editedBookmark = null;
    }
}
