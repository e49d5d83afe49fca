using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Heroes;

/// <summary>A hero at a glance: face, grade, level, rank, and whether he is away. A child class
/// arranges the parts it wants; the others may be missing.</summary>
public class HeroDisplay(float size = HeroDisplay.Size) : View
{
    public const float Size = 80;

    public interface IHeroPressedCallback
    {
        void ActionHeroPressed(string? instanceId, string? id);
    }

    Portrait portrait;
    Component away, rankPlate;
    LocalizedLabel rankLabel;
    int? level;
    Rarity rarity;
    Sprite? face;

    protected LocalizedLabel? nameLabel, supportLabel, commandLabel;

    /// <summary>None for a mere kind of hero.</summary>
    public string? InstanceId { get; private set; }
    public string? Id { get; private set; }
    public IHeroPressedCallback? pressedCallback { get; set; }

    protected override Component Build(Layout ui) => Face(ui);

    protected Component Face(Layout ui)
    {
        rankPlate = Corner(ui.Row([ui.Icon("star", 14), rankLabel = ui.SmallValue()], 2), 0);
        away = Corner(ui.Icon("buff_march", 20), 1);
        away.IsActive = false;
        return ui.Layers([portrait = ui.Portrait(size), rankPlate, away]);
    }

    /// <summary>A dark plate in an upper corner of the face.</summary>
    static Component Corner(Component sign, float x)
    {
        var plate = new SceneObject("Corner") { Ground = Ground.Night };
        plate.Place(sign.Object);
        plate.Add(new Panel(Kit.Night));
        plate.Rect.Pin = Pin.At(x, 0);
        return plate.Add(new Row(0, 4));
    }

    public void Init(HeroContent content) => Init(content, null, null);

    public void Init(HeroContent content, int? rank, string? grade)
    {
        Set(null, content.id, ResourceHandler.Instance.GetHeroIcon(content.id), grade);
        SetLevel(null);
        SetRank(rank);
    }

    public void Init(Hero hero, bool showLevel, bool showRank)
    {
        Set(hero.instanceId, hero.id, ResourceHandler.Instance.GetHeroIcon(hero.id), hero.grade);
        SetLevel(showLevel ? hero.level : null);
        SetRank(showRank ? hero.rank : null);
    }

    /// <summary>Somebody whom no watchtower has made out.</summary>
    public void InitUnknown() => InitSign("icon_hero_unknown");

    /// <summary>An empty place for a hero.</summary>
    public void InitPlus() => InitSign("icon_plus");

    public void SetLevel(int? newLevel)
    {
        level = newLevel;
        portrait.Show(face, level, rarity);
    }

    public void SetRank(int? rank)
    {
        rankPlate.IsActive = rank is not null;
        rankLabel.RefreshExplicit($"{rank}");
    }

    public void SetSupport(UnitSubType? kind)
    {
        if (supportLabel is null) return;
        supportLabel.IsActive = kind is not null;
        if (kind is { } troops) supportLabel.Refresh(LocalizationHandler.GetHeroUnitSupportId(troops));
    }

    /// <summary>Troops that a march may have more with him.</summary>
    public void SetCommand(int? command)
    {
        if (commandLabel is null) return;
        commandLabel.IsActive = command is not null;
        commandLabel.RefreshParams($"{command:N0}");
    }

    public void SetEnabled(bool isEnabled) => portrait.IsGrey = !isEnabled;
    public void SetOnExpedition(bool isAway) => away.IsActive = isAway;

    protected void ActionPressed() => pressedCallback?.ActionHeroPressed(InstanceId, Id);

    protected void InitSign(string sprite)
    {
        Set(null, null, ResourceHandler.Instance.GetSprite(sprite), null);
        level = null;
        SetRank(null);
        portrait.ShowPlace(face);
    }

    void Set(string? instanceId, string? id, Sprite? sprite, string? grade)
    {
        InstanceId = instanceId;
        Id = id;
        face = sprite;
        rarity = HeroHelper.GetRarity(grade);
        if (nameLabel is null) return;
        nameLabel.IsActive = id is not null;
        if (id is not null) nameLabel.Refresh(LocalizationHandler.GetHeroNameId(id));
    }
}

/// <summary>A place for a hero, to be pressed whether he is there or not.</summary>
public sealed class HeroSlot : HeroDisplay
{
    protected override Component Build(Layout ui) => ui.Pressable([Face(ui)], ActionPressed);
}

/// <summary>A hero in a report, with what he has learned.</summary>
public sealed class ReportHeroDisplay : HeroDisplay
{
    LocalizedLabel expLabel;

    protected override Component Build(Layout ui) =>
        ui.Column([Face(ui), expLabel = ui.SmallStrong("text_hero_exp_gained", Tone.Good, Align.Centre)], 12);

    public void SetExp(float? exp)
    {
        expLabel.IsActive = exp is not null;
        expLabel.RefreshParams($"{exp:N0}");
    }
}
