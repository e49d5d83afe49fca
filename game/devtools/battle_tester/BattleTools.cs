using Ostrevalde.Game.HeroBattle.Vis;
using Ostrevalde.Game.HeroBattle;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>Battles that nobody has in the game. They have scenes of their own, for which nobody logs in.</summary>
public static class BattleTools
{
    static readonly Dictionary<string, Action<World>> all = new()
    {
        ["battle-laboratory"] = BattleLaboratory.Open,
        ["hero-battle"] = _ => BattleVis.Open(Test.CreateScenario1),
    };

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>Leaves whatever is shown now.</summary>
    public static void Load(World world, string name)
    {
        world.Scenes[name] = _ => world.Root.Place(name).Add(new Entrance(all[name]));
        world.LoadScene(name);
    }

    /// <summary>Sees to it that there is content, and that the way back is open to whoever plays.</summary>
    sealed class Entrance(Action<World> open) : Component
    {
        protected override void OnFirstEnabled() => Run(Enter());

        IEnumerator<Wait> Enter()
        {
            if (!AppInitializer.Initialized)
            {
                yield return Wait.For(AppInitializer.Init());
                yield return Wait.For(SessionInitializer.Instance.LoadInitialData());
            }
            open(World);
            if (!SessionInitializer.Instance.IsSessionStarted) yield break;
            var back = new Layout().IconButton("cancel", () => World.LoadScene(GameConstants.SceneNameMain), "BackToGame");
            World.Stage.Object.Place(back.Pinned(Pin.At(1, 0, 8)).Object);
        }
    }
}
