using System.Buffers.Text;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;

namespace Ostrevalde.GoogleDriveAccess;

/// <summary>Whom the key file belongs to, and what it may do.</summary>
/// <param name="aud">The one who is asked for a token.</param>
/// <param name="expireSeconds">How long the signed request holds.</param>
/// <param name="keyPath">The key file among the drive's resources.</param>
public sealed record JWTParams(string user, string scope, string aud, int expireSeconds, string keyPath);

/// <summary>A signed request for an access token.</summary>
public static class JWT
{
    const string Header = """{"alg":"RS256","typ":"JWT"}""";

    public static string Get(JWTParams account, long issueSeconds, byte[] keyFile)
    {
        var expiry = issueSeconds + account.expireSeconds;
        var claims =
            JsonSerializer.Serialize(
                new { iss = account.user, account.scope, account.aud, exp = expiry, iat = issueSeconds });
        var unsigned = $"{Encode(Encoding.UTF8.GetBytes(Header))}.{Encode(Encoding.UTF8.GetBytes(claims))}";
        return $"{unsigned}.{Encode(Sign(unsigned, keyFile))}";
    }

    static byte[] Sign(string text, byte[] keyFile)
    {
        using var certificate = X509CertificateLoader.LoadPkcs12(keyFile, DriveSettings.KeyPassword);
        using var key = certificate.GetRSAPrivateKey()
            ?? throw new CryptographicException("The key file holds no private RSA key.");
        return key.SignData(Encoding.ASCII.GetBytes(text), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
    }

    static string Encode(byte[] bytes) => Base64Url.EncodeToString(bytes);
}
