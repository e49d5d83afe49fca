namespace Ostrevalde.Client;

public static class ClipboardHelper
{
    public static void CopyToClipboard(string text) => World.Current.Host.Clipboard = text;
    public static string PasteFromClipboard() => World.Current.Host.Clipboard;
}
