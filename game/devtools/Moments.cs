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

    public void Look(double now, bool wasDrawn)
    {
        if (wasDrawn && reached.Count == 0) reached.Add($"first picture {now:0.00} s");
        ahead.RemoveAll(moment =>
        {
            var isReached = moment.IsReached();
            if (isReached) reached.Add($"{moment.Name} {now:0.00} s");
            return isReached;
        });
    }

    public override string ToString() => string.Join(", ", reached);
}
