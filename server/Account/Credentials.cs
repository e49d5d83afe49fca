using System.Security.Cryptography;

namespace Ostrevalde.Server.Account;

/// <summary>What is kept of a secret: enough to know it again, too little to tell it.</summary>
sealed record Seal(byte[] Salt, byte[] Hash);

/// <summary>A login that leads nowhere yet.</summary>
sealed record NewLogin(string Login, string Password, Seal Seal);

/// <summary>Logins and what proves them. They lie apart from the players, so
/// that a login can be pointed at another one.</summary>
sealed class Credentials(Store store)
{
    const int Rounds = 100_000;

    /// <summary>Sealing keeps a processor busy for a while, and those who are in the game need the others.</summary>
    public SemaphoreSlim Places { get; } = new(2);

    /// <summary>Takes long, like all that seals. It is done before a step begins, or everybody would wait for it.</summary>
    public async Task<NewLogin> Draw()
    {
        var password = Secret();
        return new(Secret(), password, await Close(password, RandomNumberGenerator.GetBytes(16)));
    }

    public async Task<bool> Fits(Seal seal, string secret) =>
        CryptographicOperations.FixedTimeEquals((await Close(secret, seal.Salt)).Hash, seal.Hash);

    public void Add(NewLogin login, string player) =>
        store.Write("INSERT INTO credential VALUES ($1, $2, $3, $4)", login.Login, login.Seal.Salt, login.Seal.Hash, player);

    public Seal? SealOf(string login) =>
        store.Read("SELECT salt, hash FROM credential WHERE login = $1",
            row => new Seal(row.GetFieldValue<byte[]>(0), row.GetFieldValue<byte[]>(1)), login).FirstOrDefault();

    public string? PlayerOf(string login) =>
        store.Read("SELECT player FROM credential WHERE login = $1", row => row.GetString(0), login).FirstOrDefault();

    public void PointTo(string login, string player) =>
        store.Write("UPDATE credential SET player = $2 WHERE login = $1", login, player);

    async Task<Seal> Close(string secret, byte[] salt)
    {
        await Places.WaitAsync();
        try { return new(salt, Rfc2898DeriveBytes.Pbkdf2(secret, salt, Rounds, HashAlgorithmName.SHA256, 32)); }
        finally { Places.Release(); }
    }

    static string Secret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
}
