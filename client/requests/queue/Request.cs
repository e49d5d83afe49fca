using System.Globalization;
using System.Text.Json;

namespace Ostrevalde.RequestHandler;

/// <summary>One call to the server: what to ask, and who hears the answer. It may be changed until it is sent.</summary>
public class Request
{
    readonly Dictionary<string, string> headers = [];
    object[] serverMethodParams = [];
    string? customQuerySuffix;

    /// <summary>The path with its numbered places still empty, as in "/guild/get/{0}".</summary>
    public string ServerMethod { get; private set; } = "";
    public string HttpVerb { get; private set; } = RequestVerb.GET;
    public string? RawPayload { get; private set; }
    public Action<Response>? DoneCallback { get; private set; }
    public Func<MockResponse>? MockResponse { get; private set; }
    public IReadOnlyDictionary<string, string> Headers => headers;

    internal void Init(string serverMethod, string verb)
    {
        ServerMethod = serverMethod;
        HttpVerb = verb;
        InitInternal();
    }

    /// <summary>Adds the headers that every request of the kind carries.</summary>
    protected virtual void InitInternal() { }

    public Request AddHeader(string name, string? value)
    {
        if (value is null) Log.Error($"Attempting to set null header for name: {name} in method: {HttpVerb} {ServerMethod}");
        else headers[name] = value;
        return this;
    }

    public Request SetUrlParameters(params object[] values)
    {
        serverMethodParams = values;
        return this;
    }

    /// <summary>Text that follows the path as it stands, as in "?limit=20".</summary>
    public Request SetCustomQuerySuffix(string? suffix)
    {
        customQuerySuffix = suffix;
        return this;
    }

    public Request AddJsonPayload(string json)
    {
        RawPayload = json;
        return AddHeader("Content-Type", "application/json");
    }

    public Request AddJsonPayload<T>(T payload) => AddJsonPayload(JsonSerializer.Serialize(payload, JsonUtils.Options));

    /// <summary>Answers the request here, without the server.</summary>
    public Request SetMockResponse(Func<MockResponse>? answer)
    {
        MockResponse = answer;
        return this;
    }

    public Request SetDoneCallback(Action<Response>? callback)
    {
        DoneCallback = callback;
        return this;
    }

    public Request SetDoneCallback(IResponseHandler handler) => SetDoneCallback(handler.HandleResponse);

    public string GetUrl() => GetUrl(ServerMethod, serverMethodParams, customQuerySuffix);

    public static string GetUrl(string method, object[] values, string? query) =>
        (values.Length == 0 ? method : string.Format(CultureInfo.InvariantCulture, method, [.. values.Select(Escape)])) + query;

    public RequestAsyncOp Start() => RequestHandler.StartRequest(this);

    static string Escape(object value) => Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
}

public interface IResponseHandler
{
    void HandleResponse(Response response);
}

/// <summary>An answer that is given without the server, after some seconds.</summary>
public sealed record MockResponse(int Code = 0, string? Payload = null, float Time = 1, byte[]? PayloadBytes = null)
{
    public Dictionary<string, string> Headers { get; init; } = [];
}
