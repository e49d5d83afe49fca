namespace Ostrevalde.Game.Devtools;

/// <summary>Finds what a person would see at once: cut, overlapping or cramped text, elements outside their
/// parent, things too small to press, missing texts and pictures.</summary>
public sealed class LayoutCheck
{
    const float Slack = 0.5f, LeastToPress = 24;

    /// <summary>What stays free at both sides of the words on a button.</summary>
    const float LeastMargin = 6;

    /// <summary>Scroll bars and badges may stand on their parent's edge.</summary>
    const float Overhang = 12;

    readonly Stage stage;
    readonly List<string> faults = [];
    readonly List<(Label Label, SKRect Ink, SceneObject Layer)> texts = [];

    LayoutCheck(Stage stage) => this.stage = stage;

    public static List<string> Of(Stage stage)
    {
        var check = new LayoutCheck(stage);
        var whole = SKRect.Create(stage.Width, Stage.Height);
        foreach (var layer in stage.Object.Children)
            if (layer.IsActive) check.Walk(layer, layer, whole, null);
        return check.faults;
    }

    /// <param name="layer">What is drawn together. Other layers may lie over it.</param>
    /// <param name="seen">The part of the canvas in which the element can show.</param>
    /// <param name="pressed">The button it stands on.</param>
    void Walk(SceneObject thing, SceneObject layer, SKRect seen, SKRect? pressed)
    {
        if (thing.Get<CanvasGroup>() is { Opacity: 0 }) return;
        if (thing.Get<Canvas>() is not null) layer = thing;
        var box = thing.Rect.OnCanvas();
        CheckPlace(thing);
        if (thing.Get<Button>() is not null) pressed = box;
        // Badges stand on a button's edge.
        else if (!thing.Rect.IsInFlow) pressed = null;
        if (thing.Get<Picture>() is { Sprite: null, Texture: null, Piece: null }) faults.Add($"missing picture: {thing}");
        if (thing.Get<Label>() is { Text: not "" } label)
        {
            CheckText(label, box, layer, seen);
            if (pressed is { } button) CheckMargin(label, box, button);
        }
        if (thing.Rect.Content is IClipping) seen.Intersect(box);
        foreach (var child in thing.Children)
            if (child.IsActive) Walk(child, layer, seen, pressed);
    }

    void CheckPlace(SceneObject thing)
    {
        var rect = thing.Rect;
        var parent = thing.Parent!.Rect;
        if (thing.Get<Button>() is not null && (rect.Width < LeastToPress || rect.Height < LeastToPress))
            faults.Add($"too small to press, {rect.Width:0} x {rect.Height:0}: {thing}");
        if (!rect.IsInFlow || parent.Content is IClipping) return;
        var isInside = rect.X >= -Overhang && rect.Y >= -Overhang && rect.X + rect.Width <= parent.Width + Overhang
            && rect.Y + rect.Height <= parent.Height + Overhang;
        if (!isInside)
            faults.Add(
                $"outside its parent: {thing} at {rect.X:0}, {rect.Y:0} with {rect.Width:0} x {rect.Height:0} in {parent.Width:0} x {parent.Height:0}");
    }

    void CheckMargin(Label label, SKRect box, SKRect button)
    {
        var ink = label.InkIn(box);
        if (ink.Left < button.Left + LeastMargin || ink.Right > button.Right - LeastMargin)
            faults.Add($"cramped: '{label.Text}' on a button: {label.Object}");
    }

    void CheckText(Label label, SKRect box, SceneObject layer, SKRect seen)
    {
        var (width, height) = (label.MeasureWidth().Least, label.MeasureHeight(label.Rect.Width).Least);
        if (width > label.Rect.Width + Slack || height > label.Rect.Height + Slack)
            faults.Add(
                $"cut: '{label.Text}' needs {width:0} x {height:0} and has {label.Rect.Width:0} x {label.Rect.Height:0}: {label.Object}");
        if (label.Text.Contains(LocalizationManager.NoStringPlaceholder)
            || label.Text.Contains(LocalizationManager.InvalidFormatPlaceholder)) faults.Add(
                $"missing text: {label.Object}");
        var ink = label.InkIn(box);
        if (!ink.IntersectsWith(seen)) return;
        // What names a thing in the world leaves the window with it, and what scrolls goes on below the edge.
        var window = SKRect.Create(stage.Width, Stage.Height);
        if (layer.Name != "Labels" && seen == window && !SKRect.Inflate(window, Slack, Slack).Contains(ink))
            faults.Add($"outside of the window: '{label.Text}': {label.Object}");
        // What a scroll view cuts off covers nothing.
        ink.Intersect(seen);
        foreach (var (other, at, itsLayer) in texts)
            if (itsLayer == layer && at.IntersectsWith(ink))
                faults.Add($"overlap: '{label.Text}' and '{other.Text}': {label.Object}");
        texts.Add((label, ink, layer));
    }
}
