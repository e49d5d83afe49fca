namespace Ostrevalde.Server.Http;

/// <summary>The address of a running server, left beside its world for programs that find it locked.</summary>
static class Doorplate
{
    public static void Write(string folder, string address) => File.WriteAllText(PathIn(folder), address);

    /// <summary>The address, if somebody answers there. An old one stays behind after a crash.</summary>
    public static async Task<string?> Read(string folder)
    {
        if (!File.Exists(PathIn(folder))) return null;
        var address = await File.ReadAllTextAsync(PathIn(folder));
        using var http = new HttpClient { Timeout = TimeSpan.FromSeconds(2) };
        try { return (await http.GetAsync(address + "/core/version")).IsSuccessStatusCode ? address : null; }
        catch (Exception fault) when (fault is HttpRequestException or TaskCanceledException or UriFormatException
            or InvalidOperationException) { return null; }
    }

    static string PathIn(string folder) => Path.Combine(folder, "address");
}
