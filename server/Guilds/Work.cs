using Ostrevalde.Server.Research;
using Ostrevalde.Server.Town;

namespace Ostrevalde.Server.Guilds;

/// <summary>Something under way that others can help with.</summary>
/// <param name="Level">A building's old level, or the one that is researched.</param>
sealed record Work(string Kind, int Level, DateTime Start, DateTime Finish, List<string> Helpers,
    Action<Step, DateTime> SetFinish)
{
    public const string Building = "building", Research = "research";

    public static Work? Find(Player player, string type, string id) => type switch
    {
        Building => OfBuilding(player, id),
        Research when player.Research.Study is { } study && study.Id == id =>
            new(study.Technology, study.Level, study.Start, study.Finish, study.Helpers,
                (step, date) => ResearchEvents.SetFinish(step, player, date)),
        _ => null,
    };

    static Work? OfBuilding(Player player, string id) =>
        player.Town.Find(id) is { Finish: { } finish, Operation: Town.Building.Build or Town.Building.Upgrade } building
            ? new(building.Type, building.Stands ? building.Level : 0, building.Start, finish, building.Helpers,
                (step, date) => TownEvents.SetFinish(step, player, building, date)) : null;
}
