namespace Ostrevalde.Client;

/// <summary>Turns a picture without end, while it is shown.</summary>
public sealed class SimpleRotation(Picture picture, float speed = 250) : Component, IStepped
{
    public void Step() => picture.Angle = (picture.Angle + World.Real.Elapsed * speed) % 360;
}

/// <summary>Lets a picture change between two colours, to draw the eye.</summary>
public sealed class SimpleColorPulser(Picture image, SKColor color1, SKColor color2, float speed) : Component, IStepped
{
    /// <summary>Each new shade is a new picture of the whole screen, so there are few.</summary>
    const int Shades = 6;

    public void Step() =>
        image.Tint =
            color1.Mix(color2, MathF.Round((MathF.Sin((float)World.Game.Now * speed) * 0.5f + 0.5f) * Shades) / Shades);
    public void Reset() => image.Tint = color1;
}

/// <summary>Moves a value between 0 and 1 to its target in a quarter of a second at most.</summary>
public sealed class ValueAnimator : Component
{
    const float Speed = 4;

    Func<float> getCallback = () => 0;
    Action<float> setCallback = _ => { };
    StepTask? animating;
    float target = 1;

    public void Init(Func<float> get, Action<float> set)
    {
        getCallback = get;
        setCallback = set;
    }

    /// <summary>A running animation turns towards the new target.</summary>
    public void SetTarget(float newTarget, bool animated)
    {
        if (!animated || !Object.IsRunning)
        {
            ForceFinish();
            setCallback(newTarget);
            return;
        }
        target = newTarget;
        if (animating is not { IsRunning: true }) animating = Run(Animate());
    }

    public void ForceFinish()
    {
        if (animating is null) return;
        animating.Stop();
        animating = null;
        setCallback(target);
    }

    IEnumerator<Wait> Animate()
    {
        for (var value = getCallback(); ;)
        {
            yield return Wait.Frame;
            var step = World.Game.Elapsed * Speed;
            value = value < target ? Math.Min(value + step, target) : Math.Max(value - step, target);
            setCallback(value);
            if (value == target) break;
        }
        animating = null;
    }
}
