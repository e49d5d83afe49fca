namespace Ostrevalde.Client;

public static class ApplicationHelper
{
    public static void MoveToBackground() => World.Current.Host.Minimise();
    public static void Quit() => World.Current.Host.Quit();
}
