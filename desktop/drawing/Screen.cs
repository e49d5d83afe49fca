namespace Ostrevalde.Desktop;

/// <summary>The whole picture: the world, and the interface over it.</summary>
sealed class Screen : IDisposable
{
    readonly GameWindow window;
    readonly SpaceView space;
    readonly InterfaceView view;
    readonly Damage damage = new();
    readonly Queue<Action<SKBitmap>> waiting = [];
    RenderTarget world, whole;

    /// <param name="hasWorld">The driver makes itself ready to draw the world with the first picture.</param>
    public Screen(GameWindow window, bool hasWorld = false)
    {
        this.window = window;
        space = new SpaceView(window.Gl);
        view = new(window.Gl, space);
        (world, whole) = (MakeTarget(), MakeTarget());
        view.Prepare(world, whole);
        if (hasWorld) space.Prepare(world);
    }

    /// <summary>Draws and shows what has changed. Returns whether anything has.</summary>
    public bool Draw(World game)
    {
        var hasChanged = DrawChanges(game);
        while (waiting.TryDequeue(out var done)) done(Read());
        return hasChanged;
    }

    bool DrawChanges(World game)
    {
        FitWindow();
        damage.Clear();
        foreach (var area in space.Draw(game, world)) damage.Add(area);
        view.Update(game.Stage, damage);
        if (damage.IsEmpty) return false;
        view.Draw(game.Stage.List, world, whole, damage.Parts);
        whole.Show(window.DarkRows);
        window.Present();
        return true;
    }

    public SKBitmap Read() => whole.Read();

    /// <summary>Gives the picture as soon as the current frame is drawn.</summary>
    public void Capture(Action<SKBitmap> done) => waiting.Enqueue(done);

    public void Dispose()
    {
        world.Dispose();
        whole.Dispose();
    }

    RenderTarget MakeTarget() => new(window.Gl, window.PixelSize.Width, window.PixelSize.Height);

    void FitWindow()
    {
        if ((whole.Width, whole.Height) == window.PixelSize) return;
        Dispose();
        (world, whole) = (MakeTarget(), MakeTarget());
    }
}
