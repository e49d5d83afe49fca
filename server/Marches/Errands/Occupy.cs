using Ostrevalde.Rules.Land;
using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>Pitches a camp on bare ground, or takes somebody else's, and stays there.</summary>
sealed class Occupy : Stay
{
    protected override string BattleType => BattleReport.Camp;

    public override void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order)
    {
        Refuse.If(field is not null && field.Entity != Field.Camp,
            "something stands here", ServerError.FieldIsOccupied);
        Refuse.If(!KingdomLand.HasRoomForCamp(march.Target[0], march.Target[1]), "too wet or too steep");
        Claim(step, player, field);
    }

    protected override bool CanSettle(March march, Field? field) => field is null;

    protected override void Settle(Step step, Player player, March march, Field? field)
    {
        step.World.Fields.Put(
            new Field
            {
                Kingdom = march.Kingdom, Place = march.Target, Entity = Field.Camp, Level = 1,
                Holder = player.Id, March = march.Id
            });
        MarchEvents.Begin(step, march, ExpeditionStatuses.Wait, null);
    }

    public override void Leave(Step step, Player player, March march)
    {
        if (step.World.Fields.At(march.Kingdom, march.Target) is { } camp && camp.March == march.Id)
            step.World.Fields.Clear(camp);
    }
}
