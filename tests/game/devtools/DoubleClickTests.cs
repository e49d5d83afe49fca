using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Tests.Devtools;

/// <summary>Whoever presses twice means one press, whatever he presses.</summary>
public class DoubleClickTests : GameTest
{
    /// <summary>From one press to the next, and until nothing moves any more.</summary>
    const int Between = 4, Frames = 30;

    /// <summary>Whoever presses these twice turns two pages.</summary>
    static readonly string[] pages = ["GoBack", "GoNext", "Older", "Newer", "AutoSelectCycle"];

    /// <summary>Their buttons need more than what can be seen.</summary>
    static readonly string[] pictures = ["main, busy", "guild, none", "rankings, guilds"];

    static DoubleClickTests() => ArtFonts.Register();

    public static TheoryData<string> All => [.. Scenes.Played.Except(pictures)];

    [Theory, MemberData(nameof(All))]
    public void A_double_click_does_what_a_click_does(string scene)
    {
        Open(scene);
        // One of a kind will do.
        var places = Buttons().DistinctBy(button => KindOf(button.Object.Parent) + KindOf(button.Object))
            .Where(button => !pages.Contains(button.Object.Name) && button.Object.Get<Held>() is null)
            .Select(button => (Name: $"{button.Object.Parent}", Place: Middle(button))).ToArray();
        foreach (var (name, place) in places)
            Assert.Equal((name, Press(scene, place, times: 1)), (name, Press(scene, place, times: 2)));
    }

    static string? KindOf(SceneObject? thing) => thing?.Name.Split('|')[0];

    void Open(string scene)
    {
        EndProgram(new Host { Network = new SilentNetwork(), DataFolder = World.Host.DataFolder });
        VersionManager.Instance.serverVersion = VersionManager.Instance.contentVersion = "1";
        Assert.False(RequestActivityMonitor.Instance.IsAnyTagActive());
        Scenes.Open(scene);
        for (var frame = 0; frame < Frames; frame++) World.Step(1 / 30d);
    }

    IEnumerable<Control> Buttons() => World.Stage.Object.AllBelow<Control>().Where(button => button is Button or Toggle
        && button.Object.IsRunning && button.IsInteractable
        && World.Stage.Find(Middle(button))?.IsBelow(button.Object) == true);

    static SKPoint Middle(Control button) => new(button.Rect.OnCanvas().MidX, button.Rect.OnCanvas().MidY);

    /// <returns>What the server was asked for, and what is to be seen afterwards.</returns>
    string Press(string scene, SKPoint place, int times)
    {
        Open(scene);
        var seen = new List<string>();
        Follow(RequestQueue.RequestQueuedEvent, request => seen.Add(request.RequestMethod));
        for (var frame = 0; frame < Frames; frame++)
        {
            if (frame % Between == 0 && frame / Between < times)
            {
                World.Input.Add(new PointerPressed(place, Clicks: 1 + frame / Between));
                World.Input.Add(new PointerReleased(place));
            }
            World.Step(1 / 30d);
        }
        seen.AddRange(World.Stage.Object.AllBelow<Toggle>().Where(toggle => toggle.Object.IsRunning)
            .Select(toggle => $"{toggle.IsOn}"));
        seen.AddRange(World.Stage.Object.AllBelow<Label>().Where(label => label.Object.IsRunning)
            .Select(label => $"{label.Text} {label.Rect.OnCanvas().Location}"));
        return string.Join('\n', seen);
    }
}
