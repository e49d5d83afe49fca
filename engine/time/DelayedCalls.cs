namespace Ostrevalde.Engine;

/// <summary>Calls that come later or again and again, in the order in which they fall due.</summary>
sealed class DelayedCalls(Clock clock)
{
    readonly PriorityQueue<Call, (double At, long Order)> queue = new();
    long order;

    sealed class Call(Component owner, Action method, double at, double every, long order)
    {
        public long Order => order;
        public Component Owner => owner;
        public Action Method => method;
        public double At { get; set; } = at;
        public double Every => every;
        public bool IsCancelled { get; set; }
        public bool Is(Component of, Action? named) => !IsCancelled && owner == of && (named is null || method == named);
    }

    public void Add(Component owner, Action method, double seconds, double every = 0) =>
        Add(new(owner, method, clock.Now + Math.Max(0, seconds), every, ++order));

    public bool Has(Component owner, Action method) => queue.UnorderedItems.Any(item => item.Element.Is(owner, method));

    public void Cancel(Component owner, Action? method)
    {
        foreach (var (call, _) in queue.UnorderedItems)
            if (call.Is(owner, method)) call.IsCancelled = true;
    }

    public void Run()
    {
        // What is added now belongs to the next frame, even without a delay.
        var last = order;
        List<Call>? later = null;
        while (queue.TryPeek(out var call, out var due) && due.At <= clock.Now)
        {
            queue.Dequeue();
            if (call.IsCancelled) continue;
            if (due.Order > last) (later ??= []).Add(call);
            else Run(call);
        }
        later?.ForEach(Add);
    }

    void Run(Call call)
    {
        // After a long frame a repeating call catches up at once.
        if (call.Every > 0)
        {
            call.At += call.Every;
            Add(call);
        }
        Guard.Run(call.Method);
    }

    void Add(Call call) => queue.Enqueue(call, (call.At, call.Order));
}
