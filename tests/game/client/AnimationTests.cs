namespace Ostrevalde.Game.Tests.Client;

/// <summary>Small movements that draw the eye.</summary>
public class AnimationTests : GameTest
{
    static readonly Motion idle = new("idle01", 2, _ => _ => { }, Loops: true), other = idle with { Name = "idle" };

    Animator Stand(Component desyncer, float x)
    {
        var thing = World.Root.Place("Figure");
        thing.Transform.Position = new(x, 0, 0);
        thing.Add(desyncer);
        return thing.Add(new Animator(idle, other));
    }

    [Fact]
    public void Equal_figures_move_out_of_step_but_one_place_always_looks_alike()
    {
        Animator[] figures = [Stand(new AnimatorDesyncer(), 1), Stand(new AnimatorDesyncer(), 1),
            Stand(new AnimatorDesyncer(), 2), Stand(new AnimatorRandomDesyncer(), 1)];
        World.Step(0);
        World.Step(0);
        Assert.Equal([0.755f, 0.755f, 0.51f], figures.Take(3).Select(figure => MathF.Round(figure.Time, 3)));
        Assert.Equal(["idle01", "idle01", "idle01", "idle"], figures.Select(figure => figure.State));
        Assert.Equal(3, figures.Skip(1).Select(figure => figure.Time).Distinct().Count());
    }

    [Fact]
    public void One_of_two_pictures_fades_while_the_other_shines_and_they_turn_against_each_other()
    {
        var (one, two) = (new Layout().Icon(), new Layout().Icon());
        World.Stage.Object.Place(one.Object);
        World.Stage.Object.Place(two.Object).Add(new BlinkAnimation(one, two, speed: MathF.PI, rotSpeed: 90));
        World.Step(0.5);
        Assert.Equal((255, 0, 45f, 0f), (one.Tint.Alpha, two.Tint.Alpha, one.Angle, MathF.Round(two.Angle, 3)));
        World.Step(1);
        Assert.Equal((0, 255, 45f, -90f), (one.Tint.Alpha, two.Tint.Alpha, MathF.Round(one.Angle, 3), two.Angle));
    }

    [Fact]
    public void Flames_grow_by_a_tenth_at_most_and_each_in_its_own_time()
    {
        Transform[] fires = [.. Enumerable.Range(0, 3).Select(_ => World.Root.Place("Fire").Transform)];
        World.Root.Place("Fires").Add(new FireWaver(fires));
        for (var i = 0; i < 50; i++)
        {
            World.Step(0.1);
            Assert.All(fires, fire => Assert.InRange(fire.LocalScale.X, 0.999f, 1.101f));
            Assert.Equal(3, fires.Select(fire => fire.LocalScale.X).Distinct().Count());
        }
    }
}
