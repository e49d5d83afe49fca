namespace Ostrevalde.Game.Ui;

/// <summary>Everything that the player sees over the maps, from the bottom to the top.</summary>
public static class MainScreen
{
    // The windows and the layer that dims what is below them stand between these, from 2 on.
    const int HudOrder = 1;

    public static WindowController Build(World world)
    {
        var stage = world.Stage.Object;
        var blend = stage.Place("UnderlayBlend").Add(new BackgroundBlend());
        var windows = stage.Place("Windows");
        windows.Add(new WindowPlaces());
        var controller = windows.Add(new WindowController(blend));
        var hud = new Layout().Make(new Hud());
        hud.Object.Add(new Canvas(HudOrder));
        stage.Place(hud.Object);
        foreach (var element in hud.Object.AllBelow<HideableElement>()) controller.Register(element);
        return controller;
    }
}
