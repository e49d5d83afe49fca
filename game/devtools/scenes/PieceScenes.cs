namespace Ostrevalde.Game.Devtools;

/// <summary>Pieces that stand ready, though no window needs them yet.</summary>
sealed class PieceScenes : ISceneFile
{
    static readonly Layout ui = new();

    static readonly Motion sway = new("idle01", 2, flag => share =>
        flag.Get<Picture>()!.Angle = MathF.Sin(share * MathF.Tau) * 15, Loops: true);

    public void Add() => Scenes.AddSheet("pieces in waiting", () => Scenes.Show(ui.Paper(
        [ui.Row([BorderButton(), Handle()], Grid.Gap), ui.Row([.. Squashed()]), ui.Row([.. Flags()])]).Object));

    /// <summary>The outer button is pressed at its border, the inner one through its middle.</summary>
    static Component BorderButton()
    {
        var inner = ui.Button(Blue, "button_okay", () => { }, name: "Inner");
        var outer = ui.Pressable([], () => { }).AtLeast(200, 96).Named("Outer");
        outer.Object.Add(new Client.Panel(Kit.Alarm));
        outer.Object.Add(new BorderButtonRaycastFilter(16));
        return ui.Layers([inner.Pinned(Pin.On(0.5f, 0.5f)), outer]);
    }

    /// <summary>The dark handle moves the list beside it.</summary>
    static Component Handle()
    {
        var list = ui.Scroll([.. Enumerable.Range(1, 12).Select(_ => ui.Card([ui.Body("button_okay")]))]);
        list.Rect.OwnHeight = 200;
        var handle = ui.Night([ui.Icon(Signs.Arrow)]).Named("Handle");
        handle.Object.Add(new ScrollRectDragger(list.View));
        return ui.Row([handle, list.AtLeast(200, 200)]);
    }

    static IEnumerable<Component> Squashed() => new[] { 1, 0.7f, 0.4f }.Select(percentage =>
        new SceneObject("Squashed").Add(new SquashedImage(96, 96, percentage) { Sprite = Icons.Of("castle"), Ink = Tone.Bright.Ink() }));

    static IEnumerable<Component> Flags()
    {
        for (var place = 0; place < 5; place++)
        {
            var flag = ui.Icon("guild", 64);
            flag.Transform.Position = new(place, 0, 0);
            flag.Object.Add(new Animator(sway));
            flag.Object.Add(new AnimatorDesyncer());
            yield return flag;
        }
    }
}
