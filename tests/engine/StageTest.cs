using Ostrevalde.Art;
using SkiaSharp;

namespace Ostrevalde.Engine.Tests;

/// <summary>A small interface to press, drag and type in.</summary>
public abstract class StageTest
{
    protected static readonly TextStyle Style = new("NotoSans", 400, 16, 24);

    static StageTest() => ArtFonts.Register();

    protected World World { get; } = new();
    protected List<string> Said { get; } = [];

    /// <summary>An element with its corner at the place.</summary>
    protected SceneObject Place(string name, float x, float y, float width = 100, float height = 100, SceneObject? on = null)
    {
        var thing = new SceneObject(name);
        thing.Rect.OwnWidth = width;
        thing.Rect.OwnHeight = height;
        thing.Rect.Pin = new(0, 0, 0, 0, x, y);
        return (on ?? World.Stage.Object).Place(thing);
    }

    protected void Send(params InputEvent[] events)
    {
        World.Stage.Arrange();
        foreach (var one in events) World.Input.Add(one);
        World.Step(0.02);
    }

    protected void Press(float x, float y, int clicks = 1) =>
        Send(new PointerPressed(new(x, y), Clicks: clicks), new PointerReleased(new(x, y)));

    /// <summary>In five equal steps, a frame each.</summary>
    protected void Drag(SKPoint from, SKPoint to, bool releases = true)
    {
        Send(new PointerPressed(from));
        for (var i = 1; i <= 5; i++)
            Send(new PointerMoved(new(from.X + (to.X - from.X) * i / 5, from.Y + (to.Y - from.Y) * i / 5)));
        if (releases) Send(new PointerReleased(to));
    }
}
