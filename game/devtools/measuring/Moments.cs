using System.Diagnostics;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>When the program first got somewhere, in seconds since its start.</summary>
public sealed class Moments
{
    readonly List<(string Name, Func<bool> IsReached)> ahead =
    [
        ("start screen ready", () => SessionInitializer.HasInstance && SessionInitializer.Instance.IsInitialDataReady),
        ("game begun", () => World.Current.Scene == GameConstants.SceneNameMain && !Loader.Exists),
    ];

    readonly List<string> reached = [];

    public static TimeSpan SinceStart =>
        TimeProvider.System.GetUtcNow() - Process.GetCurrentProcess().StartTime.ToUniversalTime();

    public void Look(bool isDrawn)
    {
        if (ahead.Count == 0) return;
        var now = SinceStart.TotalSeconds;
        if (isDrawn && reached.Count == 0) reached.Add($"first picture {now:0.00} s");
        ahead.RemoveAll(moment =>
        {
            var isReached = moment.IsReached();
            if (isReached) reached.Add($"{moment.Name} {now:0.00} s");
            return isReached;
        });
    }

    public override string ToString() => string.Join(", ", reached);
}
