
namespace Ostrevalde.Game.Main;

/// <summary>The edge of the screen pulses red while enemies are on their way. Presses go through it.</summary>
public sealed class AttackAlarm : View
{
    const float Speed = 4;

    Picture edge;

    protected override Component Build(Layout ui)
    {
        edge = ui.Backdrop();
        edge.Piece = Kit.Alarm;
        return edge;
    }

    protected override void OnAdded()
    {
        Object.Add(new SimpleColorPulser(edge, Palette.Madder, Palette.MadderBright, Speed));
        IsActive = false;
    }

    protected override void OnEnabled() => SoundHandler.Instance.PlayOnce("alarm");
}
