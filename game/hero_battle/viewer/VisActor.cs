namespace Ostrevalde.Game.HeroBattle.Vis;

public enum Side { SideA, SideB }

/// <summary>An actor of the battle with the figure that stands for him.</summary>
/// <param name="rank">0 or 1, in turns.</param>
sealed class VisActor(Actor simActor, Side side, int rank, UnitModel model)
{
    const float RankGap = 0.8f;

    readonly Queue<FloatingTextInfo> floatingTexts = [];
    double lastFloatingTextTime;
    int lane;
    double healthShare = 1;

    public Actor SimActor => simActor;
    public Side Side => side;
    public UnitModel Model => model;

    /// <summary>Every second one stands a step back, so that nobody hides anybody.</summary>
    public float StepBack => rank * (side == Side.SideA ? -RankGap : RankGap);

    /// <summary>The rest of the last skill, in ticks.</summary>
    public int SkillRecovery { get; set; }

    /// <summary>All that sits on him, by name.</summary>
    public SortedSet<string> ActiveEffects { get; } = new(StringComparer.Ordinal);

    /// <summary>As it was last told. Asking the actor himself would be a look at which the rules act.</summary>
    public double Health
    {
        get => healthShare * simActor.maxHealth.Value;
        set
        {
            healthShare = Math.Max(0, value) / simActor.maxHealth.Value;
            model.Health = (float)healthShare;
        }
    }

    public void QueueText(FloatingTextInfo text) => floatingTexts.Enqueue(text);

    /// <summary>One at a time: the more there are, the faster they follow.</summary>
    public void SpawnText(double now)
    {
        if (floatingTexts.Count == 0 || now - lastFloatingTextTime <= 0.3 / floatingTexts.Count) return;
        lastFloatingTextTime = now;
        // In turns at his right and left, so that nothing covers what was said before.
        var aside = new Vector3(lane++ % 2 == 0 ? 0.75f : -0.75f, 0.1f, 0);
        model.Others.Place("Text").Add(new FloatingText(floatingTexts.Dequeue(), model.Heart + aside));
    }
}
