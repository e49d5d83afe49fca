namespace Ostrevalde.Engine;

/// <summary>The mouse or a finger. Places are in canvas units.</summary>
public sealed class Pointer
{
    public SKPoint Position { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public SKPoint Start { get; internal set; }
    public PointerButton Button { get; internal set; }

    /// <summary>2 in the second of two quick presses.</summary>
    public int Clicks { get; internal set; }
    public bool IsDown { get; internal set; }

    /// <summary>The topmost element below it.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element on which it was pressed, until it is released.</summary>
    public SceneObject? Pressed { get; internal set; }
}

/// <summary>Takes the pointer. An element is touched where all such components on it agree; one that has none lets everything through.</summary>
public interface ICatching
{
    /// <param name="point">From the element's upper left corner, in its own units.</param>
    bool Catches(SKPoint point) => true;
}

/// <summary>Hears what a pointer does on its element, or on one below it where nothing else listens.</summary>
public interface IPointerHandler : ICatching
{
    void PointerDown(Pointer pointer) { }

    /// <summary>Wherever it is released after it was pressed here.</summary>
    void PointerUp(Pointer pointer) { }

    /// <summary>Released on the element on which it was pressed.</summary>
    void PointerClicked(Pointer pointer) { }
    void PointerEntered(Pointer pointer) { }
    void PointerLeft(Pointer pointer) { }
}
