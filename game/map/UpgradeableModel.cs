namespace Ostrevalde.Game.Map;

/// <summary>The parts of one level of a model.</summary>
/// <param name="elements">Shown from this level on.</param>
/// <param name="exclusives">Shown only while this is the highest level.</param>
public sealed record UpgradeableModelLevel(SceneObject[] elements, SceneObject[] exclusives)
{
    public void Activate(bool state) => Switch(elements, state);
    public void ActivateExclusives(bool state) => Switch(exclusives, state);

    static void Switch(SceneObject[] things, bool state)
    {
        foreach (var thing in things) thing.IsActive = state;
    }
}

/// <summary>A model that grows with its level, can be tinted as a whole, and may have moving parts.</summary>
public sealed class UpgradeableModel(params UpgradeableModelLevel[] elements) : Component
{
    Solid[] renderers = [];
    Particles[] particles = [];
    UpgradeableModelLevel? exclusiveLevel;
    SKColor? currentColor;

    /// <summary>The side of its square plot, in metres.</summary>
    public float baseSize = 1;
    public Animator? animator { get; private set; }
    public int currentLevel { get; private set; } = -1;

    protected override void OnCreated()
    {
        LinkRenders();
        LinkOthers();
    }

    public void SetUpgradeLevel(int level)
    {
        level = Math.Clamp(level, 0, elements.Length - 1);
        if (level == currentLevel) return;
        if (level < currentLevel) ResetLevel();
        else exclusiveLevel?.ActivateExclusives(false);
        for (var i = Math.Max(0, currentLevel); i <= level; i++) (exclusiveLevel = elements[i]).Activate(true);
        exclusiveLevel!.ActivateExclusives(true);
        currentLevel = level;
    }

    public void ResetLevel()
    {
        foreach (var level in elements)
        {
            level.Activate(false);
            level.ActivateExclusives(false);
        }
        currentLevel = 0;
    }

    public void Reset()
    {
        ResetLevel();
        exclusiveLevel = null;
        currentLevel = -1;
    }

    /// <summary>Tints the whole model. A tinted one is about to move, and throws no shadow.</summary>
    public void SetColorBlock(SKColor color)
    {
        if (currentColor != color) Paint(currentColor = color);
    }

    public void ResetColorBlock()
    {
        if (currentColor is not null) Paint(currentColor = null);
    }

    public void SetAnimationActive(bool active)
    {
        animator?.IsEnabled = active;
        foreach (var effect in particles)
        {
            if (active) effect.Play();
            else effect.Clear();
        }
    }

    public void LinkRenders() =>
        renderers = [.. Object.AllBelow<Solid>().Where(solid => solid.Object.GetAbove<Particles>() is null)];
    public void LinkOthers()
    {
        animator = Object.AllBelow<Animator>().FirstOrDefault();
        particles = [.. Object.AllBelow<Particles>()];
    }

    void Paint(SKColor? color)
    {
        foreach (var solid in renderers)
        {
            solid.Tint = color ?? SKColor.Empty;
            solid.CastsShadow = color is null;
            solid.Moves = color is not null;
        }
    }
}
