using System.ComponentModel;
using System.Diagnostics;

namespace Ostrevalde.Desktop;

/// <summary>Passwords lie in the system's own store where there is one, else
/// in a file that only its owner can read.</summary>
sealed class Credentials(string file) : ICredentials
{
    const string Store = "secret-tool", Owner = "ostrevalde";

    readonly KeptValues values = new(file, isSecret: true);

    public string? Read(string name) =>
        values.Read(name) ?? (Ask(["lookup", "application", Owner, "name", name]) is { Length: > 0 } secret
            ? secret : null);

    public bool Write(string name, string? secret)
    {
        if (secret is null) Ask(["clear", "application", Owner, "name", name]);
        var isStored = secret is not null
            && Ask(["store", "--label=Ostrevalde", "application", Owner, "name", name], secret) is not null;
        return values.Write(name, isStored ? null : secret);
    }

    // A secret goes in by the standard input: everybody can read a program's arguments.
    static string? Ask(IEnumerable<string> arguments, string input = "")
    {
        // Without a session of the desktop there is no store to talk to.
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is null)
            return null;
        try
        {
            using var tool = Process.Start(new ProcessStartInfo(Store, arguments)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true, RedirectStandardError = true
            })!;
            tool.StandardInput.Write(input);
            tool.StandardInput.Close();
            var answer = tool.StandardOutput.ReadToEnd();
            tool.WaitForExit();
            return tool.ExitCode == 0 ? answer : null;
        }
        catch (Win32Exception) { return null; }
    }
}
