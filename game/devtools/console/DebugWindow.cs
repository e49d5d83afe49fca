using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>The developers' console: all that the client knows, and whatever can be done to it.</summary>
public sealed partial class DebugWindow : Window
{
    static readonly string[] order =
    [
        "Account", "Town/Units", "Kingdom", "Guilds", "Bookmarks", "Rankings", "Research", "Research Tree", "Heroes",
        "Store", "Info", "Backpack", "Inbox", "IAP", "Quests", "Campaign", "Profile", "Migration", "Log",
    ];

    readonly DebugSubWindow[] pages = [.. Pages().OrderBy(page => Array.IndexOf(order, page.Name))];
    readonly AnswerLog answers = new();
    string selectedName = order[0];

    static IEnumerable<DebugSubWindow> Pages() => typeof(DebugSubWindow).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(DebugSubWindow)))
        .Select(type => (DebugSubWindow)Activator.CreateInstance(type)!);

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var page in pages) Object.Add(page);
    }

    void DrawTabs(IGui gui)
    {
        var isOnTop = AppInitializer.Initialized && Windows.IsTop(this);
        foreach (var (page, shown) in pages.Zip(shownPages)) shown.IsActive = isOnTop && page.Name == selectedName;
        if (!isOnTop) return;
        using var tabs = gui.Cells();
        foreach (var page in pages)
            if (gui.Choice(page.Name, page.Name == selectedName)) selectedName = page.Name;
        if (gui.Button("Close", tone: Tone.Bad)) ButtonClose();
    }
}
