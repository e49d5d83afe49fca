using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tests.Guild;

/// <summary>A player in a guild with eleven mates, on a real server.</summary>
public abstract class GuildTest : PlayTest
{
    protected static GuildManager Guild => GuildManager.Instance;
    protected static BuildingManager Town => BuildingManager.Instance;

    protected void SitDown()
    {
        Play();
        StepUntil("the guild is known", () => Guild.GetOwnGuildInfo()?.members.Length == 12);
    }

    protected static GuildInfo.Member? Member(string name) =>
        Array.Find(Guild.GetOwnGuildInfo()?.members ?? [], member => member.name == name);
}
