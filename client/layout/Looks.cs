namespace Ostrevalde.Client;

/// <summary>Paints a piece of the look kit behind the children, and keeps presses from what lies below.</summary>
/// <param name="inset">Smaller than its object; a shadow makes it larger.</param>
public sealed class Panel(Piece piece, Edges inset = default) : Component, ICatching
{
    Piece piece = piece;

    public Piece Piece { get => piece; set => ChangeLook(ref piece, value); }

    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Image(piece, box.Inset(inset.Left, inset.Top, inset.Right, inset.Bottom));
}

/// <summary>A row on its own piece of paper.</summary>
public sealed class Card(Panel panel, Button? button) : Component
{
    /// <summary>Stands out among its neighbours, as the player's own row does.</summary>
    public bool IsMarked { set => panel.Piece = value ? Kit.PaperDeep : Kit.PaperRow; }
    public bool IsInteractable { set => button?.IsInteractable = value; }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (button is { IsHovered: true, IsInteractable: true })
            list.Image(panel.Piece, box, Palette.Gold200.WithAlpha(button.IsDown ? (byte)160 : (byte)80));
    }
}
