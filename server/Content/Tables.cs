namespace Ostrevalde.Server.Content;

/// <summary>All content tables by name, with their rows as the client receives them.</summary>
public static class Tables
{
    public static IReadOnlyDictionary<string, object[]> All { get; } = new[]
    {
        BuildingTables.All, UnitTables.All, ItemTables.All, ResearchTables.All, HeroTables.All, CampaignTables.All,
        MapTables.All, GuildTables.All, ShopTables.All, QuestTables.All, RuleTables.All,
    }.SelectMany(tables => tables).ToDictionary();

    public static IEnumerable<T> Rows<T>(string table) => All[table].Cast<T>();
}
