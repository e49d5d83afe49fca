using System.Numerics;
using SkiaSharp;

namespace Ostrevalde.Engine.Tests;

public class SpaceTests
{
    static readonly Mesh cube = new([new(new(-1, 0, -1), default, 0), new(new(1, 2, 3), default, 0)], []);

    readonly World world = new();

    Camera PlaceCamera(float size)
    {
        var camera = world.Root.Place("camera").Add(new Camera { Size = size });
        camera.Transform.LocalPosition = new(10, 40, -30);
        camera.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(0.8f));
        return camera;
    }

    [Theory]
    [InlineData(640, 360, 10, 0)]
    [InlineData(640, 0, 10, 62.5)]
    [InlineData(1280, 360, 98.8889, 0)]
    public void A_camera_finds_the_ground_under_a_point_and_the_point_over_the_ground(float x, float y, float groundX, float groundZ)
    {
        var camera = PlaceCamera(size: 50);
        var ground = camera.Through(new(x, y)).AtHeight(0)!.Value;
        Assert.Equal(groundX, ground.X, 0.01f);
        Assert.Equal(groundZ, ground.Z, 0.01f);
        var back = camera.ToCanvas(ground);
        Assert.Equal((x, y), (MathF.Round(back.X, 2), MathF.Round(back.Y, 2)));
    }

    [Fact]
    public void A_ray_that_leaves_the_ground_never_meets_it()
    {
        Assert.Null(new Ray(Vector3.UnitY, Vector3.UnitY).AtHeight(0));
        Assert.Null(new Ray(Vector3.UnitY, Vector3.UnitX).AtHeight(0));
    }

    [Fact]
    public void The_space_notes_where_still_things_change()
    {
        var thing = world.Root.Place("house");
        thing.Transform.LocalPosition = new(10, 0, 0);
        var solid = thing.Add(new Solid(cube));
        Assert.Equal([new Box(new(9, 0, -3), new(11, 2, 1))], Changes());
        Assert.Empty(Changes());

        thing.Transform.LocalPosition = new(20, 0, 0);
        Assert.Equal([19f, 9f], Changes().Select(box => box.Low.X));
        solid.Tint = SKColors.Red;
        Assert.NotEmpty(Changes());
        thing.IsActive = false;
        Assert.Equal([19f], Changes().Select(box => box.Low.X));
        Assert.Empty(world.Space.Groups[0].Instances.ToArray());
    }

    [Fact]
    public void Taking_a_thing_away_and_putting_an_equal_one_back_changes_nothing()
    {
        SceneObject Place()
        {
            var thing = world.Root.Place("house");
            thing.Add(new Solid(cube));
            return thing;
        }
        var first = Place();
        Changes();
        first.IsActive = false;
        Place();
        Assert.Empty(Changes());
        Place();
        Assert.NotEmpty(Changes());
    }

    [Fact]
    public void Moving_things_leave_the_still_world_alone()
    {
        var thing = world.Root.Place("cart");
        thing.Add(new Solid(cube) { Moves = true });
        thing.Transform.LocalPosition = new(5, 0, 0);
        Assert.Empty(Changes());
        Assert.Equal(5, world.Space.Groups[0].Instances[0].X.W);
    }

    Box[] Changes()
    {
        world.Step(0.1);
        var changes = world.Space.Changes.ToArray();
        world.Space.ForgetChanges();
        return changes;
    }
}
