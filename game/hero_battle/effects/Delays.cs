namespace Ostrevalde.Game.HeroBattle;

/// <summary>Whoever it sits on is held up. A later one holds him up again, if it lasts longer.</summary>
public abstract class HoldingStatus(Skill skill, int duration) : ExtendingStatus(skill, duration)
{
    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        Delay(actor.statusKeeper, this);
    }

    public override void Stack(Status fresh)
    {
        base.Stack(fresh);
        Delay(target!.statusKeeper, fresh);
    }

    protected virtual void Delay(StatusKeeper keeper, Status by) => keeper.Add(new ActionDelay(by.skill, by.duration));
}

/// <summary>No action, but skills get ready meanwhile.</summary>
public sealed class Freeze(Skill skill, int duration) : HoldingStatus(skill, duration)
{
    protected override int Order => 17;
}

/// <summary>No action, and no skill gets ready.</summary>
public sealed class Stun(Skill skill, int duration) : HoldingStatus(skill, duration)
{
    protected override int Order => 16;

    protected override void Delay(StatusKeeper keeper, Status by)
    {
        base.Delay(keeper, by);
        keeper.Add(new CooldownDelay(by.skill, by.duration));
    }
}

/// <summary>A skill on its way is lost, and the next action comes when this ends.</summary>
public sealed class ActionDelay(Skill skill, int duration) : ExtendingStatus(skill, duration)
{
    protected override int Order => 18;

    TimeTriggerSignature NextAction => new(target!.name, TimeTriggerSignature.Perform);

    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        Battlefield.time.Remove(new(actor.name, TimeTriggerSignature.Channel));
        if (Battlefield.time.Get(NextAction) is { } next) DelayAction(activeUntil - next.delay);
    }

    protected override void ExtendDuration(int extension)
    {
        base.ExtendDuration(extension);
        DelayAction(extension);
    }

    void DelayAction(int diff) => Battlefield.time.Modify(NextAction, diff);
}

public sealed class CooldownDelay(Skill skill, int duration) : ExtendingStatus(skill, duration)
{
    protected override int Order => 18;

    public override void Apply(Actor actor)
    {
        base.Apply(actor);
        DelayCooldown(duration);
    }

    protected override void ExtendDuration(int extension)
    {
        base.ExtendDuration(extension);
        DelayCooldown(extension);
    }

    void DelayCooldown(int diff) =>
        Battlefield.time.Modify(new(target!.name, secondary: TimeTriggerSignature.CooldownExpired), diff);
}
