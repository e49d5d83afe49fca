namespace Ostrevalde.Game.Town.Home;

/// <summary>A building's level on a small plate; gold and with an arrow when it can rise now.</summary>
sealed class LevelBadge
{
    readonly Picture plate, upgradableArrow;
    readonly Label text;
    readonly CanvasGroup group;

    public LevelBadge()
    {
        Object.Add(new Layers());
        group = Object.Add(new CanvasGroup { BlocksPresses = false });
        plate = Object.Place("Plate").Add(new Picture(26, 24));
        text = Object.Place("Level").Add(new Label(Type.SmallStrong) { Align = Align.Centre, Breaks = false });
        upgradableArrow = Object.Place("Arrow")
            .Add(new Picture(16) { Sprite = Signs.Arrow, Angle = 270, Ink = _ => Palette.LeafBright });
        upgradableArrow.Rect.Pin = new(1, 0.5f, 0.2f, 0.5f);
        ShowUpgradable(false);
    }

    public SceneObject Object { get; } = new("LevelBadge");

    public void ShowLevel(int level) => text.Text = level.ToString();
    public void SetAlpha(float alpha) => group.Opacity = alpha;

    public void ShowUpgradable(bool isUpgradable)
    {
        upgradableArrow.IsActive = isUpgradable;
        plate.Piece = isUpgradable ? Kit.Plate : Kit.PlateNight;
        text.Ink = isUpgradable ? _ => Palette.Ink : _ => Palette.White;
    }
}
