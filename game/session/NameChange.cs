using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Session;

public static class NameChange
{
    extension(CommonActions)
    {
        /// <summary>Lets the player choose another name, for the price of new papers.</summary>
        public static void EditPlayerName(Window? origin) =>
            WindowController.Instance.ForceOpen(origin, Window.Type.PricedEdit, data: new PricedEditWindow.Data
            {
                titleText = "text_player_edit_name",
                infoText = "text_player_edit_name_rules",
                infoParams = [$"{GameConstants.MinUserNameLength}", $"{GameConstants.MaxUserNameLength}"],
                initialValue = UserManager.Instance.UserName ?? "",
                characterLimit = GameConstants.MaxUserNameLength,
                price = new(GameConstants.ItemChangeName, 1),
                validateCallback = name => new NameChangeValidateOp(name),
                submitCallback = UserProfileManager.Instance.ChangeName,
            });
    }
}
