namespace Ostrevalde.Desktop.Tests;

/// <summary>With a stand-in for the system's secret store, or without any.</summary>
public sealed class CredentialsTests : IDisposable
{
    const string Store = """
        #!/bin/sh
        folder=$(dirname "$0")
        echo "$@" >> "$folder/calls"
        case $1 in
            store) cat > "$folder/secret" ;;
            lookup) cat "$folder/secret" ;;
            clear) rm "$folder/secret" ;;
        esac
        """;

    readonly string folder = Directory.CreateTempSubdirectory("ostrevalde-test-").FullName;
    readonly string? path = Environment.GetEnvironmentVariable("PATH"),
        bus = Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS");

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("PATH", path);
        Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", bus);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(true, "calls secret")]
    [InlineData(false, "credentials credentials.lock")]
    public void A_password_lies_in_the_secret_store_if_there_is_one(bool hasStore, string files)
    {
        if (!OperatingSystem.IsLinux()) return;
        var tool = Path.Combine(folder, "secret-tool");
        if (hasStore)
        {
            File.WriteAllText(tool, Store);
            File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{path}");
        Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", hasStore ? "unix:" : null);

        var file = Path.Combine(folder, "credentials");
        new Credentials(file).Write("account", "a secret");
        Assert.Equal("a secret", new Credentials(file).Read("account"));
        Assert.Equal(files.Split(' '),
            Directory.GetFiles(folder).Select(Path.GetFileName).Where(name => name != "secret-tool").Order());
        if (hasStore) Assert.DoesNotContain("a secret", File.ReadAllText(Path.Combine(folder, "calls")));
        new Credentials(file).Write("account", null);
        Assert.Null(new Credentials(file).Read("account"));
    }
}
