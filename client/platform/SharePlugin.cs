namespace Ostrevalde.Client;

/// <summary>Hands a message to the player's mail program.</summary>
public static class SharePlugin
{
    /// <returns>False when there is no mail program.</returns>
    public static bool Share(string recipient, string subject, string message) =>
        World.Current.Host.OpenPage(
            $"mailto:{recipient}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(message)}");
}
