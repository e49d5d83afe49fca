namespace Ostrevalde.Server.Content;

/// <summary>The client fetches content past its request queue, so these routes have no code in its endpoint table.</summary>
sealed class ContentRoutes(Catalogue catalogue)
{
    public void Map(RouteTable routes)
    {
        routes.On(ContentMethods.Versions, _ => catalogue.List);
        routes.On(ContentMethods.Table, Table);
    }

    Answer Table(Call call) =>
        new(200, Refuse.IfNull(catalogue.All.FirstOrDefault(table => table.Name == call.Path(1)), "table").Text);
}
