using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Dev;
using Ostrevalde.Server.Http;
using Ostrevalde.Server.State;

namespace Ostrevalde.Server.Tests;

/// <summary>A moment in which anything can be tried, by the routes that players use. Afterwards it has never been.</summary>
sealed class Trial(Step step)
{
    sealed class Over : Exception;

    static readonly RouteTable routes = GameServer.Routes(new Catalogue(), new Switches());

    public Step Step => step;

    /// <summary>As he stands now.</summary>
    public Player this[string name] => step.Named(name);

    public static async Task<T> Run<T>(TestServer server, Func<Trial, T> attempt)
    {
        var found = default(T);
        await Assert.ThrowsAsync<Over>(() => server.Do(step =>
        {
            found = attempt(new(step));
            throw new Over();
        }));
        return found!;
    }

    public void Wait(double seconds) => step.Now = step.Now.AddSeconds(seconds);

    public JsonNode? Ask(string player, string request, object? body = null)
    {
        var (verb, path) = (request.Split(' ')[0], request.Split(' ')[1][1..].Split('/'));
        var route = routes.Find(verb, path)!;
        var call = new Call(step.World)
        {
            Now = step.Now, Route = route, Segments = path, Queries = QueryCollection.Empty,
            Body = Json.Write(body ?? new()), PlayerId = this[player].Id, Token = "", RetryNumber = null, RetrySecret = "",
            Language = "en",
        };
        var answer = route.Answer!(call).Body;
        return answer.Length == 0 ? null : JsonNode.Parse(answer);
    }

    public bool Accepts(string player, string request, object? body = null)
    {
        try
        {
            Ask(player, request, body);
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }
}
