namespace Ostrevalde.Client;

/// <summary>
/// What the player is told of while he does something else: each domain says which of its news pop up, and how.
/// </summary>
public static class Notices
{
    static readonly List<Action<Component>> all = [];

    static Notices() => Domains.Know();

    public static void Add<THandler>(News<THandler> news, THandler tell) where THandler : Delegate =>
        all.Add(follower => follower.Follow(news, tell));

    public static void Toast(string textId) => Tell(new(textId));
    public static void Tell(GameNotificationParams toast) => GameNotificationController.Instance?.ShowNew(toast);

    internal static void FollowAll(Component follower)
    {
        foreach (var follow in all) follow(follower);
    }
}

/// <summary>Stands on the main screen and tells the news.</summary>
public sealed class OtherPopupDisplayer : Component
{
    protected override void OnEnabled() => Notices.FollowAll(this);
}
