namespace Ostrevalde.Game.Ui;

/// <summary>Paints a piece of the look kit behind the children, and keeps presses from what lies below.</summary>
/// <param name="inset">Smaller than its object; a shadow makes it larger.</param>
public sealed class Panel(Piece piece, Edges inset = default) : Component, ICatching
{
    Piece piece = piece;

    public Piece Piece { get => piece; set => ChangeLook(ref piece, value); }

    public override void Draw(DrawList list, SKRect box, Ground ground) => list.Image(piece, box.Inset(inset.Left, inset.Top, inset.Right, inset.Bottom));
}

/// <summary>A picture in a square; one-coloured signs take the colour of their tone.</summary>
public sealed class Picture(float size) : Engine.Content
{
    Sprite? sprite;
    Tone tone = Tone.Bright;
    bool isGrey;
    float angle;

    public Sprite? Sprite { get => sprite; set => ChangeLook(ref sprite, value); }
    public Tone Tone { get => tone; set => ChangeLook(ref tone, value); }

    /// <summary>For what the player does not have yet.</summary>
    public bool IsGrey { get => isGrey; set => ChangeLook(ref isGrey, value); }

    /// <summary>Turned clockwise, in quarters of a full turn.</summary>
    public float Quarters { get => angle; set => ChangeLook(ref angle, value); }

    public override Extent MeasureWidth() => Extent.Fixed(size);
    public override Extent MeasureHeight(float width) => Extent.Fixed(size);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (sprite is null) return;
        var place = SKRect.Create(MathF.Round(box.MidX - size / 2), MathF.Round(box.MidY - size / 2), size, size);
        list.Image(sprite, place, sprite.IsTinted ? tone.On(ground) : SKColors.White, angle: angle * MathF.PI / 2, grey: isGrey ? 1 : 0);
    }
}
