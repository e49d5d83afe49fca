using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

partial class QuestWindow
{
    Tabs<QuestType> tabs;
    QuestTabMain main;
    QuestTabRecurring recurring;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_hud_quests",
    [
        tabs = ui.Tabs<QuestType>("text_quests_", ActionSwitch, page:
        [
            main = ui.Make(new QuestTabMain()).Grow(),
            recurring = ui.Make(new QuestTabRecurring()).Grow(),
        ]),
    ]);
}
