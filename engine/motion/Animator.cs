namespace Ostrevalde.Engine;

/// <summary>A movement of an object and its parts.</summary>
/// <param name="Bind">Finds the parts; the result poses them for a time from 0 to 1.</param>
public sealed record Motion(string Name, float Length, Func<SceneObject, Action<float>> Bind, bool Loops = false);

/// <summary>Plays one of an object's motions at a time, beginning with the first.</summary>
public sealed class Animator(params Motion[] motions) : Component, IStepped
{
    readonly Action<float>?[] poses = new Action<float>?[motions.Length];
    int current;

    /// <summary>The motion that plays or was played last.</summary>
    public string State => motions[current].Name;

    /// <summary>From 0 to 1; loops begin at 0 again.</summary>
    public float Time { get; private set; }

    /// <summary>0 pauses. Each play begins at 1.</summary>
    public float Speed { get; set; } = 1;
    public bool IsPlaying { get; private set; } = true;

    public float LengthOf(string state) => motions[IndexOf(state)].Length;

    /// <param name="from">The share of the motion at which it begins.</param>
    public void Play(string state, float from = 0, float speed = 1)
    {
        current = IndexOf(state);
        Time = from;
        Speed = speed;
        IsPlaying = true;
        Pose();
    }

    /// <summary>Back to the motion's first pose, and rests.</summary>
    public void Stop()
    {
        Time = 0;
        IsPlaying = false;
        Pose();
    }

    public void Step()
    {
        if (!IsPlaying || Speed == 0) return;
        Time += World.Game.Elapsed * Speed / motions[current].Length;
        if (motions[current].Loops) Time -= MathF.Floor(Time);
        else if (Time >= 1)
        {
            Time = 1;
            IsPlaying = false;
        }
        Pose();
    }

    void Pose() => (poses[current] ??= motions[current].Bind(Object))(Time);

    int IndexOf(string state) =>
        Array.FindIndex(motions, motion => motion.Name == state) is >= 0 and var index
            ? index : throw new ArgumentException($"{Object} has no motion {state}.");
}
