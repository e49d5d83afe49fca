using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>
/// Keeps the picture of all that stands still, somewhat larger than the window. It wraps around at its edges:
/// when the camera moves, what leaves on one side makes room for what appears on the other.
/// </summary>
sealed class StillWorld : IDisposable
{
    public const int Cell = 128;

    enum State { Empty, Old, Current }

    readonly GL gl;
    readonly SolidPainter painter;
    readonly PictureCopies copies;
    readonly RenderTarget picture;
    readonly int columns, rows;
    readonly (int X, int Y, State State)[] cells;
    Look look;

    public StillWorld(GL gl, SolidPainter painter, PictureCopies copies, int width, int height, bool hasDepth)
    {
        // Room for a window that begins inside a cell, and for one more cell on each side.
        this.gl = gl;
        this.painter = painter;
        this.copies = copies;
        columns = width / Cell + 4;
        rows = height / Cell + 4;
        picture = new(gl, columns * Cell, rows * Cell, hasDepth, isStretched: !hasDepth);
        cells = new (int, int, State)[columns * rows];
    }

    /// <summary>
    /// Draws what is missing or out of date in a part of the sheet, until the time is over. Returns whether all is
    /// there.
    /// </summary>
    public bool Show(Space space, in Look newLook, SKRectI part, double milliseconds, out bool hasDrawn)
    {
        if (look != newLook) Array.Clear(cells);
        look = newLook;
        var start = Stopwatch.GetTimestamp();
        var area = CellsOf(part);
        // Small pieces keep to the time; large ones cost less altogether. In the coarse picture, which has no depth, a
        // cell holds four times as much.
        var most = milliseconds == double.MaxValue ? SolidPainter.Largest / Cell : picture.Depth == 0 ? 1 : 2;
        hasDrawn = false;
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
            {
                if (IsCurrent(x, y)) continue;
                if (hasDrawn && Stopwatch.GetElapsedTime(start).TotalMilliseconds > milliseconds) return false;
                Draw(space, x, y, area.Right, area.Bottom, most);
                gl.Finish();
                hasDrawn = true;
            }
        return true;
    }

    /// <summary>
    /// Draws all that is out of date in a part of the sheet, however long it takes: nobody may see half a castle.
    /// Returns whether there was any.
    /// </summary>
    public bool Renew(Space space, in Look wanted, SKRectI part)
    {
        if (look != wanted) return false;
        var hasDrawn = false;
        var area = CellsOf(part);
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
            {
                if (cells[Slot(x, y)] != (x, y, State.Old)) continue;
                Draw(space, x, y, area.Right, area.Bottom, SolidPainter.Largest / Cell);
                hasDrawn = true;
            }
        return hasDrawn;
    }

    /// <summary>
    /// Notes that something changed here. What is seen has to be renewed, the rest is drawn when there is time.
    /// </summary>
    /// <param name="seen">The part of the sheet in the window.</param>
    public void MarkOld(in Box box, Light light, SKRectI seen)
    {
        var area = look.ToSheet(box, light);
        for (var i = 0; i < cells.Length; i++)
        {
            var (x, y, state) = cells[i];
            if (state == State.Current && area.X < (x + 1) * Cell && area.Z > x * Cell && area.Y < (y + 1) * Cell
                && area.W > y * Cell)
                cells[i].State = seen.Contains(SKRectI.Create(x * Cell, y * Cell, Cell, Cell)) ? State.Old : State.Empty;
        }
    }

    /// <summary>What is out of date won't be shown any more.</summary>
    public void ForgetOld()
    {
        foreach (ref var cell in cells.AsSpan())
            if (cell.State == State.Old) cell.State = State.Empty;
    }

    /// <summary>Finds where a part has no picture at all, not even one that is out of date.</summary>
    public void FindMissing(in Look wanted, SKRectI part, List<SKRectI> missing)
    {
        missing.Clear();
        if (look != wanted)
        {
            missing.Add(part);
            return;
        }
        var area = CellsOf(part);
        for (var y = area.Top; y < area.Bottom; y++)
            for (int x = area.Left, end; x < area.Right; x = end + 1)
            {
                for (end = x; end < area.Right && !IsDrawn(end, y); end++) { }
                if (end > x) AddRow(new(x * Cell, y * Cell, end * Cell, (y + 1) * Cell), missing);
            }
    }

    /// <summary>Copies those cells of a part that have been drawn.</summary>
    public void CopyCells(in Look wanted, SKRectI part, RenderTarget target)
    {
        if (look != wanted) return;
        var area = CellsOf(part);
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
                if (IsDrawn(x, y)) CopyTo(target, SKRectI.Intersect(part, SKRectI.Create(x * Cell, y * Cell, Cell, Cell)),
                    new(part.Left, part.Top), 1);
    }

    /// <summary>Copies a part of the sheet, stretched if wanted.</summary>
    /// <param name="corner">The point of the sheet that lies in the target's lower left corner.</param>
    public void CopyTo(RenderTarget target, SKRectI part, Vector2 corner, float stretch)
    {
        SKPointI Place(int x, int y) =>
            new((int)MathF.Round((x - corner.X) * stretch), (int)MathF.Round((y - corner.Y) * stretch));
        for (int y = part.Top, height; y < part.Bottom; y += height)
        {
            (var fromY, height) = Run(y, part.Bottom, picture.Height);
            for (int x = part.Left, width; x < part.Right; x += width)
            {
                (var fromX, width) = Run(x, part.Right, picture.Width);
                var (low, high) = (Place(x, y), Place(x + width, y + height));
                var area = SKRectI.Create(fromX, fromY, width, height);
                if (stretch == 1) picture.CopyTo(target, area, low);
                else copies.Stretch(picture, area, target, new(low.X, low.Y, high.X, high.Y));
            }
        }
    }

    /// <summary>Copies some areas together with their depth.</summary>
    /// <param name="corner">The point of the sheet from which they are counted.</param>
    public void CopyTo(AreaCopies copies, RenderTarget target, ReadOnlySpan<AreaCopy> areas, SKPointI corner) =>
        copies.CopyWithDepth(picture, target, areas, new(Wrap(corner.X, picture.Width), Wrap(corner.Y, picture.Height)));

    public void Dispose() => picture.Dispose();

    // Rows of the same width that lie on each other become one area.
    static void AddRow(SKRectI row, List<SKRectI> areas)
    {
        for (var i = 0; i < areas.Count; i++)
        {
            var below = areas[i];
            if ((below.Left, below.Right, below.Bottom) != (row.Left, row.Right, row.Top)) continue;
            areas[i] = below with { Bottom = row.Bottom };
            return;
        }
        areas.Add(row);
    }

    static SKRectI CellsOf(SKRectI part) =>
        new(FloorDivide(part.Left), FloorDivide(part.Top), FloorDivide(part.Right - 1) + 1,
            FloorDivide(part.Bottom - 1) + 1);

    static (int From, int Length) Run(int start, int end, int size)
    {
        var from = Wrap(start, size);
        return (from, Math.Min(end - start, size - from));
    }

    /// <summary>As many cells at once as lie together in a rectangle, from the given one to the right and up.</summary>
    /// <param name="most">To each side.</param>
    void Draw(Space space, int x, int y, int right, int top, int most)
    {
        int width = 1, height = 1;
        while (width < most && x + width < right && Wrap(x + width, columns) != 0 && !IsCurrent(x + width, y)) width++;
        while (height < most && y + height < top && Wrap(y + height, rows) != 0 && IsRowWanted(x, y + height, width))
            height++;
        for (var row = y; row < y + height; row++)
            for (var column = x; column < x + width; column++) cells[Slot(column, row)] = (column, row, State.Current);
        painter.Draw(space, look, SKRectI.Create(x * Cell, y * Cell, width * Cell, height * Cell), picture,
            new(Wrap(x, columns) * Cell, Wrap(y, rows) * Cell));
    }

    bool IsRowWanted(int x, int y, int width)
    {
        for (var column = x; column < x + width; column++)
            if (IsCurrent(column, y)) return false;
        return true;
    }

    bool IsCurrent(int x, int y) => cells[Slot(x, y)] == (x, y, State.Current);
    bool IsDrawn(int x, int y) => IsCurrent(x, y) || cells[Slot(x, y)] == (x, y, State.Old);
    int Slot(int x, int y) => Wrap(y, rows) * columns + Wrap(x, columns);
    static int Wrap(int value, int size) => (value % size + size) % size;
    static int FloorDivide(int value) => (int)MathF.Floor(value / (float)Cell);
}
