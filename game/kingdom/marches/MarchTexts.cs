namespace Ostrevalde.Game.Kingdom;

/// <summary>What marches do, in words.</summary>
public static class MarchTexts
{
    extension(LocalizationHandler)
    {
        public static string GetExpeditionTaskId(ExpeditionTask task) => "text_expedition_task_" + task;
        public static string GetExpeditionStatusId(ExpeditionStatus status, ExpeditionTask task) => (status, task) switch
        {
            (ExpeditionStatus.Travelling, _) => "text_expd_travelling",
            (ExpeditionStatus.Returning, _) => "text_expd_returning",
            (ExpeditionStatus.Occupying, ExpeditionTask.LeadRally) => "text_expd_waiting_rally",
            (ExpeditionStatus.Occupying, ExpeditionTask.Gather) => "text_expd_waiting_gather",
            _ => "text_expd_waiting",
        };
    }
}
