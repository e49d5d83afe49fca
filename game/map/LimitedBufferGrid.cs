namespace Ostrevalde.Game.Map;

/// <summary>Has a fixed number of views, for maps of any size: a new cell takes
/// the view that was not used for longest.</summary>
public sealed class LimitedBufferGrid<T> : BufferGrid<T> where T : class
{
    readonly Dictionary<int, ElementWrapper> grid = [];
    PseudoHeap heap = null!;

    sealed class ElementWrapper
    {
        public T? element;
        public int gridHash = -1, heapFreshness, place;
    }

    public override void Init(int sizeX, int sizeY, int bufferSize, Func<int, int, T> createElement,
        Action<T, int, int> replaceElement)
    {
        base.Init(sizeX, sizeY, bufferSize, createElement, replaceElement);
        grid.Clear();
        heap = new(bufferSize);
    }

    public override T? Get(int x, int y)
    {
        if (!IsInside(x, y)) return null;
        var hash = HashCoordinates(x, y);
        if (!grid.TryGetValue(hash, out var wrapper)) wrapper = Assign(hash, x, y);
        heap.Refresh(wrapper);
        return wrapper.element;
    }

    public override T? SoftGet(int x, int y) =>
        IsInside(x, y) ? grid.GetValueOrDefault(HashCoordinates(x, y))?.element : null;
    public override T? ForceGet(int x, int y) => Get(x, y);
    public override bool IsBuffered(int x, int y) => grid.ContainsKey(HashCoordinates(x, y));
    public override IEnumerable<T> GetBufferedElements() => grid.Values.Select(wrapper => wrapper.element!);

    int HashCoordinates(int x, int y) => y + x * sizeY;

    ElementWrapper Assign(int hash, int x, int y)
    {
        var oldest = heap.Get();
        if (oldest.element is null) oldest.element = CreateElement(x, y);
        else
        {
            grid.Remove(oldest.gridHash);
            ReplaceElement(oldest.element, x, y);
        }
        oldest.gridHash = hash;
        return grid[hash] = oldest;
    }

    /// <summary>A tree in an array in which every wrapper is older than the two
    /// below it. The oldest is always at the top.</summary>
    sealed class PseudoHeap
    {
        const int SafetyLimit = 1_000_000_000;

        readonly ElementWrapper[] heap;
        readonly int leafLimit;
        int mint;

        public PseudoHeap(int size)
        {
            var length = 2;
            while (length <= size) length *= 2;
            heap = new ElementWrapper[length];
            leafLimit = length / 2;
            for (var i = 1; i < length; i++) heap[i] = new() { place = i, heapFreshness = mint++ };
        }

        public ElementWrapper Get() => heap[1];

        /// <summary>Makes the wrapper the newest: the older one of each pair below it
        /// moves up, until there is a free leaf.</summary>
        public void Refresh(ElementWrapper wrapper)
        {
            wrapper.heapFreshness = mint++;
            if (mint > SafetyLimit) Rebase();
            var place = wrapper.place;
            while (place < leafLimit)
            {
                var child = place * 2;
                if (heap[child + 1].heapFreshness < heap[child].heapFreshness) child++;
                Put(heap[child], place);
                place = child;
            }
            Put(wrapper, place);
        }

        void Put(ElementWrapper wrapper, int place)
        {
            heap[place] = wrapper;
            wrapper.place = place;
        }

        void Rebase()
        {
            for (var i = 1; i < heap.Length; i++) heap[i].heapFreshness -= SafetyLimit;
            mint -= SafetyLimit;
        }
    }
}
