using System.Text.Json;
using System.Text.Json.Serialization;
using Ostrevalde.Game.Content;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Game.Tests.Content;

/// <summary>A client whose content server answers at once, with the game's own tables until a test changes them.</summary>
public abstract class ContentTest : GameTest
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull
    };
    static readonly Dictionary<string, string> ownTables =
        Tables.All.ToDictionary(table => table.Key, table => JsonSerializer.Serialize(new { data = table.Value }, options));

    static readonly ServerMethods.Method versions = new(0, "GET", "/content/meta"),
        single = new(0, "GET", "/content/single/{0}/{1}");

    protected ContentTest()
    {
        Connect();
        Server.Answer(versions, _ => Answer("meta", () => JsonSerializer.Serialize(new
        {
            target = "v1", sheets = ServerTables.Select(table => new { name = table.Key, version = table.Value.Length }),
        })));
        Server.Answer(single, call =>
        {
            var table = Uri.UnescapeDataString(call.Path.Split('/')[^1]);
            return Answer(table, () => ServerTables[table]);
        });
    }

    protected static ContentHandler Handler => ContentHandler.Instance;
    protected Dictionary<string, string> ServerTables { get; } = new(ownTables);

    /// <summary>The tables that the client has asked for; "meta" is the list of their versions.</summary>
    protected List<string> Asked { get; } = [];

    /// <summary>What goes wrong with a table; none for an ordinary answer.</summary>
    protected Func<string, ScriptedServer.Reply?> Trouble { get; set; } = _ => null;
    protected string Folder => Path.Combine(World.Host.DataFolder, "Content");

    protected void Refresh()
    {
        Handler.RefreshContent();
        StepUntil("content refreshed", () => !Handler.IsWorking);
    }

    protected static void ReadAhead() => Handler.ReadAhead().GetAwaiter().GetResult();

    /// <summary>Lets a part read these tables, and its others as they are in the game.</summary>
    protected void Prepare(ContentPartHandler part, params (string Table, string Rows)[] tables)
    {
        foreach (var (table, text) in ownTables) File.WriteAllText(Path.Combine(Folder, table + ".txt"), text);
        foreach (var (table, rows) in tables)
            File.WriteAllText(Path.Combine(Folder, table + ".txt"), $$"""{"data":[{{rows.Replace('\'', '"')}}]}""");
        part.Reset();
        part.PrepareContent();
    }

    ScriptedServer.Reply Answer(string table, Func<string> text)
    {
        Asked.Add(table);
        return Trouble(table) ?? new(200, text());
    }
}
