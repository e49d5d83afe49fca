using IncomingType = Ostrevalde.Game.Kingdom.IncomingExpedition.Type;

namespace Ostrevalde.Game.Main;

/// <summary>The edge of the screen pulses while others are on their way to the player: red for
/// enemies, gold for rivals, green for friends. Presses go through it.</summary>
public sealed class AttackAlarm : View
{
    const float Speed = 4;

    Dictionary<IncomingType, SimpleColorPulser> pulsers;
    IncomingType? shown;
    Picture edge;

    protected override Component Build(Layout ui)
    {
        edge = ui.Backdrop();
        edge.Piece = Kit.Alarm;
        return edge;
    }

    /// <param name="worst">None: nobody is coming.</param>
    public void Show(IncomingType? worst)
    {
        IsActive = worst is not null;
        foreach (var (type, pulser) in pulsers) pulser.IsEnabled = type == worst;
        if (worst == IncomingType.Hostile && shown != worst) SoundHandler.Instance.PlayOnce("alarm");
        shown = worst;
    }

    protected override void OnAdded()
    {
        pulsers = new()
        {
            [IncomingType.Hostile] = new(edge, Palette.Madder, Palette.MadderBright, Speed),
            [IncomingType.Collision] = new(edge, Palette.Gold600, Palette.Gold400, Speed / 2),
            [IncomingType.Allied] = new(edge, Palette.Leaf, Palette.LeafBright, Speed / 2),
        };
        foreach (var pulser in pulsers.Values) Object.Add(pulser);
        Show(null);
    }
}
