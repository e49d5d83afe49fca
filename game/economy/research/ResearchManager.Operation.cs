using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Economy;

partial class ResearchManager
{
    /// <summary>A technology on its way to the next level.</summary>
    public sealed class Operation(ResearchOperationResponse answer)
        : TimedOperation(GetDuration(answer), answer.finishTimestamp ?? GameTime.UtcNow.AddSeconds(-1)), IWork
    {
        public string InstanceId => answer._id;
        public string TargetId => answer.technology_id;
        public int TargetLevel => answer.technology_lvl;

        /// <summary>Paid with premium currency, and learned.</summary>
        public bool IsInstant => answer.finishTimestamp is null;
        public override TimeSkipTarget GetTimeSkipTarget() => TimeSkipTarget.Research;
        public void Shorten(ItemStack[] items) => Instance.ShortenResearchWithItems(InstanceId, items);
        public void Cancel() => Instance.CancelResearch(InstanceId);

        static int GetDuration(ResearchOperationResponse answer) =>
            answer.finishTimestamp - answer.startTimestamp is { } time
                ? MathfHelper.ClampToInt((long)time.TotalSeconds) : 1;
    }
}
