using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Tests.Devtools;

public class ScriptTests : GameTest
{
    readonly List<string> said = [];

    [Theory]
    [InlineData("press Bell;quit", "bell", null)]
    [InlineData("press Tower/Bell;sleep 0.5;quit", "bell", null)]
    [InlineData("wait Tower/Bell;quit", "", null)]
    [InlineData("# nothing;wait Bell;press Nix;press Bell", "",
        "Step 2: No element Nix is shown. What can be pressed: Bell")]
    [InlineData("type hello", "", "Step 1: 'hello' can't be typed: no field has the focus.")]
    [InlineData("drag 1 2 3", "", "Step 1: 'drag 1 2 3' is no step.")]
    [InlineData("press Trap", "", "Step 1: NotSupportedException: It snaps")]
    public void A_script_plays_until_it_quits_or_a_step_fails(string steps, string heard, string? failure)
    {
        // The first tower has no bell.
        World.Stage.Object.Place("Tower");
        var tower = World.Stage.Object.Place("Tower");
        Place(tower, "Bell", 0, () => said.Add("bell"));
        if (steps.Contains("Trap")) Place(tower, "Trap", 200, () => throw new NotSupportedException("It snaps"));
        var script = World.Root.Place("Script").Add(new Script(steps.Split(';')));
        StepUntil("the script ends", () => World.Host.HasQuit, within: 60);
        if (steps.Contains("Trap")) ExpectFault("It snaps");
        Assert.Equal((heard, failure), (string.Join(' ', said), script.Failure));
    }

    static void Place(SceneObject tower, string name, float x, Action pressed)
    {
        var thing = tower.Place(name);
        thing.Rect.OwnWidth = 100;
        thing.Rect.OwnHeight = 100;
        thing.Rect.Pin = new(0, 0, 0, 0, x, 0);
        thing.Add(new Button(pressed));
    }
}
