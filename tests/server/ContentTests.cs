using System.Net.Http.Json;
using System.Text.Json;

namespace Ostrevalde.Server.Tests;

public class ContentTests
{
    [Fact]
    public async Task Every_listed_table_can_be_fetched()
    {
        await using var server = await TestServer.Start();
        using var http = new HttpClient { BaseAddress = new Uri(server.Address) };

        var meta = await http.GetFromJsonAsync<JsonElement>("content/meta");
        Assert.NotEmpty(meta.GetProperty("sheets").EnumerateArray());
        foreach (var sheet in meta.GetProperty("sheets").EnumerateArray())
        {
            var table = await http.GetFromJsonAsync<JsonElement>(
                $"content/single/{sheet.GetProperty("version")}/{sheet.GetProperty("name")}");
            Assert.NotEqual(0, table.GetProperty("data").GetArrayLength());
        }
    }
}
