using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Quests;
using Ostrevalde.Game.Social;
using Ostrevalde.Game.Store;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Session;

/// <summary>What happens once in every run, before anything is shown or asked.</summary>
public static class AppInitializer
{
    public static bool Initialized { get; private set; }

    /// <summary>For the main screen, which may be there before the managers.</summary>
    public static void RunWhenInitialized(this Component component, Action action) => component.Run(AwaitInit(action));

    public static IEnumerator<Wait> Init()
    {
        if (Initialized) yield break;
        CommandLineArgumentChecker.Check();
        ServerManager.Init();
        CreateManagers();
        ApplyOptions();
        Initialized = true;
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> AwaitInit(Action action)
    {
        if (!Initialized) yield return Wait.Until(() => Initialized);
        action();
    }

    // In this order, because each follows the events of others from its creation on.
    static void CreateManagers()
    {
        RequestActivityMonitor.Create();
        ContentHandler.Create();
        SoundHandler.Create();
        UserManager.Create();
        GameResourceManager.Create();
        BackpackManager.Create();
        InventoryManager.Create();
        BuildingManager.Create();
        UnitManager.Create();
        TimeSkipManager.Create();
        KingdomMapManager.Create();
        LandKeeper.Create();
        BuffManager.Create();
        ResearchManager.Create();
        VersionManager.Create();
        GameTimeSynchronizer.Create();
        GuildManager.Create();
        QuestManager.Create();
        HeroManager.Create();
        CampaignManager.Create();
        ServerMessageHandler.Create();
        StoreManager.Create();
        InboxManager.Create();
        UserProfileManager.Create();
        SessionInitializer.Create();
        SessionMaintainer.Create();
        Analytics.Create();
        IAPManager.Create();
        FacebookManager.Create();
        SingularManager.Create();
    }

    static void ApplyOptions()
    {
        var host = World.Current.Host;
        host.FramesPerSecond = AppOptions.FramesPerSecond;
        if (host.Quality != AppOptions.QualitySetting) host.Quality = AppOptions.QualitySetting;
    }
}

/// <summary>Several players on one computer start the game with "-debugid" and a word of their own.</summary>
public static class CommandLineArgumentChecker
{
    public static void Check()
    {
        var arguments = World.Current.Host.Arguments;
        var last = arguments.Zip(arguments.Skip(1)).LastOrDefault(pair => pair.First == "-debugid").Second;
        if (!string.IsNullOrEmpty(last)) SaveManager.KeySuffix = last;
    }
}
