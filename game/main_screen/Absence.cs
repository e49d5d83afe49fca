using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Main;

/// <summary>Night over town and stocks while nobody is logged in: they are empty then, and look lost.</summary>
sealed class Absence : View
{
    Component night;

    protected override Component Build(Layout ui) => ui.Layers([night = ui.Night([])]);

    protected override void OnAdded()
    {
        night.IsActive = false;
        night.Object.Add(new Cover());
    }

    protected override void OnEnabled()
    {
        Follow(UserManager.UserLoggedOutEvent, _ => night.IsActive = true);
        Follow(SessionInitializer.SessionStartedEvent, () => night.IsActive = false);
    }
}
