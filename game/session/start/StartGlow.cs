namespace Ostrevalde.Game.Session;

/// <summary>The last picture of the start screen, which fades into the town behind it.</summary>
sealed class StartGlow(Texture last) : Component
{
    const int Order = 1300;
    const float Seconds = 0.6f;

    public static IEnumerator<Wait> Leave(World world)
    {
        SKBitmap? last = null;
        world.Host.Capture(picture => last = picture);
        yield return Wait.Until(() => last is not null);
        var glow = world.Stage.Object.Place(nameof(StartGlow));
        glow.Add(new Canvas(Order));
        glow.Add(new StartGlow(new BitmapTexture(last!)));
    }

    protected override void OnFirstEnabled() => Run(Fade());

    public override void Draw(DrawList list, SKRect box, Ground ground) => list.Image(last, box, Palette.White);

    IEnumerator<Wait> Fade()
    {
        var group = Object.Add(new CanvasGroup { BlocksPresses = false });
        // The town needs some frames until it stands.
        for (var frame = 0; frame < 4; frame++) yield return Wait.Frame;
        yield return Wait.For(this.Animate(Seconds, share => group.Opacity = 1 - share, Ease.InOut));
        Object.Destroy();
    }
}
