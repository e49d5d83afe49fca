using static Ostrevalde.Client.HideableElement.Type;
using static Ostrevalde.Client.Window.ExclusivityFlag;
using Hidden = Ostrevalde.Client.HideableElement.Type;

namespace Ostrevalde.Client;

/// <summary>How a type of window behaves beside others.</summary>
/// <param name="Hides">Parts of the main screen that vanish while it is open.</param>
/// <param name="Group">Throws away the window of the same group, so only windows that replace each other have one.</param>
/// <param name="Zooms">Opens and closes with a short zoom.</param>
/// <param name="Dims">Dims what lies below, and keeps the wheel from the map.</param>
/// <param name="Yields">Closes as soon as another window opens over it.</param>
/// <param name="Floats">Drawn above the main screen; the maps lie below it.</param>
/// <param name="Asks">Has to be seen before presses do anything.</param>
/// <param name="Stays">The player has business of his own there, which goes on when a window below closes.</param>
public sealed record WindowRules(
    Hidden[] Hides, Window.ExclusivityFlag Group = Window.ExclusivityFlag.None, bool Zooms = true, bool Dims = true,
    bool Yields = false, bool Floats = true, bool Asks = false, bool Stays = false)
{
    static readonly Hidden[] rewards = [Hub, Rewards, CriticalRewards], sides = [.. rewards, Hidden.Chat, Operation0];

    public static readonly WindowRules
        Small = new([]),
        /// <summary>Asks or tells something, often where the player has just pressed.</summary>
        Question = Small with { Asks = true },
        /// <summary>Stands beside the map, which stays in use.</summary>
        Beside = new(rewards),
        Large = new(sides),
        /// <summary>Brings its own figures of what the player owns.</summary>
        Owning = new([.. sides, Player, Resources]),
        /// <summary>Covers the whole screen.</summary>
        Full = Owning with { Zooms = false },
        Map = new([], Screen, Zooms: false, Dims: false, Floats: false),
        /// <summary>A strip or some buttons above a map.</summary>
        Bar = new([], Window.ExclusivityFlag.Map, Zooms: false, Dims: false);
}

/// <summary>Knows the class of each type of window, and its rules. Each domain adds its own.</summary>
public static class WindowTable
{
    static readonly Dictionary<Window.Type, WindowRules> rules = [];
    static readonly Dictionary<Window.Type, Func<Window>> classes = [];

    static WindowTable() => Domains.Know();

    /// <summary>Says which class a type is. It is made when the window is first needed.</summary>
    public static void Add(Window.Type type, WindowRules how, Func<Window> make)
    {
        rules.Add(type, how);
        classes.Add(type, make);
    }

    /// <summary>Whether somebody has written this window yet.</summary>
    public static bool Has(Window.Type type) => classes.ContainsKey(type);

    public static Window Create(Window.Type type) =>
        classes.TryGetValue(type, out var make)
            ? Prepare(type, make()) : throw new InvalidOperationException($"No window is registered for {type}.");

    /// <summary>Gives a window the rules of its type and builds it. The tutorial makes its variants so.</summary>
    public static Window Prepare(Window.Type type, Window window)
    {
        var rule = rules.GetValueOrDefault(type, WindowRules.Small);
        window.windowType = type;
        window.exclusivityFlag = rule.Group;
        window.blockedHideableElements = rule.Hides;
        window.animatedOpenClose = rule.Zooms;
        window.useBlend = rule.Dims;
        window.closeWhenOverlayed = rule.Yields;
        window.canvasBased = rule.Floats;
        window.isQuestion = rule.Asks;
        window.staysOpen = rule.Stays;
        return new Layout().Make(window);
    }
}
