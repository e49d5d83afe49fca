namespace Ostrevalde.Engine;

/// <summary>Takes what the window reports and hands it out at the beginning of the next frame.</summary>
public sealed class Input
{
    readonly Queue<InputEvent> waiting = [];

    public event Action? BackPressed;
    public event Action<bool>? FocusChanged;
    public event Action<bool>? PauseChanged;
    public event Action? QuitRequested;

    public void Add(InputEvent input) => waiting.Enqueue(input);

    internal void Dispatch(World world)
    {
        while (waiting.TryDequeue(out var input))
        {
            try { Dispatch(world, input); }
            catch (Exception fault) { Log.Fault(fault); }
        }
    }

    void Dispatch(World world, InputEvent input)
    {
        switch (input)
        {
            case PointerMoved move: world.Stage.Pointers.Move(move.Position); break;
            case PointerPressed press: world.Stage.Pointers.Press(press.Position, press.Button, press.Clicks); break;
            case PointerReleased release: world.Stage.Pointers.Release(release.Position, release.Button); break;
            case WindowResized size: world.Stage.Resize(size.PixelWidth, size.PixelHeight); break;
            case Engine.FocusChanged focus: FocusChanged?.Invoke(focus.HasFocus); break;
            case Engine.PauseChanged pause: PauseChanged?.Invoke(pause.IsPaused); break;
            case Engine.BackPressed: BackPressed?.Invoke(); break;
            case Engine.QuitRequested: QuitRequested?.Invoke(); break;
        }
    }
}
