namespace Ostrevalde.Game.Devtools;

public static class WorldBoxes
{
    const float Width = 90, Height = 20;

    extension(IGui gui)
    {
        /// <summary>A box over the part of the window between two points of the
        /// world, with the pixels of its corners.</summary>
        public void DebugBoxFromWorldExtents(Vector3 p1, Vector3 p2, string text, Camera camera)
        {
            var scale = World.Current.Stage.Scale;
            var (one, other) = (camera.ToCanvas(p1), camera.ToCanvas(p2));
            var box = new SKRect(one.X * scale, one.Y * scale, other.X * scale, other.Y * scale).Standardized;
            gui.BoxAt(box, text);
            foreach (var (x, left) in new[] { (box.Left, box.Left - Width), (box.Right, box.Right) })
                foreach (var (y, top) in new[] { (box.Top, box.Top - Height), (box.Bottom, box.Bottom) })
                    gui.BoxAt(SKRect.Create(left, top, Width, Height), $"({x:n0}, {y:n0})");
        }
    }
}
