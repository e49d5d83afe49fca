namespace Ostrevalde.Game.Session;

/// <summary>The dark edge on which the start screen's texts stand. It hides a running game until there is land to see.</summary>
sealed class StartShade : Component, ICatching
{
    public const float Height = 120;
    const float DawnSeconds = 0.5f;

    float darkness;

    protected override void OnCreated() => darkness = World.Scene == GameConstants.SceneNameLoader ? 0 : 1;

    /// <summary>The land behind it comes out of the dark.</summary>
    public void Lift() => this.Animate(DawnSeconds, share => ChangeLook(ref darkness, 1 - share), Ease.InOut);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (darkness > 0) list.Fill(box, Palette.Night900.WithAlpha((byte)(255 * darkness)));
        list.Fill(box with { Top = box.Bottom - Height }, Palette.Night900.WithAlpha(236));
        list.Fill(box with { Top = box.Bottom - Height, Bottom = box.Bottom - Height + 2 }, Palette.Gold600);
    }
}
