using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Quests;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Devtools;

/// <summary>Looks every half minute whether client and server count the same
/// might, and writes down where they don't.</summary>
public sealed class MightChecker : Component
{
    const string Key = "DebugMightChecker";
    const double Pause = 30;

    static UserManager Users => UserManager.Instance;
    static ISettings Settings => World.Current.Host.Settings;

    /// <summary>Outlives the program.</summary>
    public static bool Enabled { get => Settings.Read(Key) == "1"; set => Settings.Write(Key, value ? "1" : "0"); }

    public static IEnumerable<(string What, long Server, long Local)> Compare()
    {
        var server = Users.GetCachedUserInfo()?.might ?? new(0, 0, 0, 0, 0, 0);
        (string What, double Server, long Local)[] parts =
        [
            ("Tech", server.technology, ResearchManager.Instance.GetTotalMight()),
            ("Hero", server.heroes, HeroManager.Instance.GetTotalMight()),
            ("Build", server.buildings, BuildingManager.Instance.GetTotalMight()),
            ("Unit", server.troops + server.traps, UnitManager.Instance.GetTotalMight()),
            ("Quests", server.quest, QuestManager.Instance.GetTotalMight()),
        ];
        var total = ("Total", parts.Sum(part => part.Server), parts.Sum(part => part.Local));
        return parts.Append(total).Select(part => (part.Item1, (long)part.Item2, part.Item3));
    }

    protected override void OnFirstEnabled() => Run(Check());

    static IEnumerator<Wait> Check()
    {
        while (true)
        {
            yield return Wait.Real(Pause);
            if (!Enabled || !Users.IsUserLoggedIn) continue;
            yield return Wait.Until(() => !RequestQueue.HasAnyQueuedRequests);
            Users.LoadUserInfo();
            yield return Wait.Until(() => !RequestQueue.HasAnyQueuedRequests);
            foreach (var (what, server, local) in Compare().Where(part => part.Server != part.Local))
                Log.Warning($"[MightChecker] {what}: the server counts {server}, the client {local}");
        }
    }
}
