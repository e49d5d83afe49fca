namespace Ostrevalde.Engine;

/// <summary>
/// Takes the pointer. An element is touched where all such components on it agree; one that has none lets everything
/// through.
/// </summary>
public interface ICatching
{
    /// <param name="point">From the element's upper left corner, in its own units.</param>
    bool Catches(SKPoint point) => true;
}

/// <summary>
/// Hears what a pointer does on its element, or on one below it where nothing else listens. All such components of the
/// element are told.
/// </summary>
public interface IPointerHandler : ICatching
{
    /// <summary>What a press here is meant for, where the element stands for one thing after another.</summary>
    object? MeantFor(Pointer pointer) => null;

    void PointerDown(Pointer pointer) { }

    /// <summary>Wherever it is released after it was pressed here, and when the
    /// press becomes a drag of something else.</summary>
    void PointerUp(Pointer pointer) { }

    /// <summary>Released on the element on which it was pressed, without a drag.</summary>
    void PointerClicked(Pointer pointer) { }
    void PointerEntered(Pointer pointer) { }
    void PointerLeft(Pointer pointer) { }
}

/// <summary>Can be dragged. A drag begins once the pressed pointer has moved a little.</summary>
public interface IDragHandler : ICatching
{
    /// <summary>Thrown, and still moving by itself: a press only stops it, and means nothing that flies by.</summary>
    bool IsFlying => false;

    /// <summary>Pressed: a drag may follow.</summary>
    void DragPrepared(Pointer pointer) { }
    void DragBegun(Pointer pointer) { }
    void DragMoved(Pointer pointer) { }
    void DragEnded(Pointer pointer) { }
}

/// <summary>Takes what is dropped on it, before the drag ends.</summary>
public interface IDropHandler : ICatching
{
    void Dropped(Pointer pointer);
}

public interface IWheelHandler : ICatching
{
    /// <summary>Returns whether it had a use for that; if not, the next element above is asked.</summary>
    /// <param name="notches">Positive when the wheel turns away from the player.</param>
    bool WheelTurned(Pointer pointer, float notches, float sideways);
}

/// <summary>Hears the keyboard while its element has the focus: from a press on it until one elsewhere.</summary>
public interface IKeyHandler : IPointerHandler
{
    bool WantsFocus => true;
    void FocusGained() { }
    void FocusLost() { }

    /// <summary>Returns whether it had a use for the key.</summary>
    bool KeyPressed(KeyPressed key) => false;
    void TextEntered(string text) { }

    /// <summary>Text that an input method has not finished yet.</summary>
    void TextComposed(string text) { }

    /// <summary>All keys belong to the input method until it has finished.</summary>
    bool IsComposing => false;

    /// <summary>The input method is about to forget what it composes, because the player turns to something else.</summary>
    void KeepComposed() { }
}
