namespace Ostrevalde.Engine.Tests;

public class ControlTests : StageTest
{
    [Fact]
    public void A_slider_follows_the_pointer_and_can_be_set_silently()
    {
        var slider = Place("slider", 0, 0, 224, 30)
            .Add(new Slider(value => Said.Add($"{value}")) { Most = 10, IsWhole = true });
        World.Step(0.02);
        Press(112, 15);
        slider.SetSilently(3);
        Drag(new(72, 15), new(400, 15));
        slider.IsInteractable = false;
        Press(12, 15);
        Assert.Equal("5 6 10", string.Join(' ', Said));
    }

    [Fact]
    public void A_toggle_tells_only_of_real_changes()
    {
        var toggle = Place("toggle", 0, 0).Add(new Toggle(isOn => Said.Add($"{isOn}")));
        World.Step(0.02);
        toggle.SetSilently(true);
        toggle.IsOn = true;
        World.Stage.Press("toggle");
        Assert.Equal(["False"], Said);
    }

    [Theory]
    [InlineData(0.1, 1)]
    [InlineData(0.3, 0)]
    [InlineData(1.0, 2)]
    [InlineData(3.0, 35)]
    public void Holding_repeats_in_growing_steps(double seconds, long sum)
    {
        var total = 0L;
        Place("plus", 0, 0).Add(new Held(by => total += by));
        World.Step(0.02);
        Send(new PointerPressed(new(50, 50)));
        for (var time = 0.02; time < seconds - 0.01; time += 0.02) World.Step(0.02);
        Send(new PointerReleased(new(50, 50)));
        Assert.Equal(sum, total);
    }
}
