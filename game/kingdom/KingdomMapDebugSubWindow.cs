using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The console's page about the kingdom's map. Its marches stand in a column of their own.</summary>
public sealed partial class KingdomMapDebugSubWindow : DebugSubWindow
{
    /// <summary>Far more than a crowded kingdom has.</summary>
    const int MostDummies = 10_000;

    string dummyCount = "100";
    KingdomMapPoint relocationPoint = new(0, new());

    static KingdomMapManager Map => KingdomMapManager.Instance;
    static TownRelocator Relocation => Map.Relocation;

    public override string Name => "Kingdom";

    static DummyExpeditionGenerator Dummies =>
        Map.Object.GetBelow<DummyExpeditionGenerator>()
            ?? CreationHelper.SpawnScriptInstance<DummyExpeditionGenerator>(Map.Object);

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Scroll()) DrawMap(gui);
        using (gui.Scroll()) DrawExpeditions(gui);
    }

    void DrawMap(IGui gui)
    {
        gui.Box($"Current kingdom: {Map.CurrentMapFullId} [{(Map.IsMapMain ? "Main" : "Guest")}]");
        gui.Box($"Map ready: {Map.IsMapReady}");
        gui.Box($"Monster despawn: {Map.GetSecondsUntilMonstersDespawn()}");
        gui.Space(10);
        DrawDummies(gui);
        gui.Space(20);
        DrawChat(gui);
        gui.Space(20);
        gui.Box("Other");
        if (gui.Button("Debug clear locations")) Map.DebugClearLocations();
        if (gui.Button("Debug clear expeditions")) Map.DebugClearExpeditions();
        if (gui.Button("Load expeditions")) Map.LoadExpeditions();
        DrawEffects(gui);
        gui.Space(20);
        DrawRelocation(gui);
    }

    void DrawDummies(IGui gui)
    {
        gui.Box("Dummy expeditions");
        using (gui.Row())
        {
            if (gui.Button("Generate random expedition")) Generate(1, dummies => dummies.GenerateRandomExpeditions());
            if (gui.Button("Generate random expeditions circle"))
                Generate(1, dummies => dummies.GenerateExpeditionExplosion());
        }
        using var row = gui.Row();
        var isCount = int.TryParse(dummyCount, out var count) && count <= MostDummies;
        if (gui.Button("Generate random expeditions", enabled: isCount))
            Generate(count, dummies => dummies.GenerateRandomExpeditions());
        if (gui.Button("Generate random expeditions in area", enabled: isCount))
            Generate(count, dummies => dummies.GenerateRandomExpeditionsInArea(Map.LastLoadedArea));
        dummyCount = gui.Field(dummyCount);
    }

    static void Generate(int count, Action<DummyExpeditionGenerator> generate)
    {
        var dummies = Dummies;
        dummies.expeditionsToGenerate = count;
        dummies.mapFullId = Map.CurrentMapFullId ?? dummies.mapFullId;
        generate(dummies);
    }

    // Until the server is asked about the land again.
    static void DrawEffects(IGui gui)
    {
        using var row = gui.Row();
        if (gui.Button("Make everything burn")) ChangeFields(field => field.isOnFire = true);
        if (!gui.Button("Turn on random effects")) return;
        ChangeFields(field =>
        {
            var effect = World.Current.Random.Next(3);
            field.isOnFire = effect == 0;
            field.isSmoking = effect == 1;
            field.isShielded = effect == 2;
        });
    }

    static void ChangeFields(Action<KingdomMapLocation> change)
    {
        Map.GetAllLocations().ForEach(change);
        KingdomMapManager.LocationsChangedEvent.Invoke();
    }

    void DrawRelocation(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Relocation");
            if (gui.Button($"Debug mode: {Relocation.DebugMode}")) Relocation.DebugMode = !Relocation.DebugMode;
        }
        gui.Box($"Can relocate: {Relocation.CanRelocateTown()}");
        using (gui.Row())
        {
            gui.Box("Coords (KXY)");
            if (gui.Button("Insert current")) relocationPoint = Map.GetLocalPlayerCastlePosition();
        }
        relocationPoint = gui.Place(relocationPoint);
        if (gui.Button("Relocate to coords with starter"))
            Relocation.RelocateTown(new(GameConstants.ItemRelocatorStarterId, 1), relocationPoint);
    }
}

static class PlaceWords
{
    extension(IGui gui)
    {
        /// <summary>Fields for the kingdom, x and y.</summary>
        public KingdomMapPoint Place(KingdomMapPoint point)
        {
            using var row = gui.Row();
            return new(Math.Max(1, gui.Number(point.kingdomId)),
                new(gui.Number(point.coords.x), gui.Number(point.coords.y)));
        }
    }
}
