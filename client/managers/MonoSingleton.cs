namespace Ostrevalde.Client;

/// <summary>
/// The base of every manager: the one instance is made when it is first needed, on an object that outlives the scenes.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? instance;
    static bool applicationIsQuitting;

    public static T Instance
    {
        get
        {
            if (!instance.IsAlive() && !applicationIsQuitting) Create();
            return instance!;
        }
    }

    public static bool HasInstance => instance.IsAlive();

    public static void Create()
    {
        if (HasInstance) return;
        ConnectInstanceIfExists();
        if (HasInstance) return;
        instance = World.Current.Root.Place(GetObjectName()).Add(new T());
        SetParent(PersistentAnchor.Get());
        instance.Init();
    }

    /// <summary>Adopts the component where it already stands in the scene.</summary>
    public static void ConnectInstanceIfExists() =>
        instance = World.Current.Root.Find(GetObjectName(), evenInactive: true)?.Get<T>();

    public static void SetParent(SceneObject parent) => parent.Place(instance!.Object);

    public static string GetName() => typeof(T).Name;
    public static string GetObjectName() => "." + GetName();
    public static string GetTag() => $"[{GetName()}] ";

    protected virtual void Init() { }

    /// <summary>Hears every message of one kind that the server pushes.</summary>
    protected void On<TMessage>(Topic<TMessage> topic, Action<Push<TMessage>> take) =>
        Follow(ServerMessageHandler.Of(topic), take);

    protected virtual void OnDestroyInternal() => applicationIsQuitting = true;
    protected sealed override void OnDestroyed() => OnDestroyInternal();
}
