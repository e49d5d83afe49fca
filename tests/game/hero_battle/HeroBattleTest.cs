using Ostrevalde.Game.HeroBattle;
using Record = Ostrevalde.Game.HeroBattle.Record;

namespace Ostrevalde.Game.Tests.HeroBattle;

/// <summary>Two plain fighters far apart, to whom a test does things by hand.</summary>
public abstract class HeroBattleTest
{
    protected HeroBattleTest()
    {
        (Hero, Foe) = (Add("hero", "a", 0), Add("foe", "b", 1000));
        // As long as something is to happen the battle goes on.
        Field.time.Add(new("", "", "", int.MaxValue, 0, () => { }));
    }

    protected Battlefield Field { get; } = new(0);
    protected Actor Hero { get; }
    protected Actor Foe { get; }

    protected Actor Add(string name, string side, double x, double y = 0)
    {
        var actor = new Actor(Field, name, side) { positionX = x, positionY = y, lvl = 1 };
        actor.maxHealth.Value = 200;
        actor.speedAttack.Value = 1;
        Field.AddActor(actor);
        return actor;
    }

    /// <summary>What is told while something happens at a tick.</summary>
    protected string[] Tell(Action happening, int tick = 0)
    {
        Field.time.Add(new("test", "", "", tick - Field.time.current, -1, happening));
        return [.. Pass(tick - Field.time.current)];
    }

    /// <summary>What is told in the next ticks.</summary>
    protected IEnumerable<string> Pass(int ticks) => Field.PerformTicks(ticks).SelectMany(Told).ToArray();

    protected static IEnumerable<string> Told(ActionRecord record) =>
        record.entries.Select(entry => $"{record.tick} " + entry switch
        {
            Record.Damage damage => $"{damage.actor} -{damage.magnitude} {damage.health}",
            Record.Heal heal => $"{heal.actor} +{heal.magnitude} {heal.health}",
            Record.ShieldDamage shield => $"{shield.actor} shield {shield.damage}",
            Record.UpGain gain => $"{gain.actor} up {gain.magnitude} {gain.up}",
            Record.StatusStart start => $"{start.actor} {start.status} on",
            Record.StatusEnd end => $"{end.actor} {end.status} off",
            Record.RepeatStart start => $"{start.actor} {start.repeat}",
            Record.RepeatEnd end => $"{end.actor} {end.repeat} off",
            Record.SkillChannel channel =>
                $"{channel.actor} {channel.skill} > {channel.target} {channel.channel} {channel.recover}",
            Record.SkillUse use => $"{use.actor} {use.skill}: {string.Join(' ', use.targets)}",
            Record.Movement step => $"{step.actor} to {step.actor.positionX} {step.actor.positionY}",
            Record.Idle idle => $"{idle.actor} idle",
            Record.DodgeTrigger dodge => $"{dodge.actor} dodges",
            Record.ReflexTrigger reflex => $"{reflex.actor} reflects",
            Record.ActorDeath death => $"{death.actor} dies",
            Record.CritTrigger => "critical",
            _ => "end",
        });
}
