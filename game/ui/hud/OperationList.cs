namespace Ostrevalde.Game.Ui;

/// <summary>What is being built, trained, researched and healed.</summary>
/// <remarks>Windows that block one of its types leave only as many rows as the type says.</remarks>
public sealed class OperationList : View
{
    Rows<OperationDisplay> operationDisplays;
    Picture minimizeArrow;

    protected override Component Build(Layout ui) => ui.Operations([operationDisplays = ui.Rows<OperationDisplay>("operation_display")], minimizeArrow = ui.Icon(Signs.Arrow, 16), ActionToggle).Named("OperationList");

    void ActionToggle() { }
}
