using static Ostrevalde.Client.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Game.Kingdom;

/// <summary>The kingdom around the town, and who marches through it.</summary>
sealed class KingdomDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(KingdomMapManager.Create);

        Notices.Add(KingdomMapManager.OwnExpeditionStartedEvent, march => Tell("start", march.baseExpedition.task));
        Notices.Add(KingdomMapManager.OwnExpeditionArrivedEvent, Arrived);
        Notices.Add(KingdomMapManager.OwnExpeditionReturnedEvent, task => Tell("return", task));

        Refusals.Add(ServerMethods.Expeditions.Start, ServerError.NoMonster, Notification, "text_error_no_monster");
        Refusals.Add(ServerError.NoSuchKingdom, Notification, "text_error_no_kingdom");
        Refusals.Add(ServerError.CannotScoutProtected, Notification, "text_error_scout_protected");
        Refusals.Add(ServerError.CannotAttackProtected, Notification, "text_error_shielded");
        Refusals.Add(ServerError.FieldNotOwnedByUser, Notification, "text_error_no_player");
        Refusals.Add(ServerError.NoUserOnfield, Notification, "text_error_army_left");
        Refusals.Add(ServerError.NoTown, Notification, "text_error_castle_moved");
        Refusals.Add(ServerError.ImpossibleToCancel, Notification, "text_error_impossible_cancel");
        Refusals.Add(ServerError.FieldIsOccupied, Notification, "text_error_field_occupied");
        Refusals.Add(ServerError.UserAlreadyOwnField, Notification, "text_error_already_own_field");
        Refusals.Add(ServerError.InvalidBookmarkProperties, Notification, "text_error_bookmark_name");
        Refusals.Add(ServerError.UseItemBlocked, Notification, "text_rally_cannot_use_shield");
        Refusals.Add(ServerError.ArmySizeLimitExceeded, Notification, "text_error_army_size");
        Refusals.Add(ServerError.ExpeditionDoesNotExists, Notification, "text_error_expedition_invalid");
        Refusals.Add(ServerError.GarrisonLimitExceeded, InfoPopup, "text_error_garrison_present");
        Refusals.Add(ServerError.KingdomTooYoung, InfoPopup, "text_error_kingdom_young");
        Refusals.Add(ServerError.KingdomFull, InfoPopup, "text_error_kingdom_full");
    }

    static void Arrived(ExpeditionOwn march)
    {
        if (march.baseExpedition.task != ExpeditionTask.JoinRally) Tell("arrive", march.baseExpedition.task);
    }

    /// <summary>Only marches that help others are told of; the player watches his own.</summary>
    static void Tell(string what, ExpeditionTask task)
    {
        if (ExpeditionHelper.IsCommonTask(task))
            Notices.Toast($"text_info_exped_{what}_{task.ToString().ToLowerInvariant()}");
    }
}
