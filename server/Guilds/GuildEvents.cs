namespace Ostrevalde.Server.Guilds;

static class GuildEvents
{
    public static void Map(Timeline timeline) => timeline.On(Fellowship.Disbands, (step, id) =>
    {
        if (step.World.Guilds.Find(id) is { Disbands: { } date } guild && date <= step.Now) Fellowship.Disband(step, guild);
    });
}
