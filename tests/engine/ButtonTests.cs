namespace Ostrevalde.Engine.Tests;

public class ButtonTests
{
    readonly World world = new();
    readonly List<string> said = [];

    /// <summary>A square button of 100 units with its corner at the place.</summary>
    Button Place(string name, float x, float y, SceneObject? on = null)
    {
        var thing = (on ?? world.Stage.Object).Place(name);
        (thing.Rect.OwnWidth, thing.Rect.OwnHeight, thing.Rect.Pin) = (100, 100, new(0, 0, 0, 0, x, y));
        var button = thing.Add(new Button(() => said.Add(name)));
        world.Step(0.1);
        return button;
    }

    [Theory]
    [InlineData(50, 50, 60, 60, "A")]
    [InlineData(50, 50, 150, 150, "")]
    [InlineData(90, 90, 90, 90, "B")]
    [InlineData(500, 500, 50, 50, "")]
    public void A_press_counts_where_it_began_and_ended(float downX, float downY, float upX, float upY, string pressed)
    {
        Place("A", 0, 0);
        Place("B", 80, 80);
        world.Input.Add(new PointerPressed(new(downX, downY)));
        world.Input.Add(new PointerReleased(new(upX, upY)));
        world.Step(0.1);
        Assert.Equal(pressed, string.Join(' ', said));
    }

    [Fact]
    public void The_highest_canvas_is_touched_first_wherever_it_stands()
    {
        Place("A", 0, 0).Object.Add(new Canvas(2));
        Place("B", 0, 0).Object.Add(new Canvas(1));
        Assert.Equal("A", world.Stage.Find(new(50, 50))!.Name);
        world.Stage.Object.Find("A")!.Add(new CanvasGroup { BlocksPresses = false });
        Assert.Equal("B", world.Stage.Find(new(50, 50))!.Name);
    }

    [Fact]
    public void A_button_works_when_all_its_owners_agree()
    {
        var button = Place("A", 0, 0);
        button.SetInteractable("one", false);
        button.SetInteractable("two", false);
        button.SetInteractable("one", true);
        button.Press();
        Assert.Contains("disabled", Assert.Throws<InvalidOperationException>(() => world.Stage.Press("A")).Message);
        button.SetInteractable("two", true);
        var group = world.Stage.Object.Add(new CanvasGroup { IsInteractable = false });
        Assert.False(button.IsInteractable);
        group.IsInteractable = true;
        world.Stage.Press("A");
        Assert.Equal(["A"], said);
    }

    [Fact]
    public void A_press_by_name_says_why_it_fails()
    {
        string Reason() => Assert.Throws<InvalidOperationException>(() => world.Stage.Press("A")).Message;
        Assert.Equal("No element A is shown.", Reason());
        var button = Place("A", 0, 0);
        var cover = Place("Cover", 0, 0);
        Assert.EndsWith("is covered by /Stage/Cover.", Reason());
        cover.IsActive = false;
        button.IsActive = false;
        Assert.Equal("No element A is shown.", Reason());
        button.IsActive = true;
        button.Rect.Pin = new(0, 0, 0, 0, -200, 0);
        Assert.EndsWith("lies outside of the window.", Reason());
    }
}
