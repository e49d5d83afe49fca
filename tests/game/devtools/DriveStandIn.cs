using System.Net;
using System.Security.Cryptography.X509Certificates;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using System.Text;
using Ostrevalde.GoogleDriveAccess;

namespace Ostrevalde.Game.Tests.Devtools;

/// <summary>A drive with one account and its spreadsheets. It opens for requests
/// that are signed with the account's key.</summary>
sealed class DriveStandIn : HttpMessageHandler
{
    const string Token = "drive-token-1";

    readonly RSA key = RSA.Create(2048);

    /// <summary>The text of each tab, by spreadsheet and tab id.</summary>
    public Dictionary<(string Id, string Gid), string> Sheets { get; } = [];
    public List<string> Asked { get; } = [];

    /// <summary>What it answers instead, once for each.</summary>
    public Queue<HttpStatusCode> Refusals { get; } = [];
    public bool KnowsAccount { get; set; } = true;

    /// <summary>All that nobody may ever read in a log.</summary>
    public string[] Secrets => [Token, DriveSettings.KeyPassword, Convert.ToBase64String(key.ExportPkcs8PrivateKey())[..40]];

    /// <summary>Puts the account's parameters and key where authors put them.</summary>
    public void WriteAccount(string folder)
    {
        var certificate = new CertificateRequest("CN=author", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(new(2025, 1, 1, 0, 0, 0, default), new(2035, 1, 1, 0, 0, 0, default));
        Directory.CreateDirectory(Path.Combine(folder, "AuthParams"));
        File.WriteAllBytes(Path.Combine(folder, "AuthParams", "key.bytes"),
            certificate.Export(X509ContentType.Pkcs12, DriveSettings.KeyPassword));
        File.WriteAllText(Path.Combine(folder, "AuthParams", "jwtParams.json"),
            """{"user":"author@valley","scope":"sheets","aud":"the drive","expireSeconds":600,"keyPath":"AuthParams/key.bytes"}""");
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
    {
        var address = request.RequestUri!;
        Asked.Add(address.AbsolutePath);
        if (Refusals.TryDequeue(out var refusal)) return new(refusal);
        return address.AbsolutePath switch
        {
            "/oauth2/v3/token" => LetIn(await request.Content!.ReadAsStringAsync(end)),
            "/spreadsheets/export" when request.Headers.Authorization?.ToString() == $"Bearer {Token}" =>
                new(HttpStatusCode.TemporaryRedirect)
                {
                    Headers = { Location = new(
                        $"https://sheets.test/file{address.Query}&rights=all") }
                },
            "/file" when request.Headers.Authorization is null =>
                GetSheet(System.Web.HttpUtility.ParseQueryString(address.Query)),
            _ => new(HttpStatusCode.Forbidden),
        };
    }

    HttpResponseMessage LetIn(string form)
    {
        var parts = System.Web.HttpUtility.ParseQueryString(form)["assertion"]!.Split('.');
        var signed = Encoding.ASCII.GetBytes($"{parts[0]}.{parts[1]}");
        var isSigned = key.VerifyData(signed, Decode(parts[2]), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var claims = JsonNode.Parse(Decode(parts[1]))!;
        Assert.Equal("author@valley wants sheets of the drive",
            $"{claims["iss"]} wants {claims["scope"]} of {claims["aud"]}");
        Assert.Equal(600, (int)claims["exp"]! - (int)claims["iat"]!);
        return isSigned && KnowsAccount ? Text($$"""{"access_token":"{{Token}}"}""") : Text("""{"error":"invalid_grant"}""");
    }

    HttpResponseMessage GetSheet(System.Collections.Specialized.NameValueCollection query) =>
        Sheets.TryGetValue((query["id"]!, query["gid"]!), out var text) ? Text(text) : new(HttpStatusCode.NotFound);

    static HttpResponseMessage Text(string text) => new(HttpStatusCode.OK) { Content = new StringContent(text) };
    static byte[] Decode(string part) => System.Buffers.Text.Base64Url.DecodeFromChars(part);
}
