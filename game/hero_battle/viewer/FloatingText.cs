namespace Ostrevalde.Game.HeroBattle.Vis;

/// <param name="sign">The chip of what caused it; none for mere words.</param>
/// <param name="size">Size tells weight: the heaviest blow is the largest thing said.</param>
public sealed record FloatingTextInfo(string text, SKColor color, string? sign = null, SKColor signColor = default,
    float size = 0.85f);

/// <summary>A number that rises from somebody, and fades.</summary>
sealed class FloatingText(FloatingTextInfo info, Vector3 start) : Component
{
    const float Lifetime = 1, Rise = 0.9f;

    /// <summary>Letters with a dark edge, readable on any ground.</summary>
    sealed class Loud(TextStyle style) : Label(style)
    {
        static readonly SKPoint[] edge =
        [
            new(-2, 0), new(2, 0), new(0, -2), new(0, 2), new(0, 4),
            new(-1.5f, -1.5f), new(1.5f, -1.5f), new(-1.5f, 1.5f), new(1.5f, 1.5f),
        ];

        public override void Draw(DrawList list, SKRect box, Ground ground)
        {
            foreach (var way in edge)
                base.Draw(list, SKRect.Create(box.Left + way.X, box.Top + way.Y, box.Width, box.Height), Ground.Paper);
            base.Draw(list, box, Ground.Night);
        }
    }

    protected override void OnCreated()
    {
        var row = new SceneObject("Number");
        row.Add(new Row(4));
        if (info.sign is { } sign) row.Place("Sign").Add(new StatusChip(sign, info.signColor));
        Func<Ground, SKColor> ink = ground => ground == Ground.Night ? info.color : Palette.Night900;
        row.Place("Text").Add(new Loud(Type.Figure) { Breaks = false, Text = info.text, Ink = ink });
        row.Rect.Scale = info.size;
        var fading = row.Add(new CanvasGroup());
        var billboard = Object.Add(new Billboard(row) { Offset = start });
        this.Animate(Lifetime, time =>
        {
            billboard.Offset = start + new Vector3(0, Rise * Ease.Out(time), 0);
            fading.Opacity = Math.Min(1, (1 - time) * 3);
            if (time >= 1) Object.Destroy();
        }, Ease.Linear);
    }
}
