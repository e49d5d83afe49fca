using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Social;

/// <summary>A battle from the first stone to the last cart: who, how it went, what it cost and what it brought.</summary>
public partial class InboxDetailsBattleWindow : InboxMessageDetailsWindow
{
    bool IsOffense => Inbox.GetMessage(messageId)?.type
        is InboxMessageType.ReportBattleOffensive or InboxMessageType.ReportBattleOffensiveGrsn;

    protected override void Show(InboxMessage message)
    {
        if (ReadOrClose<BattleReport>() is not { } report) return;
        attackerSide.Show(report.attacker, report.type);
        defenderSide.Show(report.defender, report.type);
        BattleReportWindow.ShowResult(ribbon, report.status, IsOffense);
        Title.RefreshExplicit(InboxTexts.TitleOf(message));
        story.Show(report);
        ShowArmies(report);
        ShowGain(report);
    }

    void ShowArmies(BattleReport report)
    {
        var (attacker, defender) = IsOffense ? ("text_your_army", "text_defender_army") : ("text_attacker_army", "text_your_army");
        if (report.type == BattleReport.Garrison) defender = "text_garrison_army";
        var hasWall = report.type is BattleReport.Castle or BattleReport.Rally;
        var (attacking, defending) = IsOffense ? (OwnPart(report.attacker), report.defender)
            : (report.attacker, OwnPart(report.defender));
        attackerArmy.Show(attacking, attacker, isOwn: IsOffense, hasWall: false);
        defenderArmy.Show(defending, defender, isOwn: !IsOffense, hasWall);
    }

    /// <summary>Whoever has fought for somebody else reads how his own troops fared.</summary>
    static BattleReport.BattleParticipant? OwnPart(BattleReport.BattleParticipant? side)
    {
        var reader = UserManager.Instance.UserId;
        var own = (side?.army ?? []).Where(army => army.owner == reader).ToArray();
        return own.Length == 0 || side!.host == reader ? side : side with { army = own, heroes = [] };
    }

    void ShowGain(BattleReport report)
    {
        lootGroup.IsActive = report.loots is not null;
        lootHeading.Refresh(IsOffense ? "text_resources_gained" : "text_resources_lost");
        loots.Show(report.loots ?? [], loot => loot.lootId, (row, loot) => row.Show(loot.lootId, loot.amount));
        experience.RefreshParams($"{(IsOffense ? report.attacker : report.defender)?.playerExp ?? 0:N0}");
    }

    void ActionOpenReport()
    {
        if (Inbox.GetMessageDetails<BattleReport>(messageId) is { } report)
            Windows.Open(this, Type.BattleReport, data: new BattleReportWindow.Data(report, IsOffense));
    }
}
