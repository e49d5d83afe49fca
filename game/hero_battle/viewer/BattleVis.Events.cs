namespace Ostrevalde.Game.HeroBattle.Vis;

// What is told becomes what is seen.
partial class BattleVis
{
    static readonly SKColor hurt = Palette.Rgb(0xFFB066), hard = Palette.Rgb(0xFF7A5E), healed = Palette.Rgb(0xA6F088),
        held = Palette.Rgb(0xA9D2FF);

    /// <param name="isSeen">Else only what lasts is shown: who has fallen, what sits on whom.</param>
    void HandleSimEvents(List<ActionRecord> records, bool isSeen)
    {
        foreach (var record in records)
            foreach (var entry in record.entries)
            {
                HandleLasting(entry, isSeen);
                if (isSeen) HandlePassing(entry, record);
            }
        MoveModels(isSeen);
    }

    void HandleLasting(RecordEntry entry, bool isSeen)
    {
        switch (entry)
        {
            case Record.StatusStart start: MarkStatusChanged(start.actor, start.status.Name, true, isSeen); break;
            case Record.StatusEnd end: MarkStatusChanged(end.actor, end.status.Name, false, isSeen); break;
            case Record.RepeatStart start: MarkStatusChanged(start.actor, start.repeat.Name, true, isSeen); break;
            case Record.RepeatEnd end: MarkStatusChanged(end.actor, end.repeat.Name, false, isSeen); break;
            case Record.Damage damage: GetActor(damage.actor).Health = damage.health; break;
            case Record.Heal heal: GetActor(heal.actor).Health = heal.health; break;
            case Record.ActorDeath death when isSeen: GetActor(death.actor).Model.Explode(); break;
            case Record.ActorDeath death: GetActor(death.actor).Model.Bury(); break;
            case Record.BattleEnd: SimEnded = true; break;
        }
    }

    void HandlePassing(RecordEntry entry, ActionRecord record)
    {
        switch (entry)
        {
            case Record.SkillChannel channel: HandleChannelStarted(channel); break;
            case Record.SkillUse use: HandleChannelEnded(use); break;
            case Record.Movement step: GetActor(step.actor).Model.Walk(); break;
            case Record.Damage damage: HandleDamageApplied(damage, record); break;
            case Record.ShieldDamage { damage: > 0 } shield:
                Say(shield.actor, new($"{shield.damage:0}", held, "defence", Palette.Lapis));
                break;
            case Record.Heal heal: Say(heal.actor, new($"+{heal.magnitude:0}", healed, "add", Palette.Leaf, 1)); break;
            case Record.DodgeTrigger dodge: HandleMiss(dodge.actor, record, "dodge"); break;
            case Record.ReflexTrigger reflex: HandleMiss(reflex.actor, record, "reflect"); break;
        }
    }

    void HandleChannelStarted(Record.SkillChannel channel)
    {
        var actor = GetActor(channel.actor);
        var target = GetActor(channel.target).Model;
        var duration = channel.channel / TicksPerSecond;
        actor.SkillRecovery = channel.recover;
        if (channel.skill is Attack) actor.Model.PrepareAttack(target, duration);
        else actor.Model.PrepareSkill(target, duration);
    }

    void HandleChannelEnded(Record.SkillUse use)
    {
        var actor = GetActor(use.actor);
        var target = GetActor(use.mainTarget).Model;
        var duration = actor.SkillRecovery / TicksPerSecond * 0.5f;
        if (use.skill is Attack) actor.Model.UseAttack(target, duration);
        else actor.Model.UseSkill(target, duration);
    }

    void MarkStatusChanged(Actor simActor, string name, bool applied, bool isSeen)
    {
        var actor = GetActor(simActor);
        if (applied) actor.ActiveEffects.Add(name);
        else actor.ActiveEffects.Remove(name);
        if (!StatusLook.All.TryGetValue(name, out var look)) return;
        actor.Model.ChangeStatusEffect(look, applied);
        if (isSeen)
            actor.QueueText(
                new((applied ? "+" : "-") + look.Name, applied ? hard : Palette.Mist, look.Sign, look.Colour, 0.7f));
    }

    void HandleDamageApplied(Record.Damage damage, ActionRecord record)
    {
        GetActor(damage.actor).Model.Flinch();
        var isCritical = record.entries.Exists(entry => entry is Record.CritTrigger);
        var (sign, colour) = WoundIn(record) is { } wound ? (wound.Sign, wound.Colour) : ("attack", Palette.Madder);
        Say(damage.actor, new($"-{damage.magnitude:0}", isCritical ? hard : hurt, sign, colour, isCritical ? 1.2f : 0.85f));
    }

    // What a burn or a bleeding does carries their sign. Theirs are the only blows that no skill strikes.
    static StatusLook? WoundIn(ActionRecord record)
    {
        if (record.entries.Exists(entry => entry is Record.SkillUse)) return null;
        var pain = record.entries.OfType<Record.RepeatStart>().FirstOrDefault()?.repeat.Name ?? "";
        return StatusLook.All.GetValueOrDefault(pain.Replace("Damage", ""));
    }

    void HandleMiss(Actor target, ActionRecord record, string sign)
    {
        var model = GetActor(target).Model;
        model.Dodge();
        if (record.entries.OfType<Record.SkillUse>().FirstOrDefault() is { } use)
            GetActor(use.actor).Model.MarkLastAttackMissed(model);
        Say(target, new("", Palette.White, sign, Palette.Gold800, 1.2f));
    }

    void Say(Actor actor, FloatingTextInfo text) => GetActor(actor).QueueText(text);

    VisActor GetActor(Actor actor) => Array.Find(actors, vis => vis.SimActor == actor)!;
}
