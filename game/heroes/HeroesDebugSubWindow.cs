using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Heroes;

/// <summary>The console's page about all heroes there are. The editor stands beside it.</summary>
public sealed partial class HeroesDebugSubWindow : DebugSubWindow
{
    const float Width = 120;
    const string ExpItem = "exp_flask_1";

    bool leaderDetails;
    string modelToShow = GameConstants.HeroPlaceholderId;

    static HeroManager Heroes => HeroManager.Instance;
    static BackpackManager Backpack => BackpackManager.Instance;
    static InventoryManager Inventory => InventoryManager.Instance;

    public override string Name => "Heroes";

    protected override void OnDisabled()
    {
        heroIdToEdit = null;
        isResetting = false;
    }

    public override void OnGUI(IGui gui)
    {
        using (gui.Row())
        {
            if (gui.Button("Refresh heroes")) Heroes.LoadHeroes();
            gui.Toggle(ref leaderDetails, "Toggle leader details", "Toggle leader details");
            gui.Space();
            gui.Box($"Station slots: {Heroes.GetUsedStationSlots()}/{Heroes.unlockedStationSlots}");
            if (gui.Button("Clear")) Heroes.SetStationedHeroes([]);
        }
        DrawPreview(gui);
        if (leaderDetails) DrawLeader(gui);
        if (heroIdToEdit is not null) DrawEditor(gui, heroIdToEdit);
        using (gui.Row())
        {
            gui.Box("Heroes");
            if (gui.Choice("Select All", heroIdToEdit == All)) Edit(All);
        }
        using var list = gui.Scroll();
        foreach (var kind in Heroes.GetHeroesContent().OrderByDescending(kind => Heroes.IsHeroUnlocked(kind.id)))
            DrawHero(gui, kind, Heroes.GetHero(kind.id));
    }

    /// <summary>Puts any model on the turntable of the window that is open.</summary>
    void DrawPreview(IGui gui)
    {
        using var row = gui.Row();
        modelToShow = gui.Field(modelToShow);
        if (gui.Button("Show model") && World.Stage.Object.GetBelow<ModelPreviewer>() is { } preview)
            preview.ShowModel(modelToShow);
    }

    static void DrawLeader(IGui gui)
    {
        gui.Box($"Leader: {Heroes.GetLeader()?.id ?? "None"}");
        var skills = Heroes.leaderEffects.ToPrintableString(PrintDir.Vertical);
        gui.Box(Heroes.GetLeader() is null ? "No leader selected" : $"Skills: {skills}");
    }

    void DrawHero(IGui gui, HeroContent kind, Hero? hero)
    {
        using (gui.Row())
        {
            gui.Box(hero is { owned: true } ? "Owned" : "Not owned", width: Width);
            if (hero is { owned: true }) DrawState(gui, hero);
        }
        using (gui.Row()) DrawKind(gui, kind);
        using (gui.Row())
        {
            if (Heroes.GetHeroUpgradeOperation(kind.id) is { } upgrade)
                gui.Box($"Upgrading, time left: {upgrade.GetRemainingSeconds()}s");
            else if (Heroes.GetNextUpgradeCost(kind.id) is { } souls)
                DrawUpgrade(gui, kind.id, souls, hero is { owned: true });
            gui.Space();
            if (hero is { owned: true }) DrawDeeds(gui, hero);
        }
        gui.Space(20);
    }

    static void DrawState(IGui gui, Hero hero)
    {
        gui.Box(hero.instanceId);
        gui.Box($"Lvl: {hero.level} Exp: {hero.exp}");
        gui.Box($"Grade: {hero.grade}");
        gui.Box($"Rank: {hero.rank}");
        gui.Box($"State: {hero.status}");
        if (hero.leader) gui.Box("Leader / Stationed");
        else
        {
            if (gui.Button("Leaderify")) Heroes.SetLeader(hero.instanceId);
            DrawStation(gui, hero);
        }
    }

    static void DrawStation(IGui gui, Hero hero)
    {
        var slots = Heroes.GetStationedHeroes(withLeader: true);
        if (hero.stationed)
        {
            if (gui.Button("Unstation")) Heroes.SetStationedHeroes(slots.Where(slot => slot.Value != hero).ToDictionary());
        }
        else if (slots.Count >= Heroes.unlockedStationSlots) gui.Box("Cant station");
        else if (gui.Button("Station"))
        {
            var free = Enumerable.Range(0, Heroes.GetTotalStationSlots()).First(slot => !slots.ContainsKey(slot));
            slots[free] = hero;
            Heroes.SetStationedHeroes(slots);
        }
    }

    static void DrawKind(IGui gui, HeroContent kind)
    {
        gui.Box(Souls(kind), width: Width);
        gui.Box(kind.id);
        gui.Box($"Sub type: {kind.subType}");
        gui.Box($"Might: {kind.might}");
    }

    static string Souls(HeroContent kind)
    {
        if (kind.gradeCosts is not [var first, ..]) return "Invalid souls";
        if (Heroes.GetNextUpgradeCost(kind.id) is { } next)
            return $"Souls: {Inventory.GetItemQuantity(next.id)} / {next.quantity}";
        return $"Souls {Inventory.GetItemQuantity(first.itemNeeded.id)}";
    }

    static void DrawUpgrade(IGui gui, string id, ItemStack souls, bool isOwned)
    {
        var owned = Inventory.GetItemQuantity(souls.id);
        if (gui.Button(isOwned ? "Upgrade" : "Buy", enabled: owned >= souls.quantity, width: Width)) Heroes.UpgradeHero(id);
        if (gui.Button("Reset souls")) Backpack.DebugSetItems([new(souls.id, 0)]);
        if (gui.Button("Add 10 souls")) Backpack.DebugSetItems([new(souls.id, owned + 10)]);
        if (owned < souls.quantity && gui.Button($"Add {souls.quantity - owned} souls"))
            Backpack.DebugSetItems([new(souls.id, souls.quantity)]);
    }

    void DrawDeeds(IGui gui, Hero hero)
    {
        if (gui.Button($"Add exp: {ExpItem}", enabled: Inventory.HasItem(ExpItem, 1)))
            Heroes.UseExpItem(hero.id, new(ExpItem, 1));
        if (gui.Choice("Edit", heroIdToEdit == hero.id)) Edit(hero.id);
    }
}
