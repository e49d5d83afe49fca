namespace Ostrevalde.Desktop.Tests;

public class XInputTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(false, "0\n", "5\n")]
    [InlineData(true, "0\n", "2\n")]
    [InlineData(true, "1a\n")]
    public void A_touchscreen_is_found_among_keyboards_and_touchpads(bool isThere, params string[] properties)
    {
        var devices = Directory.CreateTempSubdirectory("ostrevalde-test-");
        for (var i = 0; i < properties.Length; i++)
            File.WriteAllText(Path.Combine(devices.CreateSubdirectory($"event{i}/device").FullName, "properties"), properties[i]);
        Assert.Equal(isThere, XInput.HasTouchscreen(devices.FullName));
        devices.Delete(recursive: true);
    }
}
