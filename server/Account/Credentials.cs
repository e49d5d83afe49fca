using System.Security.Cryptography;

namespace Ostrevalde.Server.Account;

/// <summary>Logins and what proves them. They lie apart from the players, so
/// that a login can be pointed at another one.</summary>
sealed class Credentials(Store store)
{
    const int Rounds = 100_000;

    public (string Login, string Password) Create(string player)
    {
        var login = Secret();
        var password = Secret();
        var salt = RandomNumberGenerator.GetBytes(16);
        store.Write("INSERT INTO credential VALUES ($1, $2, $3, $4)", login, salt, Hash(password, salt), player);
        return (login, password);
    }

    /// <summary>The player that the login leads to, or null when login or password is wrong.</summary>
    public string? PlayerOf(string login, string password)
    {
        var known = store.Read("SELECT salt, hash, player FROM credential WHERE login = $1", row =>
            (Salt: row.GetFieldValue<byte[]>(0), Hash: row.GetFieldValue<byte[]>(1), Player: row.GetString(2)), login)
            .FirstOrDefault();
        // An unknown login costs the same time, so that nobody learns which ones exist.
        var right = CryptographicOperations.FixedTimeEquals(Hash(password, known.Salt ?? new byte[16]),
            known.Hash ?? new byte[32]);
        return right ? known.Player : null;
    }

    public void PointTo(string login, string player) =>
        store.Write("UPDATE credential SET player = $2 WHERE login = $1", login, player);

    static string Secret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32);
}
