using System.Net;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Text;

namespace Ostrevalde.Game.Tests;

/// <summary>Answers what a test taught it, at once. Any other request is a fault and fails the test.</summary>
public sealed class ScriptedServer : HttpMessageHandler
{
    readonly List<(ServerMethods.Method Method, Func<Call, Reply> Answer)> lessons = [];

    /// <summary>What the client asked, in order.</summary>
    public List<Call> Calls { get; } = [];

    /// <summary>Nobody answers: the client sees a failure of the network.</summary>
    public bool IsDown { get; set; }

    /// <summary>Answers leave once this has ended.</summary>
    public Task Pause { get; set; } = Task.CompletedTask;

    public Func<DateTime> Clock { get; set; } = () => World.Current.UtcNow;

    public sealed record Call(ServerMethods.Method Method, string Path, string Body,
        IReadOnlyDictionary<string, string> Headers)
    {
        public T Read<T>() => JsonSerializer.Deserialize<T>(Body, JsonUtils.Options)!;
    }

    public sealed record Reply(int Status, object? Body = null);

    /// <summary>The newest lesson for a method counts.</summary>
    public void Answer(ServerMethods.Method method, int status, object? body = null) =>
        Answer(method, _ => new(status, body));
    public void Answer(ServerMethods.Method method, Func<Call, Reply> answer) => lessons.Insert(0, (method, answer));

    public void Refuse(ServerMethods.Method method, string name, int status = 400) =>
        Answer(method, status, new { error = JsonSerializer.Serialize(new { name, substring = "" }) });

    public int Count(ServerMethods.Method method) => Calls.Count(call => call.Method == method);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken end)
    {
        if (IsDown) throw new HttpRequestException("Nobody answers");
        var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(end);
        var path = request.RequestUri!.PathAndQuery;
        var (method, answer) = lessons.Find(lesson => lesson.Method.verb == request.Method.Method
            && Fits(lesson.Method.address, path));
        if (answer is null)
        {
            Log.Error($"The scripted server was not taught {request.Method} {path} {body}");
            return new(HttpStatusCode.BadRequest);
        }
        var call = new Call(method, path, body,
            request.Headers.ToDictionary(header => header.Key, header => string.Join(",", header.Value)));
        Calls.Add(call);
        await Pause;
        return CreateResponse(answer(call));
    }

    HttpResponseMessage CreateResponse(Reply reply)
    {
        var response = new HttpResponseMessage((HttpStatusCode)reply.Status);
        response.Headers.Add("timestamp", $"{Clock().ToTimestamp()}");
        if (reply.Body is not null)
            response.Content = new StringContent(reply.Body as string
                ?? JsonSerializer.Serialize(reply.Body, JsonUtils.Options), Encoding.UTF8);
        return response;
    }

    static bool Fits(string address, string path) =>
        Regex.IsMatch(path, $"^{Regex.Replace(Regex.Escape(address), @"\\\{\d+}", "[^/?&]*")}([?&].*)?$");
}
