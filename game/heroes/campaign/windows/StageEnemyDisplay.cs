namespace Ostrevalde.Game.Heroes;

/// <summary>A kind of enemy in a stage: how many, and how strong.</summary>
public sealed class StageEnemyDisplay : View
{
    Portrait portraitIcon;
    LocalizedLabel amountLabel, levelLabel;

    protected override Component Build(Layout ui) =>
        ui.Row([portraitIcon = ui.Portrait(56), ui.Column([amountLabel = ui.Strong(), levelLabel = ui.Small()], 0).Grow()]);

    public void Init(CampaignContent.StageEnemy enemy)
    {
        portraitIcon.Show(ResourceHandler.Instance.GetHeroIcon(enemy.spriteId));
        amountLabel.RefreshExplicit($"x {enemy.count}");
        var levels = enemy.minLevel == enemy.maxLevel ? $"{enemy.minLevel}" : $"{enemy.minLevel}-{enemy.maxLevel}";
        levelLabel.Refresh("text_stage_enemy_level", levels);
    }
}
