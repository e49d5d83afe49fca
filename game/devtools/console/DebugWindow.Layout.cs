
namespace Ostrevalde.Game.Devtools;

partial class DebugWindow
{
    Component[] shownPages;

    protected override Component Build(Layout ui)
    {
        shownPages = [.. pages.Select(page => ui.Tool(page.OnGUI).Grow())];
        var footer = ui.Tool(answers.Draw);
        footer.Object.Add(answers);
        return ui.Night([ui.Tool(DrawTabs), .. shownPages, footer]);
    }
}
