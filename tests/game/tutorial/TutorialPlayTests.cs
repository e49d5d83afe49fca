using Ostrevalde.Game.Session;
using Ostrevalde.Game.Tutorial;

namespace Ostrevalde.Game.Tests.Tutorial;

/// <summary>The whole story, played by somebody who only presses where the light falls.</summary>
public class TutorialPlayTests : PlayTest
{
    static TutorialManager Tutorial => TutorialManager.Instance;

    [Theory]
    [InlineData("A", 1, 4)]
    [InlineData("B", 5, 6)]
    [InlineData("C", 5, 6)]
    [InlineData("A", 5, 6)]
    [InlineData("B", 7, 11)]
    public void The_light_leads_through_the_story(string group, int from, int to)
    {
        SaveManager.SaveFile(RemoteConfigService.FileName, $$"""{"tut_group": "{{group}}"}""");
        SaveManager.SetString("tutorial_state", $"{from}");
        Tutorial.IsShort = false;
        Press("Start");
        StepUntil("the story has begun", () => World.Scene == GameConstants.SceneNameMain && !Loader.Exists);
        StepUntil($"{(TutorialSteps)to} is reached", () =>
        {
            // Nobody presses in every frame.
            if (World.Frame % 3 == 0) PressWhereTheLightFalls();
            return (int)Tutorial.State == to;
        }, within: 120);
        Assert.Equal(group, TutorialController.Instance.ABVariant);
    }

    void PressWhereTheLightFalls()
    {
        var light = World.Stage.Object.GetBelow<TutorialOverlay>()?.Light ?? SKRect.Create(World.Stage.Width, Stage.Height);
        var place = new SKPoint(light.MidX, light.MidY);
        World.Input.Add(new PointerMoved(place));
        World.Input.Add(new PointerPressed(place));
        // The rams are dragged into the army.
        if (Tutorial is { State: TutorialSteps.Attack, Step: 3 } && TutorialController.Instance.ABVariant != "B")
            for (var x = place.X; x < World.Stage.Width; x += 100) World.Input.Add(new PointerMoved(place = place with { X = x }));
        World.Input.Add(new PointerReleased(place));
    }
}
