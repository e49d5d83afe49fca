namespace Ostrevalde.Game.HeroBattle;

/// <summary>A skill that works from the start of the battle until its owner dies.</summary>
public sealed class Passive(Actor actor, string name) : Skill(actor, name)
{
    readonly List<Effect> activeEffects = [];

    public void Activate(List<Actor> actors)
    {
        if (GetMainTarget(actors) is not { } mainTarget) return;
        var effects = GetEffects();
        foreach (var target in GetTargets(mainTarget, actors))
            activeEffects.AddRange(actor.ApplySkillToTarget(this, target, effects)
                .Where(effect => effect is Status or Repeat));
    }

    public void Suspend()
    {
        activeEffects.ForEach(SuspendEffect);
        activeEffects.Clear();
    }

    public void SuspendSelective(Actor target)
    {
        foreach (var effect in activeEffects.Where(effect => effect.target == target).ToArray())
        {
            activeEffects.Remove(effect);
            SuspendEffect(effect);
        }
    }

    // What never came to sit on anybody, because it only made another one longer, has nothing to end.
    static void SuspendEffect(Effect effect)
    {
        if (effect.target is null) return;
        if (effect is Repeat repeat) effect.target.CancelRepeat(repeat);
        if (effect is Status status) status.Withdraw();
    }
}
