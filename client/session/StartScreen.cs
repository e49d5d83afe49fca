namespace Ostrevalde.Client;

/// <summary>While it is shown, it has words of its own for what goes wrong.</summary>
public static class StartScreen
{
    public static bool IsShown { get; set; }
}
