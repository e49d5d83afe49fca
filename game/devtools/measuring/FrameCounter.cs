namespace Ostrevalde.Game.Devtools;

/// <summary>Tells in a corner how many frames the last second had. The console shows and hides it.</summary>
public sealed class FrameCounter : View
{
    const int AboveAll = 1250;

    int frames, framesPerSecond;
    double secondBegan;

    public static void Toggle()
    {
        if (World.Current.Stage.Object.Find(nameof(FrameCounter), evenInactive: true) is { } counter)
            counter.IsActive = !counter.IsActive;
    }

    protected override Component Build(Layout ui) => ui.Night([ui.Tool(OnGUI)]).Pinned(Pin.At(1, 0.67f, Grid.Unit));

    protected override void OnAdded()
    {
        Object.Name = nameof(FrameCounter);
        Object.Add(new Canvas(AboveAll));
        IsActive = false;
    }

    protected override void OnEnabled()
    {
        frames = 0;
        secondBegan = World.Real.Now;
    }

    void OnGUI(IGui gui)
    {
        frames++;
        if (World.Real.Now - secondBegan >= 1)
        {
            framesPerSecond = (int)Math.Round(frames / (World.Real.Now - secondBegan));
            OnEnabled();
        }
        gui.Box($"FPS: {framesPerSecond}");
    }
}
