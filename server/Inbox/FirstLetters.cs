using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Guilds;
using Ostrevalde.Server.Map;
using Ostrevalde.Server.Marches;

namespace Ostrevalde.Server.Inbox;

/// <summary>What somebody new finds in his inbox: a gift, a word from his guild, and two reports to learn from.</summary>
static class FirstLetters
{
    const int Sight = 25;

    static readonly InboxMessageDetailsMail.Reward[] gift = [new("speedup_10m", 3), new("chest_oak", 1)];

    /// <param name="mate">Has been scouting and hunting nearby, and tells of it. None where nobody had a chair free.</param>
    public static void Write(Step step, Player player, Player? mate)
    {
        if (mate is not null) WriteFromGuild(step, player, mate);
        player.Post(step, InboxMessageTypes.SystemGeneral, new InboxMessageDetailsMail("<text_mail_welcome>", gift),
            "<text_mail_welcome_title>", claimable: true);
    }

    /// <summary>Nobody could attack him so far. Now he has to look after himself.</summary>
    public static void TellOfTruce(Step step, Player player) =>
        player.Post(step, InboxMessageTypes.SystemGeneral, new InboxMessageDetailsMail("<text_mail_truce>"),
            "<text_mail_truce_title>");

    static void WriteFromGuild(Step step, Player player, Player mate)
    {
        var near = Around(step, player);
        if (Array.Find(near, field => field.IsMonster) is { } monster)
            player.Post(step, InboxMessageTypes.ReportHunt, Hunt(step, mate, monster),
                Marches.Hunt.Title(monster, isBeaten: true), mate.AsSender(step));
        TellOfCastle(step, player, mate, near);
        player.Post(step, InboxMessageTypes.MailGuild, new InboxMessageDetailsMail("<text_mail_table>"),
            "<text_mail_table_title>", mate.AsSender(step));
    }

    /// <summary>A mate has been at a stranger's castle nearby, another one each time.</summary>
    public static void TellOfCastle(Step step, Player player, Player mate)
    {
        var near = Around(step, player);
        TellOfCastle(step, player, mate, near[step.Chance.Next(near.Length / 2)..]);
    }

    static void TellOfCastle(Step step, Player player, Player mate, Field[] near)
    {
        if (Array.Find(near, field => IsStranger(step, mate, field)) is { } castle)
            player.Post(step, InboxMessageTypes.ReportScoutOffensive, Scout(step, castle), "<text_scout_mate>",
                mate.AsSender(step));
    }

    /// <summary>The nearest first.</summary>
    static Field[] Around(Step step, Player player) =>
        [.. step.World.Fields.Around(player.Kingdom, player.Castle[0], player.Castle[1], Sight)
            .OrderBy(field => Places.Distance(field.Place, player.Castle))];

    static bool IsStranger(Step step, Player mate, Field field) => field.Entity == Field.Town
        && step.World.Players.Look(field.Holder) is { LivesHere: true } other && !other.IsAlliedWith(mate);

    static InboxMessageDetailsScoutOffensive Scout(Step step, Field castle) =>
        new ScoutReport(step, Tables.Rows<ScoutLevelData>("research_scout").Last(), castle,
            step.World.Players.Look(castle.Holder)!).Write();

    static InboxMessageDetailsHunt Hunt(Step step, Player mate, Field monster)
    {
        var place = new ReportLocation(monster.Kingdom, monster.Place, monster.Entity, monster.Level);
        var sender = mate.AsSender(step);
        return new(new(new(monster.Amount, monster.Amount), place), new(sender.name, sender.tag, sender.avatar, mate.Might,
            exp: 10, multiplier: 1, new([new("u_inf_1", 120), new("u_rng_1", 80)], [new("u_inf_1", 117), new("u_rng_1", 79)]),
            heroes: [], new(mate.Kingdom, mate.Castle, Field.Town)), [new("food", 500)], BattleReport.PhaseResult.Success);
    }
}
