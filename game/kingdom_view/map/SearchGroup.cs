using System.Globalization;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Where the map is looking, and the way to any other place.</summary>
public sealed partial class SearchGroup : View
{
    int k, x, y;

    /// <summary>The player wants to see a place: kingdom, x and y.</summary>
    public static readonly Event<int, int, int> KingdomMapTileSearchedEvent = new();

    /// <summary>Somebody begins to type. A map that moves on would take his figures from him.</summary>
    public event Action? Typing;

    /// <summary>The edge of the shown kingdom.</summary>
    public static int GetMapSize() =>
        KingdomMapManager.Instance.GetMapLevels().Select(level => level.size).DefaultIfEmpty().Max();

    public void EventMapChange(int kingdom) => Show(inputK, ref k, kingdom);

    public void EventMapMovement(int kingdom, int column, int row)
    {
        EventMapChange(kingdom);
        Show(inputX, ref x, Clamp(column));
        Show(inputY, ref y, Clamp(row));
    }

    protected override void OnAdded()
    {
        Prepare(inputK, () => k);
        Prepare(inputX, () => x);
        Prepare(inputY, () => y);
    }

    void Prepare(TextField field, Func<int> number)
    {
        field.Accepts = char.IsAsciiDigit;
        // Whoever presses a figure wants another one.
        field.Selected = () =>
        {
            field.SetSilently("");
            Typing?.Invoke();
        };
        field.Ended = _ => field.SetSilently($"{number()}");
        field.Submitted = _ => ActionSearch();
    }

    void ActionSetK(string text) => k = Read(text);
    void ActionSetX(string text) => x = Read(text);
    void ActionSetY(string text) => y = Read(text);

    void ActionSearch()
    {
        x = Clamp(x);
        y = Clamp(y);
        inputX.SetSilently($"{x}");
        inputY.SetSilently($"{y}");
        KingdomMapTileSearchedEvent.Invoke(k, x, y);
    }

    void ActionBookmark() => WindowController.Instance.Open(null, Window.Type.Bookmarks, data: new BookmarksWindow.Data());

    static int Clamp(int place) => Math.Clamp(place, 0, Math.Max(0, GetMapSize() - 1));

    // Without signs between the thousands, because what stands there is read again.
    static int Read(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

    // Whoever types sees his own figures until he is done.
    static void Show(TextField field, ref int number, int shown)
    {
        if (field.IsFocused) return;
        number = shown;
        field.SetSilently($"{shown}");
    }
}
