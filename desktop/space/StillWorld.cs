namespace Ostrevalde.Desktop;

/// <summary>
/// Keeps the picture of all that stands still, with its depth, somewhat larger than the window. It wraps around at its edges:
/// when the camera moves, what leaves on one side makes room for what appears on the other.
/// </summary>
sealed class StillWorld(RenderTarget picture, SolidPainter painter)
{
    public const int Cell = 128;
    static readonly (int, int) empty = (int.MinValue, 0);

    readonly int columns = picture.Width / Cell, rows = picture.Height / Cell;
    readonly (int X, int Y)[] shown = MakeEmpty(picture.Width / Cell * (picture.Height / Cell));
    Look look;

    static (int, int)[] MakeEmpty(int count)
    {
        var cells = new (int, int)[count];
        Array.Fill(cells, empty);
        return cells;
    }

    /// <summary>Draws what is missing in a part of the sheet. Returns whether there was anything.</summary>
    public bool Show(Space space, in Look newLook, SKRectI part)
    {
        if (look != newLook) Array.Fill(shown, empty);
        look = newLook;
        var (left, bottom) = (FloorDivide(part.Left), FloorDivide(part.Top));
        var (right, top) = (FloorDivide(part.Right - 1) + 1, FloorDivide(part.Bottom - 1) + 1);
        var hasDrawn = false;
        for (var y = bottom; y < top; y++)
            for (var x = left; x < right; x++)
            {
                if (!IsMissing(x, y)) continue;
                Draw(space, x, y, right, top);
                hasDrawn = true;
            }
        return hasDrawn;
    }

    /// <summary>Forgets the cells under a changed box and its shadow.</summary>
    public void Forget(in Vector4 area)
    {
        for (var i = 0; i < shown.Length; i++)
        {
            var (x, y) = shown[i];
            if (x != int.MinValue && area.X < (x + 1) * Cell && area.Z > x * Cell && area.Y < (y + 1) * Cell && area.W > y * Cell) shown[i] = empty;
        }
    }

    /// <summary>Copies a part of the sheet to a place in another picture.</summary>
    public void CopyTo(RenderTarget target, SKRectI part, SKPointI place, bool withDepth = false)
    {
        for (var y = part.Top; y < part.Bottom;)
        {
            var (fromY, height) = Run(y, part.Bottom, picture.Height);
            for (var x = part.Left; x < part.Right;)
            {
                var (fromX, width) = Run(x, part.Right, picture.Width);
                picture.CopyTo(target, SKRectI.Create(fromX, fromY, width, height), new(place.X + x - part.Left, place.Y + y - part.Top), withDepth);
                x += width;
            }
            y += height;
        }
    }

    static (int From, int Length) Run(int start, int end, int size)
    {
        var from = Wrap(start, size);
        return (from, Math.Min(end - start, size - from));
    }

    /// <summary>As many missing cells at once as lie together in a rectangle, from the given one to the right and up.</summary>
    void Draw(Space space, int x, int y, int right, int top)
    {
        const int most = SolidPainter.Largest / Cell;
        int width = 1, height = 1;
        while (width < most && x + width < right && Wrap(x + width, columns) != 0 && IsMissing(x + width, y)) width++;
        while (height < most && y + height < top && Wrap(y + height, rows) != 0 && IsRowMissing(x, y + height, width)) height++;
        for (var row = y; row < y + height; row++)
            for (var column = x; column < x + width; column++) shown[Slot(column, row)] = (column, row);
        painter.Draw(space, look, SKRectI.Create(x * Cell, y * Cell, width * Cell, height * Cell), picture, new(Wrap(x, columns) * Cell, Wrap(y, rows) * Cell));
    }

    bool IsRowMissing(int x, int y, int width)
    {
        for (var column = x; column < x + width; column++)
            if (!IsMissing(column, y)) return false;
        return true;
    }

    bool IsMissing(int x, int y) => shown[Slot(x, y)] != (x, y);
    int Slot(int x, int y) => Wrap(y, rows) * columns + Wrap(x, columns);
    static int Wrap(int value, int size) => (value % size + size) % size;
    static int FloorDivide(int value) => (int)MathF.Floor(value / (float)Cell);
}
