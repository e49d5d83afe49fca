using static Ostrevalde.Game.Ui.AlertIndicator;

namespace Ostrevalde.Game.Ui;

/// <summary>The ways to everything that is no place: a panel that folds away, and the buttons that stay.</summary>
public sealed class HubRoot : View, IStepped
{
    /// <summary>The part of the remaining way that the panel covers in a frame.</summary>
    const float speed = 0.3f;

    static WindowController Windows => WindowController.Instance;

    Component hubList;
    Picture hubArrow;
    Tile toggle, build, world, town;
    HubAlerter alerter;
    bool goTowardsMax, animate;

    protected override Component Build(Layout ui) => ui.Row(
    [
        hubList = ui.Fold(
        [
            Way(ui, "inbox", Window.Type.Inbox).Alerting(AlertType.Inbox).Named("HubInbox"),
            Way(ui, "backpack", Window.Type.Inventory),
            Way(ui, "heroes", Window.Type.HeroList).Alerting(AlertType.HeroUpgrade),
            ui.Tile(Kit.Float, Ground.Night, "guild", "text_hud_guild", ActionGuild).Alerting(AlertType.Guild),
            Way(ui, "rankings", Window.Type.Rankings),
            Way(ui, "options", Window.Type.Options),
        ]),
        toggle = ui.ArrowTile(hubArrow = ui.Icon(Signs.Arrow, 20), ActionToggle).Named("HubToggle"),
        Way(ui, "quests", Window.Type.Quests, 72).Alerting(AlertType.Quest, "QuestAlert"),
        build = Way(ui, "build", Window.Type.Construction, 72).Alerting(AlertType.Building, "BuildAlert").Named("HubBuild"),
        world = ui.Tile(Kit.Paper, Ground.Paper, "map", "text_hud_world", ActionWorld, 72).Named("HubKingdom"),
        town = ui.Tile(Kit.Paper, Ground.Paper, "town", "text_hud_town", ActionTown, 72).Named("HubTown"),
    ]);

    static Tile Way(Layout ui, string icon, Window.Type window, float size = 64) =>
        ui.Tile(Kit.Float, Ground.Night, icon, "text_hud_" + icon, () => Windows.Open(null, window), size, window.ToString());

    protected override void OnFirstEnabled()
    {
        (hubList.Rect.OwnWidth, hubArrow.Angle) = (0, 180);
        alerter = Object.Add(new HubAlerter(toggle.Badge, [.. hubList.Object.AllBelow<AlertIndicator>()]));
        ActionToggle();
    }

    public void Step()
    {
        var isAbroad = Windows.IsOpen(Window.Type.KingdomMap);
        (build.IsActive, world.IsActive, town.IsActive) = (!isAbroad, !isAbroad, isAbroad);
        if (!animate) return;
        var (now, target) = (hubList.Rect.OwnWidth!.Value, goTowardsMax ? hubList.Rect.Content!.MeasureWidth().Wanted : 0);
        animate = Math.Abs(target - now) > 1.5f;
        hubList.Rect.OwnWidth = animate ? now + (target - now) * speed : target;
    }

    void ActionToggle()
    {
        (animate, goTowardsMax) = (true, !goTowardsMax);
        alerter.SetHubOpen(goTowardsMax);
        hubArrow.Angle = goTowardsMax ? 0 : 180;
    }

    static void ActionWorld() => Windows.Open(null, Window.Type.KingdomMap);
    static void ActionTown() => Windows.Open(null, Window.Type.TownMap);
    static void ActionGuild() => Windows.Open(null, Window.Type.GuildPopup);
}
