using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Devtools;

/// <summary>The laboratory's scene: the tester, and behind it the table on which its reports are replayed.</summary>
sealed class BattleLaboratory : View, IDragHandler, IStepped
{
    readonly UnitController replay = new();
    Component desk, bar;
    LocalizedLabel told;

    /// <summary>In an empty world. Content is loaded if it isn't there yet, but nobody logs in.</summary>
    public static void Open(World world) => world.Stage.Object.Place(new Layout().Make(new BattleLaboratory()).Object);

    protected override Component Build(Layout ui)
    {
        var laboratory = new ServerBattleTester(Visualize);
        var tester = ui.Tool(laboratory.OnGUI);
        tester.Object.Add(laboratory);
        told = ui.Strong();
        bar = ui.Night([ui.Row([ui.Button(Blue, "", ActionToggle, "cancel", "Back"), told])]);
        desk = ui.Night([tester.Grow()]);
        return ui.Layers([desk, ui.Column([ui.Row([bar, ui.Space()]), ui.Space()])]);
    }

    protected override void OnCreated()
    {
        World.Root.Place("Replay").Add(replay);
        World.Root.Place("Table").Add(new WarTable(replay));
        Show(isReplaying: false);
    }

    void IDragHandler.DragMoved(Pointer pointer) =>
        World.Root.GetBelow<AngledCameraHandler>()?.MoveCamera(new(pointer.Moved.X, -pointer.Moved.Y));

    void IStepped.Step() => told.RefreshExplicit(replay.CurrentRound is { } round ? Tell(round) : "The armies form up");

    static string Tell(ReplayRound round)
    {
        var stage = round.stage == BattleReport.BattleRound.Siege ? $"Siege, wall {round.wallHp:0}" : "Encounter";
        return $"Round {round.round}: {stage}, morale {round.attackArmy.morale} against {round.defenseArmy.morale}";
    }

    void Visualize(BattleReport report)
    {
        replay.Visualize(BattlePresentationInput.FromReport(report));
        Show(isReplaying: true);
    }

    void ActionToggle() => Show(isReplaying: false);

    void Show(bool isReplaying)
    {
        desk.IsActive = !isReplaying;
        bar.IsActive = isReplaying;
    }
}
