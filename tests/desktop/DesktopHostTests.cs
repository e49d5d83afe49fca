namespace Ostrevalde.Desktop.Tests;

public sealed class DesktopHostTests : IDisposable
{
    static readonly string[] places = ["LANGUAGE", "LC_ALL", "LC_MESSAGES", "LC_TIME", "LANG"];
    readonly string?[] before = [.. places.Select(Environment.GetEnvironmentVariable)];

    public void Dispose() => Set(before);

    [Theory]
    [InlineData("de_AT:de:en", null, "fr_FR", "", "de_CH", "de_CH")]
    [InlineData("de_AT:de:en", null, null, null, "C.UTF-8", "de_AT")]
    [InlineData("", "de_DE.UTF-8", "fr_FR", "fr_FR", "fr_FR", "de_DE")]
    [InlineData(null, null, "de_DE@euro", null, "de", "de_DE")]
    [InlineData(null, null, null, "de_DE.UTF-8", "en_US.UTF-8", "en_DE")]
    [InlineData(null, "", "", "", "de", "de")]
    [InlineData(null, null, null, null, null, "en")]
    public void Linux_names_its_language_and_its_country_in_the_first_place_that_is_set(
        string? language, string? all, string? messages, string? time, string? lang, string expected)
    {
        if (!OperatingSystem.IsLinux()) return;
        Set([language, all, messages, time, lang]);
        Assert.Equal(expected, new DesktopHost().Language);
    }

    static void Set(string?[] values)
    {
        foreach (var (place, value) in places.Zip(values)) Environment.SetEnvironmentVariable(place, value);
    }
}
