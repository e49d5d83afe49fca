namespace Ostrevalde.Client;

/// <summary>A picture whose lower left and upper right corners are pulled towards its middle.</summary>
/// <param name="percentage">1 leaves it as it is, at 0 both corners meet.</param>
public sealed class SquashedImage(float width, float height, float percentage) : Picture(width, height)
{
    /// <summary>Where the points of the picture go.</summary>
    public SKMatrix Squash(SKRect area)
    {
        var keep = (1 + percentage) / 2;
        var pull = (1 - percentage) / 2;
        var aspect = area.Width / area.Height;
        var squash = new SKMatrix(keep, pull * aspect, 0, pull / aspect, keep, 0, 0, 0, 1);
        return SKMatrix.CreateTranslation(-area.MidX, -area.MidY).PostConcat(squash)
            .PostConcat(SKMatrix.CreateTranslation(area.MidX, area.MidY));
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (Sprite is not { } sprite) return;
        list.Paint((sprite, percentage), box, (canvas, area) =>
        {
            var squash = Squash(area);
            canvas.Save();
            canvas.Concat(in squash);
            sprite.Paint(canvas, area);
            canvas.Restore();
        }, sprite.IsTinted ? Ink(ground) : Tint);
    }
}
