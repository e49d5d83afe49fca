using System.Runtime.CompilerServices;

namespace Ostrevalde.Client;

/// <summary>A square button of the main screen: a sign over a word.</summary>
public sealed class Tile(Button button, Piece piece, Picture sign, Badge badge) : Component
{
    public Button Button => button;
    public Picture Sign => sign;
    public Badge Badge => badge;

    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Image(button.IsInteractable ? piece : Kit.Off, box, button.IsDown ? Palette.Mist : SKColors.White);
}

public sealed partial class Layout
{
    public Tile Tile(Piece piece, Ground ground, string icon, string textId, Action pressed, float size = 64,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var sign = Icon(icon, size / 2 + 4);
        var face = Face(NameOf(name), null, ground, new Column(0, new(6, 4, 6, 4)),
            [Space(), Cells([sign]), Text(Type.SmallStrong, textId, Tone.Plain, Align.Centre), Space()])
            .AtLeast(size, size);
        return face.Object.Add(new Tile(Pressing(face, pressed), piece, sign, Badge(face)));
    }
}
