using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.KingdomView;

/// <summary>So many troops of a kind, as far as anybody knows.</summary>
public sealed partial class ArmyEnemyTroopEntry : View
{
    static ResourceHandler Resources => ResourceHandler.Instance;

    /// <param name="race">None: they are the player's own.</param>
    public void Show(UnitStack unit, bool isAccurate, string? race = null) =>
        Show(Resources.GetUnitIcon(UnitManager.Instance.GetUnitContent(unit.id), race),
            LocalizationHandler.GetUnitNameId(unit.id), unit.quantity, isAccurate);

    public void Show(UnitSubType kind, int quantity, bool isAccurate) =>
        Show(Resources.GetSprite(kind.ToString().ToLowerInvariant()), LocalizationHandler.GetUnitSubTypeId(kind),
            quantity, isAccurate);

    /// <summary>Nothing but the number of all troops is known, and perhaps not even that.</summary>
    public void ShowTotal(int? quantity, bool isAccurate) =>
        Show(Resources.GetSprite("icon_military"), "text_army_total", quantity, isAccurate);

    void Show(Sprite? sprite, string nameId, int? quantity, bool isAccurate)
    {
        icon.Sprite = sprite;
        nameLabel.Refresh(nameId);
        quantityLabel.RefreshExplicit(
            quantity is null ? LocalizationManager.GetText("text_unknown") : $"{(isAccurate ? "" : "~")}{quantity:N0}");
    }
}

/// <summary>A hero of an army; one that nobody recognised has no face.</summary>
public sealed partial class MarchingHero : View
{
    static HeroManager Heroes => HeroManager.Instance;

    public void Show(Hero? hero)
    {
        if (hero is null) face.InitUnknown();
        else face.Init(hero, showLevel: true, showRank: true);
    }

    public void Show(IncomingExpedition.Hero hero)
    {
        if (Heroes.GetHeroContent(hero.id) is { } content) face.Init(content, hero.rank, hero.grade);
        else face.InitUnknown();
    }
}
