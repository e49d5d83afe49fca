namespace Ostrevalde.Game.KingdomView;

/// <summary>A whirl grows over a tile, takes the castle into the ground, and shrinks away.</summary>
public sealed class TileAnimationRelocate : Component
{
    const float WhirlSize = 35, Depth = 20, FirstSize = 0.1f;

    SceneObject? whirl;
    bool isPlaying;

    /// <summary>Nothing happens while it plays already.</summary>
    public void Play(params Transform[] targets)
    {
        if (isPlaying) return;
        isPlaying = true;
        Run(Whirl(targets));
    }

    protected override void OnDisabled()
    {
        whirl?.Destroy();
        whirl = null;
        isPlaying = false;
    }

    IEnumerator<Wait> Whirl(Transform[] targets)
    {
        whirl = CreationHelper.Spawn("whirl", null, Object);
        if (whirl is null)
        {
            isPlaying = false;
            yield break;
        }
        Sink(targets, 0);
        whirl.Transform.LocalScale = new(FirstSize);
        yield return Wait.For(ForOneSecond(share => whirl.Transform.LocalScale = new(share * WhirlSize)));
        // What is taken stands still at first.
        yield return Wait.For(ForOneSecond(share => Sink(targets, Math.Clamp((share - 0.5f) * 2, 0, 1))));
        yield return Wait.For(ForOneSecond(share => whirl.Transform.LocalScale = new((1 - share) * WhirlSize)));
        foreach (var target in targets) target.LocalRotation = Quaternion.Identity;
        OnDisabled();
    }

    IEnumerator<Wait> ForOneSecond(Action<float> show)
    {
        for (var passed = 0f; passed < 1;)
        {
            yield return Wait.Frame;
            passed += World.Game.Elapsed;
            show(Math.Min(passed, 1));
        }
    }

    static void Sink(Transform[] targets, float share)
    {
        foreach (var target in targets) target.LocalPosition = target.LocalPosition with { Y = -Depth * share };
    }
}
