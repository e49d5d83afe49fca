namespace Ostrevalde.Game.Quests;

static class QuestProgress
{
    extension(ProgressBar bar)
    {
        /// <summary>How far the current tier is done.</summary>
        public void Show(Quest quest)
        {
            bar.Label.RefreshExplicit($"{Math.Min(quest.CurrCount, quest.ReqCount):N0} / {quest.ReqCount:N0}");
            bar.Progress = quest.ReqCount == 0 ? 0 : (float)quest.CurrCount / quest.ReqCount;
        }
    }
}
