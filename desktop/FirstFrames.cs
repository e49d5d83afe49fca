using System.Globalization;

namespace Ostrevalde.Desktop;

/// <summary>The game begins on another thread while its window opens.</summary>
sealed class FirstFrames : IDisposable
{
    readonly Task<(FrameLoop Loop, CultureInfo Culture)> frames;
    volatile World? world;
    volatile bool isOver;

    public FirstFrames(Func<World> begin) => frames = Task.Run(() =>
    {
        world = begin();
        var loop = new FrameLoop(world);
        while (!isOver) loop.RunFrame();
        return (loop, CultureInfo.CurrentCulture);
    });

    /// <summary>From now on the game belongs to the calling thread, which also writes numbers in the game's language.</summary>
    public FrameLoop TakeOver()
    {
        isOver = true;
        world?.Host.Wake();
        (var loop, CultureInfo.CurrentCulture) = frames.GetAwaiter().GetResult();
        loop.World.TakeOver();
        return loop;
    }

    public void Dispose()
    {
        isOver = true;
        Task.WhenAny(frames).GetAwaiter().GetResult();
    }
}
