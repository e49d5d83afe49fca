using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Tests.Town;

public sealed class AngledCameraTests : GameTest
{
    readonly AngledCameraHandler camera;
    int movements;

    public AngledCameraTests()
    {
        camera = World.Root.Place("Camera").Add(new Camera { Size = 40 }).Object.Add(new AngledCameraHandler());
        Follow(AngledCameraHandler.CameraMovementEvent, () => movements++);
    }

    void Bound(float low, float high, float margin) => camera.Init(new(-1, 1), new(1, 1), new(high), new(low), new(margin));

    [Theory]
    [InlineData(10, 0, -300, 0)]
    [InlineData(0, 10, 0, -400)]
    [InlineData(0, 0.00000001f, 0, 0)]
    public void The_ground_follows_the_pointer_faster_when_zoomed_out(float right, float up, float x, float z)
    {
        Bound(-1000, 1000, 0);
        movements = 0;
        Assert.Equal(x + z != 0, camera.MoveCamera(new(right, up)));
        Assert.Equal(new Vector3(x, 0, z), camera.Transform.Position);
        Assert.Equal(x + z != 0 ? 1 : 0, movements);
    }

    [Fact]
    public void A_blocked_camera_slides_along_the_diagonal_border()
    {
        Bound(-100, 100, 0);
        camera.MoveCameraBy(new(0, 50, 150));
        Assert.Equal(new Vector3(0, 0, 100), camera.Transform.Position);
        Assert.True(camera.MoveCameraBy(new(30, 0, 0)));
        Assert.Equal(new Vector3(15, 0, 85), camera.Transform.Position);
        Assert.False(camera.MoveCameraBy(new(10, 0, 10)));
    }

    [Fact]
    public void A_view_wider_than_its_bounds_rests_in_their_middle()
    {
        Bound(0, 100, -1.6f);
        camera.MoveCameraBy(new(500, 0, -700));
        Assert.Equal(new Vector3(0, 0, 50), camera.Transform.Position);
        movements = 0;
        camera.RefreshCamera();
        Assert.Equal(1, movements);
    }

    [Fact]
    public void Whoever_stands_at_a_place_on_the_ground_moves_when_the_window_gets_wider()
    {
        World.Step(0.1);
        movements = 0;
        World.Stage.Resize(1920, 720);
        World.Step(0.1);
        World.Step(0.1);
        Assert.Equal(1, movements);
    }

    [Theory]
    [InlineData(-5, 46)]
    [InlineData(0.5f, 37)]
    [InlineData(3, 34)]
    public void The_wheel_zooms_by_one_notch_a_frame_at_most(float notches, float size)
    {
        camera.scrollZoomScale = 6;
        camera.ActionScrolled(notches);
        World.Step(0.1);
        World.Step(0.1);
        Assert.Equal(size, camera.Zoom);
    }

    [Fact]
    public void Zoom_has_limits_but_may_be_set_beyond_them()
    {
        camera.ApplyZoomDelta(500);
        Assert.Equal(120, camera.Zoom);
        camera.Zoom = 200;
        Assert.Equal(200, camera.Zoom);
        camera.ResetCameraPosition();
        Assert.Equal(120, camera.Zoom);
        World.Step(0.1);
        camera.Zoom = 60;
        camera.ResetCameraZoom();
        Assert.Equal(120, camera.initialZoom);
    }

    [Fact]
    public void Two_fingers_zoom_until_one_of_them_is_exchanged()
    {
        Finger(3, 100);
        Finger(4, 200);
        World.Step(0.1);
        Finger(4, 300);
        World.Step(0.1);
        Assert.Equal(30, camera.Zoom);
        Assert.False(camera.IsPointerDragAllowed);

        World.Input.Add(new FingerMoved(4, new(300, 0), false));
        Finger(5, 300);
        World.Step(0.1);
        Finger(5, 200);
        World.Step(0.1);
        Assert.Equal(30, camera.Zoom);
        foreach (var finger in new[] { 3, 5 }) World.Input.Add(new FingerMoved(finger, new(0, 0), false));
        World.Step(0.1);
        Assert.False(camera.IsPinching);
    }

    void Finger(int id, float x) => World.Input.Add(new FingerMoved(id, new(x, 0), true));
}
