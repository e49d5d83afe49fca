namespace Ostrevalde.Game.HeroBattle;

/// <summary>Fights a new battle on each start, one entry of its record a frame.</summary>
public sealed class TestCase : Component
{
    protected override void OnFirstEnabled() => Run(Fight());

    static IEnumerator<Wait> Fight()
    {
        var battlefield = Test.CreateBattlefield(unchecked((int)World.Current.UtcNow.ToTimestamp()));
        yield return Wait.Frame;
        battlefield.InitiateBattle();
        while (true)
            foreach (var entry in battlefield.PerformTicks(1).SelectMany(record => record.entries))
            {
                if (entry is Record.BattleEnd) yield break;
                yield return Wait.Frame;
            }
    }
}
