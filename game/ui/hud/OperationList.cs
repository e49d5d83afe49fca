namespace Ostrevalde.Game.Ui;

/// <summary>What is being built, trained, researched and healed. It folds away, and stays so after a restart.</summary>
public sealed class OperationList : View
{
    public sealed record Operation(string Id, string Icon, string Text, float Progress = 0, string TimeLeft = "", Action? SpeedUp = null, Action? Help = null);

    const string MaxedKey = "OperationListMaxed";

    /// <summary>These rows stay while nothing runs, so that the player finds his way.</summary>
    static readonly (string Type, string Icon)[] idle = [("BuildingBuild", "build"), ("TroopTrain", "train"), ("Research", "research")];

    readonly int[] blockStack = new int[6];
    IReadOnlyList<Operation> operations = [];
    Component list;
    Rows<OperationDisplay> operationDisplays;
    Picture minimizeArrow;

    protected override Component Build(Layout ui) => ui.Operations(list = ui.Rows<OperationDisplay>("operation_display", gap: 0), minimizeArrow = ui.Icon(Signs.Arrow, 16), ActionToggle).Named("OperationList");

    protected override void OnAdded()
    {
        operationDisplays = list.Object.Get<Rows<OperationDisplay>>()!;
        Object.Add(new Blocks(this));
        Show([.. idle.Select(row => new Operation(row.Type, row.Icon, LocalizationManager.GetText("text_operation_idle_" + row.Type)))]);
    }

    protected override void OnFirstEnabled() => Fold(World.Host.Settings.Read(MaxedKey) == "0");

    public void Show(IReadOnlyList<Operation> newOperations)
    {
        operations = newOperations;
        Refresh();
    }

    void Refresh()
    {
        var limit = Array.FindIndex(blockStack, count => count > 0);
        var shown = limit < 0 ? operations : operations.Take(limit);
        operationDisplays.Show(shown, operation => operation.Id, (row, operation) => row.Show(operation));
        IsActive = limit != 0 && operations.Count > 0;
    }

    void ActionToggle()
    {
        World.Host.Settings.Write(MaxedKey, list.IsActive ? "0" : "1");
        Fold(list.IsActive);
    }

    void Fold(bool isFolded)
    {
        list.IsActive = !isFolded;
        minimizeArrow.Angle = isFolded ? 90 : 270;
    }

    /// <summary>A window that blocks one of the numbered types leaves that many rows; any other block hides all.</summary>
    sealed class Blocks(OperationList owner) : HideableElement([.. Enum.GetValues<Type>().Where(type => type is >= Type.Operation0 and <= Type.Operation5)])
    {
        public override void Block(Type targetBlock) => Count(targetBlock, 1);
        public override void Unblock(Type targetBlock) => Count(targetBlock, -1);

        void Count(Type type, int change)
        {
            owner.blockStack[type - Type.Operation0] += change;
            owner.Refresh();
        }
    }
}

/// <summary>One thing that runs, or that waits for the player.</summary>
public sealed class OperationDisplay : View
{
    OperationList.Operation? operation;
    Picture icon;
    LocalizedLabel displayText, displayTime;
    ProgressBar progress;
    Component running, buttonTimeSkip, buttonReqHelp;

    protected override Component Build(Layout ui) => ui.OperationRow(
    [
        icon = ui.Icon(),
        ui.Column([displayText = ui.SmallStrong(), running = ui.Row([progress = ui.Bar().Grow(), displayTime = ui.Small(tone: Tone.Bright)])], gap: 2).Grow(),
        buttonReqHelp = ui.SmallButton(Blue, "help", ActionRequestHelp),
        buttonTimeSkip = ui.SmallButton(Green, "skip", ActionTimeSkip),
    ]);

    public void Show(OperationList.Operation shown)
    {
        operation = shown;
        var isRunning = shown.TimeLeft != "";
        icon.Sprite = ResourceHandler.Instance.GetSprite(shown.Icon);
        icon.Tone = isRunning ? Tone.Bright : Tone.Quiet;
        displayText.Tone = isRunning ? Tone.Plain : Tone.Quiet;
        displayText.RefreshExplicit(shown.Text);
        displayTime.RefreshExplicit(shown.TimeLeft);
        progress.Progress = shown.Progress;
        (running.IsActive, buttonReqHelp.IsActive, buttonTimeSkip.IsActive) = (isRunning, shown.Help is not null, shown.SpeedUp is not null);
    }

    void ActionRequestHelp() => operation!.Help!();
    void ActionTimeSkip() => operation!.SpeedUp!();
}
