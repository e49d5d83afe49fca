namespace Ostrevalde.Game.Heroes;

public static class HeroParts
{
    extension(Rows<HeroEffect> rows)
    {
        /// <summary>What heroes give to those who follow them, in percent by skill.</summary>
        public void ShowEffects(Dictionary<string, float> effects) =>
            rows.Show(effects, effect => effect.Key, (row, effect) => row.Show(effect.Key, effect.Value));
    }
}

/// <summary>What a skill of several heroes adds up to, and whom that serves.</summary>
public sealed class HeroEffect : View
{
    LocalizedLabel nameLabel, valueLabel, descLabel;

    protected override Component Build(Layout ui) => ui.Card([ui.Column(
    [
        ui.Row([nameLabel = ui.Body().Grow(), valueLabel = ui.Value()]), descLabel = ui.Small(),
    ], 0).Grow()]);

    public void Show(string skillId, float percent)
    {
        nameLabel.Refresh(LocalizationHandler.GetHeroSkillNameId(skillId));
        valueLabel.RefreshExplicit("+" + FormatHelper.FormatPercent(percent));
        descLabel.Refresh("team_" + skillId, $"{percent:G}");
    }
}
