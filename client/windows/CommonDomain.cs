using static Ostrevalde.Client.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Client;

/// <summary>Popups and refusals that belong to no domain.</summary>
sealed class CommonDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(RequestActivityMonitor.Create, SoundHandler.Create, UserManager.Create, VersionManager.Create,
            GameTimeSynchronizer.Create, ServerMessageHandler.Create, Analytics.Create, FacebookManager.Create,
            SingularManager.Create);

        WindowTable.Add(Window.Type.GenericPopup, WindowRules.Question, () => new GenericPopupWindow());
        WindowTable.Add(Window.Type.GenericResponseError, WindowRules.Question, () => new GenericResponseErrorWindow());
        WindowTable.Add(Window.Type.PopupInputLineSingle, WindowRules.Small, () => new InputLineWindow(hasLines: false));
        WindowTable.Add(Window.Type.PopupInputLineMulti, WindowRules.Small, () => new InputLineWindow(hasLines: true));

        Refusals.Add(ServerError.MissingPermission, Notification, "text_error_permission");
        Refusals.Add(ServerError.StorageFull, ErrorPopup, "text_loader_error_storage_full");
        Refusals.Add(ServerError.TryAgainError, InfoPopup, "text_error_tryagain");
        Refusals.Add(ServerError.NotCompleted, InfoPopup, "text_error_notcompleted");
    }
}
