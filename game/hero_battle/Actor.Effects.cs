namespace Ostrevalde.Game.HeroBattle;

// What happens to an actor.
partial class Actor
{
    public void ApplyEffects(List<Effect> effects)
    {
        foreach (var effect in effects.TakeWhile(_ => isAlive)) effect.Reach(this);
    }

    /// <summary>A blow that the rules turned to nothing leaves no trace.</summary>
    public void ApplyDamage(Damage damage)
    {
        var magnitude = damageRules.Apply(damage).magnitude;
        if (magnitude <= 0) return;
        var left = (health.Value - magnitude).Rounded(2);
        battlefield.AddRecordEntry(new Record.Damage(this, magnitude, left));
        health.Value = left;
        if (left > 0) return;
        isAlive = false;
        battlefield.ReportDeath(this);
    }

    public void ApplyHeal(Heal heal)
    {
        var healed = Math.Min(health.Value + heal.magnitude, maxHealth.Value).Rounded(2);
        battlefield.AddRecordEntry(new Record.Heal(this, heal.magnitude, healed));
        health.Value = healed;
    }

    public void GainUltimatePoints(double amount)
    {
        var points = Math.Min(up.Value + amount, maxUp.Value).Rounded(2);
        battlefield.AddRecordEntry(new Record.UpGain(this, amount, points));
        up.Value = points;
    }

    public void QueueRepeat(Repeat repeat)
    {
        repeat.target = this;
        battlefield.AddRecordEntry(new Record.RepeatStart(this, repeat));
        var place = order + TriggerOrder.Repeat;
        Time.Add(new(name, TimeTriggerSignature.Repeat, repeat.Name, Repeat.Period, place, () => ApplyRepeat(repeat)));
    }

    public void CancelRepeat(Repeat repeat)
    {
        battlefield.AddRecordEntry(new Record.RepeatEnd(this, repeat));
        Time.Remove(new(name, TimeTriggerSignature.Repeat, repeat.Name));
    }

    void ApplyRepeat(Repeat repeat)
    {
        ApplyEffects([repeat.GetEffect()]);
        if (!isAlive) return;
        if (repeat.repeats > 1)
        {
            repeat.repeats--;
            QueueRepeat(repeat);
        }
        else battlefield.AddRecordEntry(new Record.RepeatEnd(this, repeat));
    }
}
