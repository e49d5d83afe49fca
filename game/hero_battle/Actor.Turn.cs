namespace Ostrevalde.Game.HeroBattle;

// What an actor does when his turn comes: a skill, a step, or nothing.
partial class Actor
{
    const int MoveTicks = 10, IdleTicks = 20;

    Time Time => battlefield.time;

    public void Enter(int place)
    {
        order = place;
        foreach (var passive in passives) passive.Activate(battlefield.actors);
        QueueNextAction(0);
    }

    public void QueueNextAction(int delay) =>
        QueueOwn(TimeTriggerSignature.Perform, delay, TriggerOrder.Perform, PerformAction);

    public void PerformAction()
    {
        if (Enumerable.Reverse(skills).Any(TryUseSkill) || TryMove(battlefield.actors)) return;
        battlefield.AddRecordEntry(new Record.Idle(this, IdleTicks));
        QueueNextAction(IdleTicks);
    }

    /// <summary>One step toward the nearest enemy, until the own attack reaches one.</summary>
    public bool TryMove(List<Actor> actors)
    {
        if (Targets.Closest(this, actors.Where(actor => actor.side != side)) is not { } enemy) return false;
        var distance = Math.Sqrt(DistanceSquared(enemy)).Rounded(3);
        if (attack.range > distance) return false;

        var step = Math.Min(speedMovement.Value / MoveTicks, Math.Max(distance - attack.range * 0.5, 1));
        var dx = (step * (enemy.positionX - positionX) / distance).Rounded(2);
        var dy = (step * (enemy.positionY - positionY) / distance).Rounded(2);
        positionX = (positionX + dx).Rounded(0);
        positionY = (positionY + dy).Rounded(0);
        battlefield.AddRecordEntry(new Record.Movement(this, MoveTicks));
        QueueNextAction(MoveTicks);
        return true;
    }

    public bool TryUseSkill(Skill skill)
    {
        if (!skill.IsUsable() || skill.GetMainTarget(battlefield.actors) is not { } mainTarget || !skill.PayResource())
            return false;
        ChannelSkill(skill, mainTarget);
        return true;
    }

    /// <summary>The rest counts from here, not from the moment when the skill lands.</summary>
    public void ChannelSkill(Skill skill, Actor mainTarget)
    {
        int channel = (int)skill.channel.Value, rest = (int)skill.rest.Value;
        battlefield.AddRecordEntry(new Record.SkillChannel(this, skill, mainTarget, channel, rest));
        QueueOwn(TimeTriggerSignature.Channel, channel, TriggerOrder.Channel, () => UseSkill(skill, mainTarget));
        QueueNextAction(rest);
    }

    public void UseSkill(Skill skill, Actor mainTarget)
    {
        var targets = skill.GetTargets(mainTarget, battlefield.actors);
        battlefield.AddRecordEntry(new Record.SkillUse(this, skill, mainTarget, targets));
        var effects = skill.GetEffects();
        foreach (var target in targets) ApplySkillToTarget(skill, target, effects);
    }

    /// <summary>What reached the target.</summary>
    public List<Effect> ApplySkillToTarget(Skill skill, Actor target, List<Effect> potentialEffects)
    {
        var effects = skill.ApplyEffectModifiers(target, [.. potentialEffects.Select(effect => effect.Clone())]);
        target.ApplyEffects(effects);
        return effects;
    }

    void QueueOwn(string kind, int delay, int place, Action callback) =>
        Time.Add(new(name, kind, kind, delay, order + place, callback));
}
