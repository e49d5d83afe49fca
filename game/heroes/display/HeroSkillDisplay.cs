namespace Ostrevalde.Game.Heroes;

/// <summary>A skill with what it does in the hero's own grade. A press tells what it would do in others.</summary>
public sealed class HeroSkillDisplay : View
{
    public interface ISkillPressedCallback
    {
        void ActionSkillPressed(string skillId);
    }

    Picture icon, lockSign;
    LocalizedLabel nameLabel, descLabel;
    Panel slot;
    string skillId = "";

    public ISkillPressedCallback? pressedCallback { get; set; }

    protected override Component Build(Layout ui) => ui.Card(
    [
        slot = ui.Slot([icon = ui.Icon(size: 36, tone: Tone.Plain), lockSign = ui.Icon("lock", 28, Tone.Plain)], 56),
        ui.Column([nameLabel = ui.Strong(), descLabel = ui.Small()], 0).Grow(),
    ], gap: 12, pressed: ActionPressed);

    public void Set(HeroContent.PassiveSkill skill, string heroId, string grade)
    {
        Show(skill, heroId, isUnlocked: true);
        slot.Piece = Kit.Slot(HeroHelper.GetRarity(grade));
        descLabel.Refresh(LocalizationHandler.GetHeroSkillDescId(skill.id), $"{skill.GetValue(grade):G}");
    }

    public void SetLocked(HeroContent.PassiveSkill skill, string heroId, int requiredRank)
    {
        Show(skill, heroId, isUnlocked: false);
        slot.Piece = Kit.SlotEmpty;
        descLabel.Refresh("text_hero_skill_locked", $"{requiredRank}");
    }

    /// <summary>Each hero has a way of his own to lead his troops.</summary>
    public static Sprite? GetIcon(string skillId, string heroId) =>
        ResourceHandler.Instance.GetSprite(skillId == HeroSkill.Tactic ? "icon_tactic_" + heroId : "icon_" + skillId)
            ?? ResourceHandler.Instance.GetSprite("icon_" + HeroSkill.Tactic);

    void Show(HeroContent.PassiveSkill skill, string heroId, bool isUnlocked)
    {
        skillId = skill.id;
        icon.Sprite = GetIcon(skill.id, heroId);
        icon.IsActive = isUnlocked;
        lockSign.IsActive = !isUnlocked;
        nameLabel.Refresh(LocalizationHandler.GetHeroSkillNameId(skill.id));
    }

    void ActionPressed() => pressedCallback?.ActionSkillPressed(skillId);
}

/// <summary>What a skill is worth in each grade.</summary>
public sealed class HeroSkillInfoBox : InfoBox
{
    LocalizedLabel nameLabel, typeLabel, descLabel, lockedLabel;
    Rows<SimpleStatEntry> grades;

    protected override Component Build(Layout ui) => ui.Tooltip(
    [
        ui.Row([nameLabel = ui.Heading().Grow(), typeLabel = ui.Small()], Grid.Gap),
        descLabel = ui.Body(),
        grades = ui.Rows<SimpleStatEntry>(Grid.Half),
        lockedLabel = ui.Small("text_hero_skill_locked", Tone.Bad),
    ]);

    public void Set(HeroContent.PassiveSkill skill, string? grade, bool unlocked, int requiredRank)
    {
        nameLabel.Refresh(LocalizationHandler.GetHeroSkillNameId(skill.id));
        typeLabel.Refresh(skill.skillType switch
        {
            HeroContent.PassiveSkillType.Military => "skill_type_military",
            HeroContent.PassiveSkillType.Administration => "skill_type_admin",
            _ => "skill_type_tactic",
        });
        descLabel.Refresh(LocalizationHandler.GetHeroSkillDescId(skill.id),
            unlocked && skill.GetValue(grade) is { } value ? $"{value:G}" : "X");
        grades.Show(skill.grades, value => value.grade, (row, value) =>
        {
            row.Set(LocalizationHandler.GetHeroGradeId(value.grade), FormatHelper.FormatPercent(value.value));
            row.Tone = unlocked && value.grade == grade ? Tone.Good : Tone.Quiet;
        });
        lockedLabel.IsActive = !unlocked;
        lockedLabel.RefreshParams($"{requiredRank}");
    }
}
