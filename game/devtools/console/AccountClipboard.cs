namespace Ostrevalde.Game.Devtools;

/// <summary>Carries an account to another computer, as "login|password".</summary>
static class AccountClipboard
{
    const float SecondsToPaste = 60;

    /// <summary>The password does not stay on the clipboard for ever.</summary>
    public static void Copy(Component owner, UserManager.UserLoginInfo account)
    {
        var text = $"{account.login}|{account.password}";
        ClipboardHelper.CopyToClipboard(text);
        owner.Invoke(() =>
        {
            if (ClipboardHelper.PasteFromClipboard() == text) ClipboardHelper.CopyToClipboard("");
        }, SecondsToPaste);
    }

    public static UserManager.UserLoginInfo? Paste()
    {
        var parts = ClipboardHelper.PasteFromClipboard().Split('|');
        return parts.Length < 2 ? null : new() { login = parts[0], password = parts[1] };
    }
}
