using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Ostrevalde.Server.Http;

/// <summary>What happens to every request, whichever route it asks for.</summary>
sealed class Pipeline(Options options, RouteTable routes, Catalogue catalogue) : IHttpApplication<HttpContext>
{
    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public void DisposeContext(HttpContext context, Exception? exception) { }

    public async Task ProcessRequestAsync(HttpContext http)
    {
        var answer = await Respond(http.Request);
        http.Response.StatusCode = answer.Status;
        http.Response.Headers["timestamp"] = options.Clock.Now.ToUnixMilliseconds().ToString();
        if (answer.Body.Length == 0) return;
        http.Response.ContentType = answer.Type;
        http.Response.ContentLength = answer.Body.Length;
        await http.Response.Body.WriteAsync(answer.Body);
    }

    async Task<Answer> Respond(HttpRequest request)
    {
        try
        {
            var segments = Segments(request);
            var route = Refuse.IfNull(routes.Find(request.Method, segments), "unknown route");
            var method = Refuse.IfNull(route.Method, "not offered");
            return method(new Call(catalogue, route, segments, await Body(request)));
        }
        catch (Refusal refusal)
        {
            return Answer.Refused(refusal);
        }
    }

    // Taken apart before it is decoded, because a player's name may hold a slash.
    static string[] Segments(HttpRequest request)
    {
        string target = request.HttpContext.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        return [.. target.Split('?')[0].TrimStart('/').Split('/').Select(Uri.UnescapeDataString)];
    }

    static async Task<byte[]> Body(HttpRequest request)
    {
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        return body.ToArray();
    }
}
