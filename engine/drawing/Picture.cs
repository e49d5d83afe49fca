namespace Ostrevalde.Engine;

/// <summary>A sprite, a texture or a stretching piece, in the middle of its element.</summary>
public class Picture(float width, float height) : Content
{
    Sprite? sprite;
    Texture? texture;
    Piece? piece;
    Func<Ground, SKColor> ink = _ => SKColors.White;
    SKColor tint = SKColors.White;
    float turn = 1, part = 1, angle;
    bool isGrey, fills;

    public Picture(float size) : this(size, size) { }

    public Sprite? Sprite { get => sprite; set => ChangeLook(ref sprite, value); }
    public Texture? Texture { get => texture; set => ChangeLook(ref texture, value); }
    public Piece? Piece { get => piece; set => ChangeLook(ref piece, value); }

    /// <summary>The colour of one-coloured signs.</summary>
    public Func<Ground, SKColor> Ink { get => ink; set => ChangeLook(ref ink, value); }

    /// <summary>Laid over everything else.</summary>
    public SKColor Tint { get => tint; set => ChangeLook(ref tint, value); }

    /// <summary>The part of a full turn that shows, clockwise from the top.</summary>
    public float Turn { get => turn; set => ChangeLook(ref turn, value); }

    /// <summary>The part that shows, from the left.</summary>
    public float Part { get => part; set => ChangeLook(ref part, value); }

    /// <summary>Turned clockwise, in degrees.</summary>
    public float Angle { get => angle; set => ChangeLook(ref angle, value); }
    public bool IsGrey { get => isGrey; set => ChangeLook(ref isGrey, value); }

    /// <summary>As large as the element, whatever size it asked for.</summary>
    public bool Fills { get => fills; set => ChangeLook(ref fills, value); }

    public override Extent MeasureWidth() => Extent.Fixed(width);
    public override Extent MeasureHeight(float forWidth) => Extent.Fixed(height);

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        var place = fills ? box
            : SKRect.Create(MathF.Round(box.MidX - width / 2), MathF.Round(box.MidY - height / 2), width, height);
        var turned = angle * MathF.PI / 180;
        var grey = isGrey ? 1 : 0;
        if (part < 1) list.Clip(place with { Right = place.Left + place.Width * part });
        if (piece is not null) list.Image(piece, place, tint, grey);
        if (sprite is not null) list.Image(sprite, place, sprite.IsTinted ? ink(ground) : tint, turn, turned, grey);
        if (texture is not null) list.Image(texture, place, tint, null, turn, turned, grey);
    }
}
