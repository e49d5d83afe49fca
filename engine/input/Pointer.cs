namespace Ostrevalde.Engine;

/// <summary>The mouse or a finger. Places are in canvas units.</summary>
public sealed class Pointer(int id)
{
    /// <summary>-1 is the mouse; fingers count from 0.</summary>
    public int Id => id;

    public bool IsFinger => id >= 0;

    /// <summary>The mouse or the only finger: second fingers don't drive a map.</summary>
    public bool IsFirst => id <= 0;
    public SKPoint Position { get; internal set; }

    /// <summary>The movement that is reported now.</summary>
    public SKPoint Moved { get; internal set; }

    /// <summary>All movements of this frame.</summary>
    public SKPoint MovedInFrame { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public SKPoint Start { get; internal set; }
    public PointerButton Button { get; internal set; }

    /// <summary>When it was pressed, on the real clock.</summary>
    internal double Since { get; set; }

    /// <summary>Whether it is a finger that went up or down as soon as it had touched the screen.</summary>
    internal bool Strokes(double now)
    {
        const double Rest = 0.3;
        var way = Position - Start;
        return IsFinger && now - Since < Rest && Math.Abs(way.Y) > Math.Abs(way.X);
    }

    /// <summary>2 in the second of two quick presses on the same thing.</summary>
    public int Clicks { get; internal set; }
    public bool IsDown { get; internal set; }

    /// <summary>Pressed, but not meant for what lies there. Only a drag would count.</summary>
    internal bool IsHeldBack { get; set; }

    /// <summary>It is not released but lost, with the window's focus.</summary>
    public bool IsCancelled { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The topmost element below it.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element that hears of this press, until it is released or becomes a drag.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The element that is dragged or would be.</summary>
    public SceneObject? Dragged { get; internal set; }
}
