using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Session;
using Ostrevalde.Game.Social;
using Ostrevalde.Game.Troops;
using static Ostrevalde.Rules.Wire.GameConstants.Tutorial;
using PhaseResult = Ostrevalde.Rules.Wire.BattleReport.PhaseResult;
using ScoutReport = Ostrevalde.Rules.Wire.InboxMessageDetailsScoutOffensive;

namespace Ostrevalde.Game.Tutorial;

/// <summary>What scouts and armies tell when they come home.</summary>
partial class TutorialManager
{
    const string ScoutReportId = "tut_msg_scout", BattleReportId = "tut_msg_battle";

    static readonly int[] enemyPlace = EnemyCastleCoords.ToArray(), playerPlace = PlayerCastleCoords.ToArray();

    public void AddScoutReport(bool isRead)
    {
        var troops = Army(15, 15, 15, 5);
        var enemy = new ScoutReport.ScoutedPlayer(EnemyId, EnemyName, "", Starter(EnemyRace),
            new(TutorialKingdom, enemyPlace, GameConstants.MapCastleId, 1));
        AddReport(ScoutReportId, "text_scout_report", InboxMessageType.ReportScoutOffensive, isRead, new ScoutReport(enemy)
        {
            town = new(new(estimated: false, 10), null, null),
            army = new(troops.Sum(stack => stack.quantity), estimated: false)
            {
                troops = new(null, troops.ToDictionary(stack => stack.id,
                    stack => new ScoutReport.UnitInfo(stack.quantity, estimated: false))),
            },
        });
    }

    public void AddBattleReport(bool isRead)
    {
        var might = UserProfileManager.Instance.GetTotalMight();
        AddReport(BattleReportId, "text_battle_report", InboxMessageType.ReportBattleOffensive, isRead, new BattleReport
        {
            type = BattleReport.Castle,
            status = new(PhaseResult.Success, PhaseResult.Success, PhaseResult.Success),
            rounds = [],
            loots = [new("food", 1500), new("wood", 1500), new("stone", 1500), new("ore", 1500), new("gold", 1500)],
            attacker = new()
            {
                host = PlayerId,
                playerName = PlayerName,
                playerAvatar = HeroManager.Instance.GetLeader()?.id,
                morale = 100,
                location = new(TutorialKingdom, playerPlace, GameConstants.MapCastleId),
                army = [new() { owner = PlayerId, units = Fought(Army(42, 50, 42, 22), Army(8, 0, 8, 3)) }],
                might = new(might + 38, might),
            },
            defender = new()
            {
                host = EnemyId,
                playerName = EnemyName,
                playerAvatar = Starter(EnemyRace),
                location = new(TutorialKingdom, enemyPlace, GameConstants.MapCastleId),
                army = [new() { owner = EnemyId, units = Fought(Army(0, 0, 0, 0), Army(15, 15, 15, 5)) }],
                wall = new(10, 0, 10),
                might = new(307, 207),
            },
        });
    }

    static BattleReport.UnitStatus[] Fought(List<UnitStack> unharmed, List<UnitStack> wounded) => [.. unharmed.Zip(wounded,
        (able, hurt) => new BattleReport.UnitStatus(able.id, "troop", able.quantity, hurt.quantity))];

    static void AddReport(string id, string titleId, InboxMessageType type, bool isRead, object details) =>
        Inbox.AddLocalMessage(new()
        {
            id = id,
            title = $"<{titleId}>",
            category = InboxMessageCategory.Report,
            type = type,
            receiver = new(PlayerId, PlayerName),
            sender = new("", "System"),
            createDate = GameTime.UtcNow,
            readDate = isRead ? GameTime.UtcNow : null,
            details = details,
            detailsValid = true,
        });
}
