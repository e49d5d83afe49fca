namespace Ostrevalde.Game.Heroes;

/// <summary>A hero at a glance: face, grade, level, rank, and whether he is away.</summary>
public sealed class HeroFace : View
{
    Action? choose;
    Button button;
    Portrait portrait;
    Component away, plus;
    LocalizedLabel rank;

    protected override Component Build(Layout ui) => button = ui.Pressable(
    [
        portrait = ui.Portrait(80),
        away = ui.Corner(ui.Icon("buff_march", 20)),
        rank = ui.Rank(),
        plus = ui.Icon("add", 32, Tone.Quiet).Pinned(Pin.At(0.5f, 0.5f)),
    ], ActionChoose);

    /// <param name="heroId">None: an empty place.</param>
    /// <param name="pressed">None: the hero is only shown.</param>
    public void Show(string? heroId, int level = 0, int rankLevel = 0, Rarity grade = Rarity.Common,
        bool isAway = false, Action? pressed = null)
    {
        choose = pressed;
        button.IsInteractable = pressed is not null;
        if (heroId is null) portrait.Show(null);
        else portrait.Show(ResourceHandler.Instance.GetHeroIcon(heroId), level > 0 ? level : null, grade);
        rank.RefreshExplicit(heroId is not null && rankLevel > 0 ? $"+{rankLevel}" : "");
        away.IsActive = isAway;
        plus.IsActive = heroId is null && pressed is not null;
    }

    void ActionChoose() => choose?.Invoke();
}
