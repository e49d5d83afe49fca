namespace Ostrevalde.Engine;

/// <summary>Goes with an element that hides the whole world.</summary>
public class Cover : Component
{
    protected override void OnEnabled() => World.Space.Covers++;
    protected override void OnDisabled() => World.Space.Covers--;
}
