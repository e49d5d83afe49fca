namespace Ostrevalde.Engine;

/// <summary>News that components follow with <see cref="Component.Follow{THandler}"/>. Nobody has to let go by hand.</summary>
public abstract class News<THandler> : INews where THandler : Delegate
{
    // Replaced, never changed, so that followers may come and go while the news goes round.
    (Component Follower, THandler Handler)[] followers = [];

    protected ReadOnlySpan<(Component Follower, THandler Handler)> Followers => followers;

    internal void Add(Component follower, THandler handler) => followers = [.. followers, (follower, handler)];

    void INews.Remove(Component follower) => followers = Array.FindAll(followers, entry => entry.Follower != follower);

    IEnumerable<Component> INews.Followers => followers.Select(entry => entry.Follower);

    void INews.Clear() => followers = [];
}

/// <summary>News of any kind, for whoever only needs to know who follows.</summary>
public interface INews
{
    IEnumerable<Component> Followers { get; }
    void Remove(Component follower);

    /// <summary>Forgets everybody, when another game begins in the same program.</summary>
    void Clear();
}

public sealed class Event : News<Action>
{
    public void Invoke()
    {
        foreach (var (_, handler) in Followers) handler();
    }
}

public sealed class Event<T> : News<Action<T>>
{
    public void Invoke(T news)
    {
        foreach (var (_, handler) in Followers) handler(news);
    }
}

public sealed class Event<T1, T2> : News<Action<T1, T2>>
{
    public void Invoke(T1 first, T2 second)
    {
        foreach (var (_, handler) in Followers) handler(first, second);
    }
}
