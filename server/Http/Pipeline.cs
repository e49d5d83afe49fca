using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.WebSockets;
using Microsoft.Extensions.Logging.Abstractions;
using Ostrevalde.Server.Dev;

namespace Ostrevalde.Server.Http;

/// <summary>What happens to every request, whichever route it asks for.</summary>
sealed class Pipeline : IHttpApplication<HttpContext>
{
    readonly Options options;
    readonly World world;
    readonly Switches switches;
    readonly Admission admission;
    readonly AnswerCache answers;
    readonly WebSocketMiddleware sockets;

    public Pipeline(Options options, World world, RouteTable routes, Catalogue catalogue, Switches switches)
    {
        (this.options, this.world, this.switches) = (options, world, switches);
        admission = new Admission(options, world, routes, catalogue, switches);
        answers = new AnswerCache(world.Store);
        // A client that no longer answers pings is gone; its socket must not stay open for ever.
        var settings = new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(15), KeepAliveTimeout = TimeSpan.FromSeconds(15) };
        sockets = new WebSocketMiddleware(Serve, Microsoft.Extensions.Options.Options.Create(settings), NullLoggerFactory.Instance);
    }

    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public void DisposeContext(HttpContext context, Exception? exception) { }

    public Task ProcessRequestAsync(HttpContext http) => sockets.Invoke(http);

    async Task Serve(HttpContext http)
    {
        var started = Stopwatch.GetTimestamp();
        Call? call = null;
        Answer answer;
        string fault = "";
        try
        {
            Admission.RefuseForeign(http.Request);
            if (http.WebSockets.IsWebSocketRequest && http.Request.Path == "/ws")
            {
                await world.Hub.Serve(await http.WebSockets.AcceptWebSocketAsync());
                return;
            }
            call = await admission.Admit(http.Request);
            answer = await world.Run(call, call.PlayerId, () => Answered(call));
        }
        catch (Refusal refusal)
        {
            (answer, fault) = (Answer.Refused(refusal), refusal.Message);
        }
        catch (Exception exception)
        {
            // Told as a refusal: anything worse would log the player out.
            (answer, fault) = (Answer.Refused(new Refusal(Refuse.InvalidRequest, "fault")), exception.ToString());
        }
        await Task.Delay(switches.DelayOf(http.Request.Path.Value ?? ""));
        await Write(http.Response, answer);
        await http.Response.CompleteAsync();
        if (call != null) world.Hub.Send(call.Pushes);
        options.Log($"{options.Clock.Now:s} {call?.Route.Code} {answer.Status} {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0} ms {call?.PlayerId} {fault}");
    }

    Answer Answered(Call call)
    {
        var method = Refuse.IfNull(call.Route.Method, "not offered");
        if (call.OnlyLooks || call.RetryNumber == null) return method(call);
        var (player, request) = (call.PlayerId ?? "-", AnswerCache.Key(string.Join('/', call.Segments), call.RetryNumber, call.Body));
        if (answers.Find(player, request, call.Now) is { } earlier) return earlier;
        var answer = method(call);
        answers.Keep(player, request, answer, call.Now);
        return answer;
    }

    async Task Write(HttpResponse response, Answer answer)
    {
        response.StatusCode = answer.Status;
        response.Headers["timestamp"] = options.Clock.Now.ToUnixMilliseconds().ToString();
        if (answer.Body.Length == 0) return;
        response.ContentType = answer.Type;
        response.ContentLength = answer.Body.Length;
        await response.Body.WriteAsync(answer.Body);
    }
}
