using Ostrevalde.Game.HeroBattle;
using Ostrevalde.Game.HeroBattle.Vis;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>Battles that nobody has in the game. The program begins with one of these scenes, and nobody logs in.</summary>
public static class BattleTools
{
    static readonly Dictionary<string, Action<World>> all = new()
    {
        ["battle-laboratory"] = BattleLaboratory.Open,
        ["hero-battle"] = _ => BattleVis.Open(Test.CreateScenario1),
    };

    public static IEnumerable<string> Names => all.Keys;

    public static void Load(World world, string name)
    {
        world.Scenes[name] = _ => world.Root.Place(name).Add(new Entrance(all[name]));
        world.LoadScene(name);
    }

    /// <summary>Gets the game's content first.</summary>
    sealed class Entrance(Action<World> open) : Component
    {
        protected override void OnFirstEnabled() => Run(Enter());

        IEnumerator<Wait> Enter()
        {
            yield return Wait.For(AppInitializer.Init());
            yield return Wait.For(SessionInitializer.Instance.LoadInitialData());
            open(World);
        }
    }
}
