namespace Ostrevalde.Game.Ui;

/// <summary>Everything that the player sees over the maps, from the bottom to the top.</summary>
public static class MainScreen
{
    public static WindowController Build(World world)
    {
        var stage = world.Stage.Object;
        var blend = stage.Place("UnderlayBlend").Add(new BackgroundBlend());
        var windows = stage.Place("Windows");
        windows.Add(new WindowPlaces());
        return windows.Add(new WindowController(blend));
    }
}
