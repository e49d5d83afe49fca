namespace Ostrevalde.Game.Core;

/// <summary>Asks the server whether the player may be called so.</summary>
public sealed class NameChangeValidateOp : PricedEditWindow.ValidateOp
{
    public NameChangeValidateOp(string name)
    {
        UserProfileManager.NameValidationFinishedEvent += Finished;
        UserProfileManager.Instance.FetchNameValidity(name);
    }

    void Finished(bool isValid, string name, string reason)
    {
        UserProfileManager.NameValidationFinishedEvent -= Finished;
        (isWorking, isSuccess, value, error) = (false, isValid, name, Explain(reason));
    }

    static string Explain(string reason) => reason switch
    {
        "Too short" or "Too long" => LocalizationManager.GetText("text_error_invalid_length"),
        "Illegal characters" => LocalizationManager.GetText("text_error_name_invalid"),
        GameConstants.ServerError.NameTaken => LocalizationManager.GetText("text_error_name_unavailable"),
        _ => reason,
    };
}
