namespace Ostrevalde.Game.Main;

/// <summary>Decoration that slow machines do without. A change of the setting counts from the next time it shows.</summary>
public sealed class HideableQualityObject(int requiredQualityLevel, params SceneObject[] objects) : Component
{
    protected override void OnEnabled()
    {
        foreach (var thing in objects) thing.IsActive = World.Host.Quality >= requiredQualityLevel;
    }
}
