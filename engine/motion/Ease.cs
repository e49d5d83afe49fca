namespace Ostrevalde.Engine;

/// <summary>How a movement spends its time: from 0 to 1, of both time and way.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float In(float t) => t * t * t;
    public static float Out(float t) => 1 - In(1 - t);
    public static float InOut(float t) => t < 0.5f ? In(t * 2) / 2 : 1 - In((1 - t) * 2) / 2;

    /// <summary>Goes a little too far and comes back.</summary>
    public static float Back(float t) => 1 + 2.7f * In(t - 1) + 1.7f * (t - 1) * (t - 1);

    /// <summary>Shows a movement from its start to its end, once per frame of game time. It ends with its object.</summary>
    public static StepTask Animate(this Component owner, float seconds, Action<float> show,
        Func<float, float>? ease = null) => owner.Run(Move(owner, seconds, show, ease ?? Out));

    static IEnumerator<Wait> Move(Component owner, float seconds, Action<float> show, Func<float, float> ease)
    {
        for (var time = 0f; time < seconds; time += owner.World.Game.Elapsed)
        {
            show(ease(time / seconds));
            yield return Wait.Frame;
        }
        show(1);
    }
}

/// <summary>A line through points, flat in each of them.</summary>
public sealed class Curve(params (float At, float Value)[] points)
{
    public float this[float at]
    {
        get
        {
            var next = Array.FindIndex(points, point => point.At > at);
            if (next < 0) return points[^1].Value;
            if (next == 0) return points[0].Value;
            var (from, to) = (points[next - 1], points[next]);
            var share = (at - from.At) / (to.At - from.At);
            return from.Value + (to.Value - from.Value) * share * share * (3 - 2 * share);
        }
    }
}
