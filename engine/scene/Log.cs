namespace Ostrevalde.Engine;

public enum LogLevel { Info, Warning, Error, Exception }

public readonly record struct LogLine(LogLevel Level, string Text, string Stack = "");

/// <summary>What the program says about itself. The desktop writes it to the console, the tests fail on faults.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    public static void Info(string text) => Written?.Invoke(new(LogLevel.Info, text));
    public static void Warning(string text) => Written?.Invoke(new(LogLevel.Warning, text));
    public static void Error(string text) => Written?.Invoke(new(LogLevel.Error, text, Environment.StackTrace));
    public static void Fault(Exception fault) =>
        Written?.Invoke(new(LogLevel.Exception, $"{fault.GetType().Name}: {fault.Message}", fault.StackTrace ?? ""));
}
