using Ostrevalde.Server;

namespace Ostrevalde.Desktop;

/// <summary>The game server inside this program. It starts while the window opens.</summary>
sealed class LocalServer(string folder) : IDisposable
{
    readonly Task<GameServer?> start = Task.Run(() => Start(folder));

    GameServer? Server => start.GetAwaiter().GetResult();

    /// <summary>When it could not start, nobody answers there, and the game says so.</summary>
    public string Address => Server?.Address ?? "http://127.0.0.1:9";

    public void Dispose() => Server?.DisposeAsync().AsTask().GetAwaiter().GetResult();

    static async Task<GameServer?> Start(string folder)
    {
        try { return await GameServer.Start(new Options { Folder = folder }); }
        catch (Exception fault)
        {
            Log.Warning($"The game's own server can't start: {fault.Message}");
            return null;
        }
    }
}
