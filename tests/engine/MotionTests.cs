namespace Ostrevalde.Engine.Tests;

public class MotionTests : StageTest
{
    [Theory]
    [InlineData("In", 0.125f)]
    [InlineData("Out", 0.875f)]
    [InlineData("InOut", 0.5f)]
    [InlineData("Back", 1.0875f)]
    public void A_movement_takes_its_time_and_ends_exactly(string name, float middle)
    {
        var ease = typeof(Ease).GetMethod(name)!.CreateDelegate<Func<float, float>>();
        var seen = new List<float>();
        Place("thing", 0, 0).Add(new Layers()).Animate(1, seen.Add, ease);
        for (var i = 0; i < 6; i++) World.Step(0.25);
        Assert.Equal([0, middle, 1], [seen[0], seen[2], seen[^1]], (one, other) => Math.Abs(one - other) < 0.001f);
        Assert.Equal(5, seen.Count);
    }

    [Fact]
    public void An_animator_plays_from_any_point_at_any_speed()
    {
        Motion Motion(string name, float length, bool loops) =>
            new(name, length, _ => time => Said.Add($"{name} {time:0.00}"), loops);
        var animator = Place("thing", 0, 0).Add(new Animator(Motion("idle", 2, true), Motion("open", 4, false)));
        World.Step(1);
        World.Step(1.5);
        animator.Play("open", 0.5f, speed: 2);
        World.Step(0.5);
        World.Step(2);
        World.Step(2);
        Assert.Equal(["idle 0.50", "idle 0.25", "open 0.50", "open 0.75", "open 1.00"], Said);
        Assert.Equal((false, 2f, "open"), (animator.IsPlaying, animator.LengthOf("idle"), animator.State));
    }

    [Fact]
    public void A_curve_passes_through_its_points()
    {
        var curve = new Curve((0, 0), (0.5f, 1), (1, 0));
        Assert.Equal([0, 0.5f, 1, 0.5f, 0], new[] { -1, 0.25f, 0.5f, 0.75f, 2 }.Select(at => curve[at]));
    }
}
