using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Inbox;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>Loads what a field holds, until it is empty or the army is full.</summary>
sealed class Gather : Stay
{
    /// <summary>Nobody comes for less, so a field with fewer would stand there for ever.</summary>
    const int Crumbs = 100;

    static readonly Dictionary<(string, int), ResourceTileData> kinds = Tables.Rows<ResourceTileData>("resource_tiles")
        .ToDictionary(row => (row.id, row.lvl));

    protected override string BattleType => BattleReport.Resource;

    public override void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order)
    {
        Refuse.If(field?.IsResource != true, "no resources here");
        Claim(step, player, field);
        Refuse.If(step.MarchesOf(player.Id).Any(other => other.Task == march.Task
            && other.Target.SequenceEqual(march.Target)), "on the way already", ServerError.UserAlreadyOwnField);
    }

    protected override bool CanSettle(March march, Field? field) => field?.Entity == march.TargetEntity && field.March == "";

    protected override void Settle(Step step, Player player, March march, Field? field)
    {
        field!.Holder = player.Id;
        field.March = march.Id;
        MarchEvents.Begin(step, march, ExpeditionStatuses.Wait,
            (int)Rules.Gathering.Time(Load(player, march, field), Speed(player, field)).TotalMilliseconds);
    }

    public override void Finish(Step step, Player player, March march)
    {
        Leave(step, player, march);
        MarchEvents.TurnBack(step, march);
    }

    // The field shrinks only now. Until then everybody sees what it held when the work began.
    public override void Leave(Step step, Player player, March march)
    {
        if (step.World.Fields.At(march.Kingdom, march.Target) is not { } field || field.March != march.Id) return;
        field.Holder = "";
        field.March = "";
        var amount = Rules.Gathering.SoFar(Load(player, march, field), step.Now,
            march.End!.Value.AddMilliseconds(-march.Length), march.End.Value);
        field.Amount -= amount;
        if (field.Amount < Crumbs) Wilderness.Vanish(step, field);
        if (amount == 0) return;
        var resource = kinds[(field.Entity, field.Level)].resource_id;
        march.Loot[resource] = amount;
        player.Count(step, Statistics.Gathered(resource), amount);
        player.Count(step, Statistics.Loads);
        player.Post(step, InboxMessageTypes.ReportGather, new InboxMessageDetailsGather(
            [new([new(resource, amount)], new(march.Kingdom, march.Target, field.Entity, field.Level), step.Now)]));
    }

    static float Load(Player player, March march, Field field) => Math.Min(field.Amount, march.Capacity(player.Bonuses));

    static float Speed(Player player, Field field) =>
        kinds[(field.Entity, field.Level)].gathering_speed * Rules.Gathering.Speed(player.Bonuses);
}
