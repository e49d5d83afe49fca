namespace Ostrevalde.Game.Main;

/// <summary>Everything that the player sees over the maps, from the bottom to the top.</summary>
public static class MainScreen
{
    // Windows, and the layer that dims what is below them, stand between the first two.
    const int HudOrder = 1, ToastOrder = 900, AlarmOrder = 910, BusyOrder = 1100;

    public static WindowController Build(World world)
    {
        var stage = world.Stage.Object;
        var blend = stage.Place("UnderlayBlend").Add(new BackgroundBlend());
        var windows = stage.Place("Windows").Add(new WindowPlaces()).Object.Add(new WindowController(blend));
        var hud = Layer(stage, new Layout().Make(new Hud()).Object, HudOrder);
        foreach (var element in hud.AllBelow<HideableElement>()) windows.Register(element);
        Layer(stage, new Layout().Make(new Absence()).Object, HudOrder);

        Layer(stage, new("Notifications"), ToastOrder).Add(new Layers()).Object.Add(new GameNotificationController());
        var alarm = new Layout().Make(new AttackAlarm());
        Layer(stage, alarm.Object, AlarmOrder);
        hud.GetBelow<ExtraOperationList>()!.incomingAttackOverlay = alarm;
        var busy = new Layout().Make(new BusyOverlay());
        Layer(stage, busy.Object, BusyOrder);
        var followers = stage.Place("Followers");
        followers.Add(new RequestOverlayer(busy));
        followers.Add(new MessageHandlerOverlayer(busy));
        followers.Add(new ResponseErrorDisplayer());
        followers.Add(new OtherPopupDisplayer());
        return windows;
    }

    static SceneObject Layer(SceneObject stage, SceneObject layer, int order)
    {
        layer.Add(new Canvas(order));
        return stage.Place(layer);
    }
}
