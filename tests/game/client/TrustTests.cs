using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Ostrevalde.Game.Tests.Client;

/// <summary>Over the real network, to servers that the computer has no reason to trust.</summary>
public sealed class TrustTests() : GameTest(new Host())
{
    [Theory]
    [InlineData("localhost", true, "UntrustedRoot")]
    [InlineData("play.example", true, "RemoteCertificateNameMismatch")]
    [InlineData("", true, "frame")]
    [InlineData(null, false, "Connection refused")]
    public void Whoever_cannot_prove_to_be_the_server_is_told_apart_from_nobody(string? name, bool isDistrusted, string cause)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var address = $"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}";
        if (name is null) listener.Stop();
        else _ = Serve(listener, name);
        var answer = Ask(address);
        Assert.Equal((true, isDistrusted), (answer.IsNetworkError, answer.IsDistrusted));
        Assert.Contains(cause, answer.NetworkErrorMessage);
    }

    [Fact]
    public void A_proxys_password_stays_out_of_the_log()
    {
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        // Other tests speak to servers on this computer.
        HttpClient.DefaultProxy = new WebProxy($"http://ann:secret@{proxy.LocalEndpoint}", BypassOnLocal: true);
        _ = Serve(proxy, "");
        Assert.Contains($"'http://{proxy.LocalEndpoint}/'", Ask("https://play.example").NetworkErrorMessage);
    }

    Response Ask(string address)
    {
        Connect();
        Response? answer = null;
        var request = RequestCreator.CreateBasic(ServerMethods.Other.Time);
        RequestQueue.SendPastQueue(address, request, patience: 10, response => answer = response);
        while (answer is null) World.Step(0);
        return answer;
    }

    /// <param name="name">Whose certificate is shown; without one it speaks openly.</param>
    static async Task Serve(TcpListener listener, string name)
    {
        using var visitor = await listener.AcceptTcpClientAsync();
        if (name == "")
        {
            await visitor.GetStream().WriteAsync("HTTP/1.1 400 Bad Request\r\n\r\n"u8.ToArray());
            return;
        }
        using var key = RSA.Create(2048);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(name);
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        using var way = new SslStream(visitor.GetStream());
        try { await way.AuthenticateAsServerAsync(certificate); }
        // The visitor has gone away in disgust.
        catch (Exception fault) when (fault is IOException or System.Security.Authentication.AuthenticationException) { }
    }
}
