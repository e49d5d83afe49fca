using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Server.Content;

/// <summary>The content tables as the client downloads them. Written in the
/// background, because the first request comes later.</summary>
sealed class Catalogue
{
    public sealed record Table(string Name, int Version, byte[] Text);

    readonly Task<(Table[] Tables, string Version, Answer List)> written = Task.Run(WriteAll);

    public IReadOnlyList<Table> All => Written.Tables;

    /// <summary>Changes whenever any table does, so that clients know when to look again.</summary>
    public string Version => Written.Version;

    /// <summary>All tables with their versions, for clients to compare with theirs.</summary>
    public Answer List => Written.List;

    (Table[] Tables, string Version, Answer List) Written => written.GetAwaiter().GetResult();

    static (Table[], string, Answer) WriteAll()
    {
        Table[] tables = [.. Tables.All.Select(table => Write(table.Key, table.Value))];
        var version = Hash(string.Join(' ', tables.Select(table => $"{table.Name} {table.Version}")));
        return (tables, version,
            Answer.Ok(new
            {
                target = version,
                sheets = tables.Select(table => new { name = table.Name, version = table.Version })
            }));
    }

    static Table Write(string name, object[] rows)
    {
        var text = TableText.Write(rows);
        return new(name, BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData(text)) & int.MaxValue, text);
    }

    static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..12];
}
