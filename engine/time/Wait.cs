namespace Ostrevalde.Engine;

/// <summary>What a stepwise task yields: it goes on when this is over.</summary>
public readonly struct Wait
{
    internal double GameSeconds { get; private init; }
    internal double RealSeconds { get; private init; }
    internal Func<bool>? IsOver { get; private init; }
    internal IEnumerator<Wait>? Steps { get; private init; }

    public static Wait Frame => default;
    public static Wait Seconds(double seconds) => new() { GameSeconds = seconds };
    public static Wait Real(double seconds) => new() { RealSeconds = seconds };
    public static Wait Until(Func<bool> isOver) => new() { IsOver = isOver };

    /// <summary>Runs other steps to their end; then goes on in the same frame.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new() { Steps = steps };
    public static Wait For(StepTask task) => new() { IsOver = () => !task.IsRunning };

    /// <summary>Work done elsewhere: its result can be read in the frame after it has ended.</summary>
    public static Wait For(Task work) => new() { IsOver = () => work.IsCompleted };
}

/// <summary>Steps that run once per frame, from one wait to the next.</summary>
public sealed class StepTask
{
    readonly Stack<IEnumerator<Wait>> steps = [];
    Wait wait;
    double gameEnd, realEnd;
    bool isAdvancing;

    internal StepTask(Component owner, IEnumerator<Wait> first)
    {
        Owner = owner;
        steps.Push(first);
    }

    public bool IsRunning { get; private set; } = true;
    internal Component Owner { get; }

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        // Steps that stop their own task still need their variables up to their next wait.
        if (!isAdvancing) Leave();
    }

    void Leave()
    {
        while (steps.TryPop(out var left)) left.Dispose();
    }

    internal void Resume(World world)
    {
        isAdvancing = true;
        try
        {
            if (HasWaited(world)) Advance(world);
        }
        catch (Exception fault)
        {
            IsRunning = false;
            Log.Fault(fault);
        }
        isAdvancing = false;
        if (!IsRunning) Leave();
    }

    bool HasWaited(World world) => world.Game.Now >= gameEnd && world.Real.Now >= realEnd && wait.IsOver?.Invoke() != false;

    void Advance(World world)
    {
        while (IsRunning)
        {
            var current = steps.Peek();
            if (!current.MoveNext())
            {
                if (!IsRunning) return;
                steps.Pop().Dispose();
                if (steps.Count > 0) continue;
                IsRunning = false;
                return;
            }
            if (!IsRunning) return;
            wait = current.Current;
            if (wait.Steps is null) break;
            steps.Push(wait.Steps);
        }
        gameEnd = wait.GameSeconds > 0 ? world.Game.Now + wait.GameSeconds : 0;
        realEnd = wait.RealSeconds > 0 ? world.Real.Now + wait.RealSeconds : 0;
    }
}

sealed class TaskRunner
{
    readonly List<StepTask> tasks = [];

    public StepTask Start(Component owner, IEnumerator<Wait> steps)
    {
        var task = new StepTask(owner, steps);
        if (!owner.Object.IsRunning)
        {
            Log.Warning($"{owner.Object} is switched off, so its task does not start.");
            task.Stop();
            return task;
        }
        tasks.Add(task);
        task.Resume(owner.World);
        return task;
    }

    public void StopAll(Component owner)
    {
        foreach (var task in tasks)
            if (task.Owner == owner) task.Stop();
    }

    public void Run(World world)
    {
        // Tasks started in this frame have already run to their first wait.
        var count = tasks.Count;
        for (var i = 0; i < count; i++)
            if (tasks[i].IsRunning) tasks[i].Resume(world);
        tasks.RemoveAll(task => !task.IsRunning);
    }
}
