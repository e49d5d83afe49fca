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
        while (waiting.TryDequeue(out var input)) Dispatch(world, input);
    }

    void Dispatch(World world, InputEvent input)
    {
        switch (input)
        {
            case WindowResized size: world.Stage.Resize(size.PixelWidth, size.PixelHeight); break;
            case Engine.FocusChanged focus: FocusChanged?.Invoke(focus.HasFocus); break;
            case Engine.PauseChanged pause: PauseChanged?.Invoke(pause.IsPaused); break;
            case Engine.BackPressed: BackPressed?.Invoke(); break;
            case Engine.QuitRequested: QuitRequested?.Invoke(); break;
        }
    }
}
