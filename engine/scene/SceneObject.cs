using System.Runtime.InteropServices;

namespace Ostrevalde.Engine;

/// <summary>A thing in the game: a name, a place among others, and components
/// that give it size, looks and behaviour.</summary>
public sealed class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool isActive = true;

    public SceneObject(string name)
    {
        Name = name;
        Rect = new(this);
        Transform = new(this);
    }

    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public World? World { get; private set; }
    public RectTransform Rect { get; }
    public Transform Transform { get; }

    /// <summary>What the children stand on, which decides their colours; none: the same as this object.</summary>
    public Ground? Ground
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Rect.MarkNew();
        }
    }

    /// <summary>Top-level objects with this mark stay when another scene is loaded.</summary>
    public bool SurvivesScenes { get; set; }

    /// <summary>Destroyed objects stay in place until the end of the frame, but nobody should use them any more.</summary>
    public bool IsDestroyed { get; private set; }

    public ReadOnlySpan<SceneObject> Children => CollectionsMarshal.AsSpan(children);
    public ReadOnlySpan<Component> Components => CollectionsMarshal.AsSpan(components);

    /// <summary>Whether this object is switched on itself. It shows and steps
    /// only when all above it are on as well.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value) return;
            World?.CheckThread();
            isActive = value;
            Parent?.Rect.MarkChanged();
            if (Parent?.IsRunning != false) Run(value);
        }
    }

    /// <summary>In a world, and active with all above it.</summary>
    public bool IsRunning { get; private set; }

    public T Add<T>(T component) where T : Component
    {
        World?.CheckThread();
        components.Add(component);
        component.Object = this;
        if (component is Content content) Rect.Content = content;
        Rect.MarkChanged();
        component.OnAdded();
        if (World is not null) component.Create();
        if (IsRunning) component.Run(true);
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The first component of the kind on this object or below it.</summary>
    public T? GetBelow<T>(bool evenInactive = false) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((evenInactive || child.IsActive) && child.GetBelow<T>(evenInactive) is { } found) return found;
        return null;
    }

    /// <summary>All components of the kind on this object and below it, hidden ones as well.</summary>
    public IEnumerable<T> AllBelow<T>() where T : class =>
        components.OfType<T>().Concat(children.SelectMany(child => child.AllBelow<T>()));

    /// <summary>The first component of the kind on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var thing = this; thing is not null; thing = thing.Parent)
            if (thing.Get<T>() is { } found) return found;
        return null;
    }

    public SceneObject Place(string name) => Place(new SceneObject(name));

    /// <summary>Moves a child to a place among its siblings; without a place it comes last.</summary>
    public SceneObject Place(SceneObject child, int? index = null)
    {
        if (index < children.Count && children[index.Value] == child) return child;
        World?.CheckThread();
        if (child.Parent is { } former)
        {
            former.children.Remove(child);
            former.Rect.MarkChanged();
        }
        child.Parent = this;
        children.Insert(Math.Min(index ?? children.Count, children.Count), child);
        Rect.MarkChanged();
        child.Rect.MarkNew();
        child.Transform.MarkMoved();
        child.Join(World);
        child.Run(World is not null && IsRunning && child.isActive);
        return child;
    }

    /// <summary>Takes the object and all below it away at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        World?.CheckThread();
        MarkDestroyed();
        if (World is null) Remove();
        else World.RemoveAfterFrame(this);
    }

    /// <summary>
    /// This object or the first one below it with the name, as a person sees it: hidden ones don't count unless asked
    /// for.
    /// </summary>
    public SceneObject? Find(string name, bool evenInactive = false)
    {
        if (Name == name && !IsDestroyed) return this;
        foreach (var child in children)
            if ((evenInactive || child.IsActive) && child.Find(name, evenInactive) is { } found) return found;
        return null;
    }

    public bool IsBelow(SceneObject other)
    {
        for (var thing = this; thing is not null; thing = thing.Parent)
            if (thing == other) return true;
        return false;
    }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    internal void Join(World? world)
    {
        if (World == world) return;
        if (World is not null && world is not null) throw new InvalidOperationException($"{this} belongs to another world.");
        World = world;
        for (var i = 0; i < components.Count && world is not null; i++) components[i].Create();
        for (var i = 0; i < children.Count; i++) children[i].Join(world);
    }

    internal void Run(bool runs)
    {
        if (IsRunning == runs) return;
        IsRunning = runs;
        // A component may add others, or switch its object off again, while it is told.
        for (var i = 0; i < components.Count && IsRunning == runs; i++) components[i].Run(runs);
        for (var i = 0; i < children.Count && IsRunning == runs; i++) children[i].Run(runs && children[i].isActive);
    }

    internal void Remove()
    {
        Run(false);
        EndComponents();
        Parent?.children.Remove(this);
        Parent?.Rect.MarkChanged();
        Parent = null;
    }

    void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in children) child.MarkDestroyed();
    }

    void EndComponents()
    {
        IsDestroyed = true;
        for (var i = 0; i < components.Count; i++) components[i].End();
        for (var i = 0; i < children.Count; i++) children[i].EndComponents();
        World = null;
    }
}
