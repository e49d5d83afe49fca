namespace Ostrevalde.Server.Http;

/// <summary>One request, as a route's method sees it.</summary>
sealed class Call(Catalogue catalogue, Route route, string[] segments, byte[] body)
{
    public Catalogue Catalogue => catalogue;
    public byte[] Body => body;

    public string Path(string placeholder) => Refuse.IfNull(route.Value(placeholder, segments), placeholder);
}
