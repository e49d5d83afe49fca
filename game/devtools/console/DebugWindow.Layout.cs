
namespace Ostrevalde.Game.Devtools;

partial class DebugWindow
{
    protected override Component Build(Layout ui)
    {
        var footer = ui.Tool(answers.Draw);
        footer.Object.Add(answers);
        return ui.Night([ui.Tool(DrawTabs), .. pages.Select(page => Page(ui, page)), footer]);
    }

    static Component Page(Layout ui, DebugSubWindow page)
    {
        var tool = ui.Tool(page.OnGUI).Grow();
        tool.Object.Add(page);
        return tool;
    }
}
