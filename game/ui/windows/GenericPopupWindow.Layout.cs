/*
 * Lays out the popup: a centred description on growing paper, then button cells that start empty.
 */
namespace Ostrevalde.Game.Ui;

partial class GenericPopupWindow
{
    LocalizedLabel description;
    Component buttons;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "",
    [
        ui.Paper([description = ui.Body(align: Align.Centre)]).Grow(),
        buttons = ui.Cells([], Grid.Gap),
    ]);
}
