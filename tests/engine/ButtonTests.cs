namespace Ostrevalde.Engine.Tests;

public class ButtonTests : StageTest
{
    Button Place(string name, float x, float y)
    {
        var button = Place(name, x, y, 100).Add(new Button(() => Said.Add(name)));
        World.Step(0.1);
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
        Send(new PointerPressed(new(downX, downY)), new PointerReleased(new(upX, upY)));
        Assert.Equal(pressed, string.Join(' ', Said));
    }

    [Fact]
    public void The_highest_canvas_is_touched_first_wherever_it_stands()
    {
        Place("A", 0, 0).Object.Add(new Canvas(2));
        Place("B", 0, 0).Object.Add(new Canvas(1));
        Assert.Equal("A", World.Stage.Find(new(50, 50))!.Name);
        World.Stage.Object.Find("A")!.Add(new CanvasGroup { BlocksPresses = false });
        Assert.Equal("B", World.Stage.Find(new(50, 50))!.Name);
    }

    [Fact]
    public void A_button_works_when_all_its_owners_agree()
    {
        var button = Place("A", 0, 0);
        button.SetInteractable("one", false);
        button.SetInteractable("two", false);
        button.SetInteractable("one", true);
        button.Press();
        Assert.Contains("disabled", Assert.Throws<InvalidOperationException>(() => World.Stage.Press("A")).Message);
        button.SetInteractable("two", true);
        var group = World.Stage.Object.Add(new CanvasGroup { IsInteractable = false });
        Assert.False(button.IsInteractable);
        group.IsInteractable = true;
        World.Stage.Press("A");
        Assert.Equal(["A"], Said);
    }

    [Fact]
    public void A_press_by_name_says_why_it_fails()
    {
        string Reason() => Assert.Throws<InvalidOperationException>(() => World.Stage.Press("A")).Message;
        Assert.Equal("No element A is shown.", Reason());
        var button = Place("A", 0, 0);
        var cover = Place("Cover", 0, 0);
        Assert.EndsWith("is covered by /Stage/Cover.", Reason());
        cover.IsActive = false;
        button.IsActive = false;
        Assert.Equal("No element A is shown.", Reason());
        button.IsActive = true;
        Assert.Null(World.Stage.WhyNotPress("Stage/A", out _));
        Assert.NotNull(World.Stage.WhyNotPress("B/A", out _));
        button.Rect.Pin = new(0, 0, 0, 0, -200, 0);
        Assert.EndsWith("lies outside of the window.", Reason());
    }
}
