using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Session;

/// <summary>Asks the server whether the player may be called so.</summary>
public sealed class NameChangeValidateOp : PricedEditWindow.ValidateOp
{
    readonly Following following;

    public NameChangeValidateOp(string name)
    {
        following = Profile.Follow(UserProfileManager.NameValidationFinishedEvent, Finished);
        Profile.FetchNameValidity(name);
    }

    static UserProfileManager Profile => UserProfileManager.Instance;

    void Finished(bool isValid, string name, string reason)
    {
        following.End();
        isWorking = false;
        isSuccess = isValid;
        value = name;
        error = Explain(reason);
    }

    static string Explain(string reason) => reason switch
    {
        "Too short" or "Too long" => LocalizationManager.GetText("text_error_invalid_length"),
        "Illegal characters" => LocalizationManager.GetText("text_error_name_invalid"),
        ServerError.NameTaken => LocalizationManager.GetText("text_error_name_unavailable"),
        _ => reason,
    };
}
