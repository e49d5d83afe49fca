namespace Ostrevalde.Game.Devtools;

sealed class UiScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("popup", () => Popup("Stop building?", "The barracks stay at level 6. Half of what you paid comes back."));
    }

    static void Popup(string title, string text) => Open(Window.Type.GenericPopup, new GenericPopupWindow.Data
    {
        title = title,
        description = text,
        actionList = [new("button_no", null, Red), new("button_yes", null, Green)],
    });

    static void Open(Window.Type type, Window.IData? data = null)
    {
        MainScreen.Build(World.Current);
        WindowController.Instance.ForceOpen(null, type, data: data);
    }
}
