using System.Diagnostics.CodeAnalysis;

namespace Ostrevalde.Desktop;

/// <summary>The whole picture: the world, and the interface over it.</summary>
sealed class Screen : IDisposable
{
    readonly SpaceView space;
    readonly InterfaceView view;
    readonly PictureCopies copies;
    readonly Damage damage = new();
    readonly Queue<Action<SKBitmap>> waiting = [];
    RenderTarget world, whole;
    bool expectsWorld;

    /// <param name="expectsWorld">The driver makes itself ready to draw the world as soon as there is a first
    /// picture.</param>
    public Screen(GameWindow window, bool expectsWorld = false)
    {
        this.expectsWorld = expectsWorld;
        Window = window;
        copies = new(window.Gl);
        space = new SpaceView(window.Gl, copies);
        view = new(window.Gl, space);
        MakeTargets();
        view.Prepare(world, whole);
        // The copy to the window takes a program, too. Nobody sees it before the first picture is presented.
        copies.Show(whole, window.DarkRows);
    }

    public GameWindow Window { get; }

    /// <summary>The one to go on with when the driver has lost all pictures.</summary>
    public Screen Renew(World game)
    {
        Window.Renew();
        game.Stage.Invalidate();
        return new(Window);
    }

    /// <summary>Draws and shows what has changed. Returns whether anything has.</summary>
    public bool Draw(World game)
    {
        if (Window.IsLent) return false;
        Window.TakeBack();
        if (Window.IsUnseen && waiting.Count == 0)
        {
            space.Rest(game);
            return false;
        }
        var hasChanged = DrawChanges(game);
        while (waiting.TryDequeue(out var done)) done(Read());
        if (hasChanged && expectsWorld) PrepareWorld();
        return hasChanged;
    }

    // The game goes on loading meanwhile.
    void PrepareWorld()
    {
        expectsWorld = false;
        Window.Lend(() => space.Prepare(world));
    }

    bool DrawChanges(World game)
    {
        damage.Clear();
        FitWindow();
        foreach (var area in space.Draw(game, world)) damage.Add(area);
        view.Update(game.Stage, damage);
        if (!damage.IsEmpty) view.Draw(game.Stage.List, world, whole, damage.Parts);
        else if (!Window.IsBlank) return false;
        Show();
        return true;
    }

    void Show()
    {
        var isMuch = damage.Size > whole.Width * whole.Height / 2;
        if (Window is { IsBlank: false, Parts: { } parts } && !isMuch)
        {
            copies.Show(whole, Window.DarkRows, damage.Parts, parts);
            return;
        }
        copies.Show(whole, Window.DarkRows);
        Window.Present();
    }

    public SKBitmap Read() => whole.Read();

    /// <summary>Gives the picture as soon as the current frame is drawn.</summary>
    public void Capture(Action<SKBitmap> done) => waiting.Enqueue(done);

    public void Dispose()
    {
        world.Dispose();
        whole.Dispose();
    }

    [MemberNotNull(nameof(world), nameof(whole))]
    void MakeTargets()
    {
        world = new(Window.Gl, Window.PixelSize.Width, Window.PixelSize.Height);
        whole = new(Window.Gl, Window.PixelSize.Width, Window.PixelSize.Height);
    }

    void FitWindow()
    {
        if ((whole.Width, whole.Height) == Window.PixelSize) return;
        Dispose();
        MakeTargets();
        damage.Add(SKRectI.Create(whole.Width, whole.Height));
    }
}
