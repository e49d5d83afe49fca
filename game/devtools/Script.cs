using System.Globalization;

namespace Ostrevalde.Game.Devtools;

/// <summary>Plays the game as a person would, by the names of its elements.
/// One step a line; see <see cref="Help"/>.</summary>
public sealed class Script(IReadOnlyList<string> lines) : Component
{
    public const string Help = """
          wait Name              until the element shows; Row/Button finds a button in a row
          press Name             a click in its middle; buildings in the town have names such as castle
          key F12                pressed and released; key Escape goes back
          type text              into the field that has the focus
          drag x y x y           with the left button, from one place of the canvas to another
          sleep seconds
          picture FILE           writes a PNG
          quit                   ends the program; without it you can take over
        """;

    /// <summary>Real seconds until an element must show, also on a busy computer.</summary>
    const double Patience = 30;

    public int Passed { get; private set; }

    /// <summary>Why the script has ended too early.</summary>
    public string? Failure { get; private set; }

    protected override void OnCreated() => Log.Written += Watch;
    protected override void OnDestroyed() => Log.Written -= Watch;
    protected override void OnFirstEnabled() => Run(Play());

    void Watch(LogLine line)
    {
        if (line.Level == LogLevel.Exception) Fail(line.Text);
    }

    IEnumerator<Wait> Play()
    {
        foreach (var line in lines)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            var (step, rest) = line.Split(' ', 2) is [var first, var second] ? (first, second.Trim()) : (line, "");
            yield return Wait.For(Do(step, rest));
            if (Failure is not null) yield break;
            Passed++;
        }
    }

    IEnumerator<Wait> Do(string step, string rest) => step switch
    {
        "wait" => WaitFor(rest),
        "press" => Press(rest),
        "key" when rest == "Escape" => GoBack(),
        "key" when Enum.TryParse<Key>(rest, out var key) => PressKey(key),
        "type" when World.Stage.Focus is null => After(() => Fail($"'{rest}' can't be typed: no field has the focus.")),
        "type" => Send(new TextEntered(rest)),
        "drag" when Numbers(rest) is [var x, var y, var toX, var toY] => Drag(new(x, y), new(toX, toY)),
        "sleep" when Numbers(rest) is [var seconds] => After(Wait.Real(seconds)),
        "picture" when rest.Length > 0 => TakePicture(rest),
        "quit" => After(() => World.Host.Quit()),
        _ => After(() => Fail($"'{step} {rest}' is no step.")),
    };

    IEnumerator<Wait> WaitFor(string name)
    {
        var end = World.Real.Now + Patience;
        yield return Wait.Until(() => World.Stage.FindShown(name) is not null || World.Real.Now > end
            || Failure is not null);
        if (World.Stage.FindShown(name) is null) Fail($"'{name}' did not show within {Patience} s. {Choices()}");
    }

    IEnumerator<Wait> Press(string name)
    {
        var end = World.Real.Now + Patience;
        var obstacle = "";
        var place = default(SKPoint);
        yield return Wait.Until(() => (obstacle = WhyNotPress(name, out place)) is null || World.Real.Now > end
            || Failure is not null);
        if (obstacle is null) yield return Wait.For(Drag(place, place));
        else Fail($"{obstacle} {Choices()}");
    }

    IEnumerator<Wait> GoBack()
    {
        while (IsMoving) yield return Wait.Frame;
        yield return Wait.For(Send(new BackPressed()));
    }

    // Meanwhile the game takes no presses. A question stays a little longer before it does.
    static bool IsMoving => WindowController.HasInstance && WindowController.Instance.IsBusy;

    string? WhyNotPress(string name, out SKPoint place)
    {
        var obstacle = World.Stage.WhyNotPress(name, out place);
        if (IsMoving) return "A window is still moving.";
        if (World.Stage.Object.Find(name.Split('/')[0]) is not null || World.Space.Camera is not { } camera
            || World.Root.Find(name) is not { } thing) return obstacle;
        place = camera.ToCanvas(thing.Transform.Position);
        return SKRect.Create(World.Stage.Width, Stage.Height).Contains(place) ? null : $"{name} lies outside of the window.";
    }

    string Choices()
    {
        var names = World.Stage.Object.AllBelow<Control>().Where(control => control.IsRunning && control.IsInteractable)
            .Select(control => control.Object.Name);
        return "What can be pressed: " + string.Join(", ", names.Distinct());
    }

    IEnumerator<Wait> Drag(SKPoint from, SKPoint to)
    {
        const int moves = 10;
        yield return Wait.For(Send(new PointerMoved(from)));
        yield return Wait.For(Send(new PointerPressed(from)));
        for (var i = 1; i <= moves && from != to; i++)
            yield return Wait.For(
                Send(new PointerMoved(
                    new(from.X + (to.X - from.X) * i / moves, from.Y + (to.Y - from.Y) * i / moves))));
        yield return Wait.For(Send(new PointerReleased(to)));
    }

    IEnumerator<Wait> TakePicture(string file)
    {
        SKBitmap? picture = null;
        World.Host.Capture(taken => picture = taken);
        yield return Wait.Until(() => picture is not null);
        if (PictureFile.Write(picture!, file) is { } fault) Fail(fault);
        picture!.Dispose();
    }

    // The frame after it has heard of the event.
    IEnumerator<Wait> Send(InputEvent input)
    {
        World.Input.Add(input);
        yield return Wait.Frame;
    }

    IEnumerator<Wait> PressKey(Key key)
    {
        World.Input.Add(new KeyPressed(key));
        return Send(new KeyReleased(key));
    }

    static IEnumerator<Wait> After(Wait wait)
    {
        yield return wait;
    }

    static IEnumerator<Wait> After(Action act)
    {
        act();
        yield break;
    }

    // Also called when the fault has ended the steps themselves.
    void Fail(string reason)
    {
        Failure ??= $"Step {Passed + 1}: {reason}";
        World.Host.Quit();
    }

    static float[]? Numbers(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }
}
