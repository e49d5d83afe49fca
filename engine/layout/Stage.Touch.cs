namespace Ostrevalde.Engine;

public sealed partial class Stage
{
    SceneObject? found;
    int foundOrder;

    internal Pointers Pointers => field ??= new(this);

    /// <summary>Takes the pointer where no element does, such as a map.</summary>
    public SceneObject? Behind { get; set; }

    /// <summary>Hears the keyboard.</summary>
    public IKeyHandler? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var before = field;
            field = value;
            before?.FocusLost();
            value?.FocusGained();
        }
    }

    /// <summary>From one field to the next in the same canvas.</summary>
    internal void FocusNext(int step)
    {
        if (Focus is not Component current) return;
        var fields = new List<IKeyHandler>();
        Collect(current.Object.GetAbove<Canvas>()?.Object ?? Object, fields);
        Focus = fields[(fields.IndexOf(Focus) + step + fields.Count) % fields.Count];
        if (Focus is not Component next) return;
        foreach (var view in ScrollView.Around(next.Object)) view.Show(next.Object);
    }

    static void Collect(SceneObject thing, List<IKeyHandler> fields)
    {
        if (thing.Get<IKeyHandler>() is { WantsFocus: true } field) fields.Add(field);
        foreach (var child in thing.Children)
            if (child.IsActive) Collect(child, fields);
    }

    /// <summary>The topmost element that takes a pointer at this place.</summary>
    public SceneObject? Find(SKPoint point)
    {
        found = null;
        foundOrder = int.MinValue;
        Find(Object, point, View.Whole, 0);
        return found;
    }

    /// <summary>The first element that is shown under this name.</summary>
    /// <param name="path">Its name, or with one above it: "Row/Button".</param>
    public SceneObject? FindShown(string path) => All(Object, path.Split('/')).FirstOrDefault();

    /// <summary>Presses and releases an element as a person would. Says why if a person couldn't.</summary>
    /// <param name="path">Its name, or with one above it: "Row/Button".</param>
    public void Press(string path)
    {
        if (WhyNotPress(path, out var place) is { } reason) throw new InvalidOperationException(reason);
        Pointers.Press(Pointers.Mouse, place, PointerButton.Left, 1);
        Pointers.Release(Pointers.Mouse, place);
    }

    /// <summary>Scrolls to the element if need be. Returns what keeps a person from pressing it, or nothing.</summary>
    public string? WhyNotPress(string path, out SKPoint place)
    {
        Arrange();
        (var reason, place) = ($"No element {path} is shown.", default);
        foreach (var thing in All(Object, path.Split('/')))
        {
            foreach (var view in ScrollView.Around(thing))
                if (Find(Middle(thing))?.IsBelow(thing) != true) view.Show(thing);
            place = Middle(thing);
            if (WhyNotPress(thing, place) is not { } obstacle) return null;
            reason = obstacle;
        }
        return reason;
    }

    string? WhyNotPress(SceneObject thing, SKPoint point)
    {
        if (thing.GetAbove<Control>() is { IsInteractable: false }) return $"{thing} is disabled.";
        if (!SKRect.Create(Width, Height).Contains(point)) return $"{thing} lies outside of the window.";
        return Find(point) switch
        {
            null => $"{thing} lets presses through, or is clipped away.",
            var hit when !hit.IsBelow(thing) => $"{thing} is covered by {hit}.",
            _ => null,
        };
    }

    static SKPoint Middle(SceneObject thing)
    {
        var box = thing.Rect.OnCanvas();
        return new(box.MidX, box.MidY);
    }

    static IEnumerable<SceneObject> All(SceneObject from, ReadOnlyMemory<string> path)
    {
        if (from.Name == path.Span[0] && !from.IsDestroyed)
        {
            if (path.Length == 1) yield return from;
            path = path.Length > 1 ? path[1..] : path;
        }
        foreach (var child in from.Children.ToArray())
            if (child.IsActive)
                foreach (var match in All(child, path)) yield return match;
    }

    void Find(SceneObject thing, SKPoint point, in View view, int order)
    {
        if (thing.Get<CanvasGroup>() is { BlocksPresses: false }) return;
        order = thing.Get<Canvas>()?.Order ?? order;
        var inside = view.Into(thing.Rect);
        var own = inside.FromCanvas(point);
        var isInside = own.X >= 0 && own.Y >= 0 && own.X < thing.Rect.Width && own.Y < thing.Rect.Height;
        if (isInside && order >= foundOrder && Catches(thing, own))
        {
            found = thing;
            foundOrder = order;
        }
        if (!isInside && thing.Rect.Content is IClipping) return;
        foreach (var child in thing.Children)
            if (child.IsActive && !child.IsDestroyed) Find(child, point, inside, order);
    }

    static bool Catches(SceneObject thing, SKPoint point)
    {
        var catches = false;
        foreach (var component in thing.Components)
        {
            if (component is not ICatching catching || !component.IsEnabled) continue;
            if (!catching.Catches(point)) return false;
            catches = true;
        }
        return catches;
    }
}
