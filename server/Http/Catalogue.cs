using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Http;

/// <summary>The content tables as the client downloads them. Written in the background, because the first request comes later.</summary>
sealed class Catalogue
{
    public sealed record Table(string Name, int Version, byte[] Text);

    readonly Task<Table[]> tables = Task.Run(() => Tables.All.Select(table => Write(table.Key, table.Value)).ToArray());
    readonly Lazy<string> version;

    public Catalogue() => version = new(() => Hash(string.Join(' ', All.Select(table => $"{table.Name} {table.Version}"))));

    public IReadOnlyList<Table> All => tables.GetAwaiter().GetResult();

    /// <summary>Changes whenever any table does, so that clients know when to look again.</summary>
    public string Version => version.Value;

    static Table Write(string name, object[] rows)
    {
        var text = TableText.Write(rows);
        return new(name, BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData(text)) & int.MaxValue, text);
    }

    static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..12];
}
