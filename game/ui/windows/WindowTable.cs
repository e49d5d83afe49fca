using static Ostrevalde.Game.Ui.HideableElement.Type;
using static Ostrevalde.Game.Ui.Window.ExclusivityFlag;
using Hidden = Ostrevalde.Game.Ui.HideableElement.Type;

namespace Ostrevalde.Game.Ui;

/// <summary>Each domain has one class of this kind: it says which window class belongs to which type, and which rows its lists have.</summary>
public interface IWindowFile : IRegistryFile;

/// <summary>How each type of window behaves beside others, and which class it is.</summary>
public static class WindowTable
{
    /// <param name="Group">Throws away the window of the same group, so only windows that replace each other have one.</param>
    /// <param name="Hides">Parts of the main screen that vanish while it is open.</param>
    /// <param name="Zooms">Opens and closes with a short zoom.</param>
    /// <param name="Dims">Dims what lies below, and keeps the wheel from the map.</param>
    /// <param name="Yields">Closes as soon as another window opens over it.</param>
    /// <param name="Floats">Drawn above the main screen; the maps lie below it.</param>
    sealed record Rules(Hidden[] Hides, Window.ExclusivityFlag Group = Window.ExclusivityFlag.None, bool Zooms = true, bool Dims = true, bool Yields = false, bool Floats = true);

    static readonly Hidden[] nothing = [], rewards = [Hub, Rewards, CriticalRewards], sides = [.. rewards, Hidden.Chat, Operation0], everything = [.. sides, Player, Resources];

    static readonly Dictionary<Window.Type, Rules> rules = new()
    {
        // Maps, and the bars above them.
        [Window.Type.TownMap] = new(nothing, Screen, Zooms: false, Dims: false, Floats: false),
        [Window.Type.KingdomMap] = new(nothing, Screen, Zooms: false, Dims: false, Floats: false),
        [Window.Type.Construction] = new([Hub, Hidden.Chat], Map, Zooms: false),
        [Window.Type.ButtonGroupAction] = new(nothing, Map, Zooms: false, Dims: false, Yields: true),
        [Window.Type.ButtonGroupAccept] = new(sides, Map, Zooms: false, Dims: false),
        [Window.Type.ExpeditionInfo] = new(nothing, KingdomTile, Zooms: false, Dims: false),

        // Places on the map, and whoever is sent there.
        [Window.Type.KingdomTileGeneric] = new(nothing, KingdomTile),
        [Window.Type.KingdomMonster] = new(rewards, KingdomTile),
        [Window.Type.KingdomArmyPicker] = new(sides, MapArmy),
        [Window.Type.GuildSupply] = new(nothing, MapArmy),

        // Buildings, beside the town.
        [Window.Type.BuildingGeneric] = new(rewards),
        [Window.Type.BuildingWall] = new(rewards),
        [Window.Type.BuildingInfirmary] = new(rewards),

        // Large windows.
        [Window.Type.Inbox] = new(sides),
        [Window.Type.InboxDetailsStackable] = new(sides),
        [Window.Type.InboxDetailsBattle] = new(sides),
        [Window.Type.InboxDetailsMail] = new(sides),
        [Window.Type.InboxDetailsScout] = new(sides),
        [Window.Type.InboxDetailsHunt] = new(sides),
        [Window.Type.BattleReport] = new(sides),
        [Window.Type.Chat] = new(sides),
        [Window.Type.GuildMain] = new(sides),
        [Window.Type.GuildDiplomacy] = new(sides),
        [Window.Type.GuildJoin] = new(sides),
        [Window.Type.GuildRally] = new(sides),
        [Window.Type.GuildRallyDetails] = new(sides),
        [Window.Type.GuildHelp] = new(sides),
        [Window.Type.GuildGift] = new(sides),
        [Window.Type.GuildMembersList] = new(sides),
        [Window.Type.GuildMilitaryAssist] = new(sides),
        [Window.Type.GuildLogoDesign] = new(sides),
        [Window.Type.GuildRankings] = new(sides),
        [Window.Type.Rankings] = new(sides),
        [Window.Type.BuildingLevelStat] = new(sides),
        [Window.Type.BuildingSpecialStat] = new(sides),
        [Window.Type.HeroSelect] = new(sides),
        [Window.Type.ArmyOwnStatusList] = new(sides),
        [Window.Type.ArmyEnemyStatusList] = new(sides),
        [Window.Type.Quests] = new(sides),
        [Window.Type.UserProfile] = new(sides),
        [Window.Type.CampaignStageReward] = new(sides),
        [Window.Type.CampaignHeroSelect] = new(sides),
        [Window.Type.Inventory] = new(everything),
        [Window.Type.ResourceStockpile] = new(everything),

        // Full windows.
        [Window.Type.TechnologyTree] = new(everything, Zooms: false),
        [Window.Type.HeroList] = new(everything, Zooms: false),
        [Window.Type.HeroDetails] = new(everything, Zooms: false),
        [Window.Type.HeroLeaderSelect] = new(everything, Zooms: false),
        [Window.Type.Shop] = new(everything, Zooms: false),
        [Window.Type.Campaign] = new(everything, Screen, Zooms: false, Dims: false),
        [Window.Type.CampaignChapter] = new(everything, Zooms: false),
        [Window.Type.ChooseRace] = new(nothing, Zooms: false),
        [Window.Type.Debug] = new(nothing, Zooms: false, Dims: false),

        // The operations list takes no part in the end of the tutorial.
        [Window.Type.CreateUser] = new([.. everything.Except([Operation0])]),
    };

    static readonly Rules ordinary = new(nothing);
    static readonly Dictionary<Window.Type, Func<Window>> classes = [];

    static WindowTable() => RegistryFiles.AddAll<IWindowFile>();

    /// <summary>Says which class a type is. It is made when the window is first needed.</summary>
    public static void Add(Window.Type type, Func<Window> make) => classes.Add(type, make);

    /// <summary>Whether somebody has written this window yet.</summary>
    public static bool Has(Window.Type type) => classes.ContainsKey(type);

    /// <summary>The template of a list's rows.</summary>
    public static void AddRow(string id, Func<View> make) => Templates.Add(id, () => new Layout().Make(make()).Object);

    internal static T CreateRow<T>(string template, string id, SceneObject parent) where T : View =>
        CreationHelper.Spawn<T>(template, $"{template}|{id}", parent) ?? throw new InvalidOperationException($"No row of this kind is registered: {template}.");

    public static Window Create(Window.Type type) =>
        classes.TryGetValue(type, out var make) ? Prepare(type, make()) : throw new InvalidOperationException($"No window is registered for {type}.");

    /// <summary>Gives a window the rules of its type and builds it. The tutorial makes its variants so.</summary>
    public static Window Prepare(Window.Type type, Window window)
    {
        var rule = rules.GetValueOrDefault(type, ordinary);
        window.windowType = type;
        (window.exclusivityFlag, window.blockedHideableElements) = (rule.Group, rule.Hides);
        (window.animatedOpenClose, window.useBlend, window.closeWhenOverlayed, window.canvasBased) = (rule.Zooms, rule.Dims, rule.Yields, rule.Floats);
        return new Layout().Make(window);
    }
}
