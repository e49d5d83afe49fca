namespace Ostrevalde.Game.Core;

/// <summary>An evening over the valley, behind the start screen.</summary>
sealed class StartPicture : Component
{
    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        list.Fill(box, Palette.Night500, Palette.Gold600);
    }
}
