namespace Ostrevalde.Game.Session;

/// <summary>The dark edge on which the start screen's texts stand. Until there is land to see, its colours hide whatever is
/// behind.</summary>
sealed class StartShade : Component, ICatching
{
    public const float Height = 120;
    const float DawnSeconds = 0.5f;

    float cover = 1;

    /// <summary>The land comes out of its colours. Nobody waits for that while the game loads.</summary>
    public void Lift()
    {
        if (World.Scene == GameConstants.SceneNameLoader) ChangeLook(ref cover, 0);
        else this.Animate(DawnSeconds, share => ChangeLook(ref cover, 1 - share), Ease.InOut);
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (cover > 0) StartLand.DrawFlat(list, box, cover);
        list.Fill(box with { Top = box.Bottom - Height }, Palette.Night900.WithAlpha(236));
        list.Fill(box with { Top = box.Bottom - Height, Bottom = box.Bottom - Height + 2 }, Palette.Gold600);
    }
}
