using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Tests.Town;

public class BufferGridTests
{
    sealed class Cell(int x, int y)
    {
        public (int X, int Y) Shown = (x, y);
    }

    int made;

    T Fill<T>(T grid, int size, int buffer) where T : BufferGrid<Cell>
    {
        grid.Init(size, size, buffer, (x, y) => { made++; return new(x, y); }, (cell, x, y) => cell.Shown = (x, y));
        return grid;
    }

    [Fact]
    public void An_expandable_grid_has_all_cells_at_once_and_others_when_forced()
    {
        var grid = Fill(new ExpandableBufferGrid<Cell>(), 3, 0);
        Assert.Equal([(0, 0), (0, 1), (0, 2), (1, 0)], grid.GetBufferedElements().Take(4).Select(cell => cell.Shown));
        Assert.Null(grid.Get(-1, 5));
        Assert.True(grid.IsBuffered(-1, 5));
        var outside = grid.ForceGet(new IntVector2(-1, 5));
        Assert.Same(outside, grid.SoftGet(-1, 5));
        Assert.Equal(9, grid.GetBufferedElements().Count());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(4, 7)]
    [InlineData(5000, 8191)]
    public void A_limited_grid_gives_the_view_that_was_not_used_for_longest_to_a_new_cell(int buffer, int views)
    {
        var grid = Fill(new LimitedBufferGrid<Cell>(), 100, buffer);
        for (var i = 0; i < views; i++) grid.Get(i / 100, i % 100);
        Assert.Equal(views, made);
        // Asking for the first cell saves it, merely looking at the second one does not.
        grid.Get(0, 0);
        grid.SoftGet(0, 1);
        var next = grid.Get(99, 99)!;
        Assert.Equal((views, (99, 99)), (made, next.Shown));
        Assert.Equal(views > 1, grid.IsBuffered(0, 0));
        Assert.Null(grid.SoftGet(0, 1));
        Assert.Equal(views, grid.GetBufferedElements().Count());
    }

    [Fact]
    public void A_limited_grid_reuses_views_in_the_order_of_their_last_use()
    {
        var (grid, random, order) = (Fill(new LimitedBufferGrid<Cell>(), 50, 30), new Random(3), new List<(int, int)>());
        for (var i = 0; i < 3000; i++)
        {
            var (x, y) = (random.Next(8), random.Next(8));
            order.Remove((x, y));
            order.Add((x, y));
            grid.Get(x, y);
            if (order.Count > 31) order.RemoveAt(0);
        }
        Assert.Equal(order.Order(), grid.GetBufferedElements().Select(cell => cell.Shown).Order());
    }

    [Fact]
    public void A_limited_grid_has_nothing_outside_but_finds_cells_by_their_number_alone()
    {
        var grid = Fill(new LimitedBufferGrid<Cell>(), 10, 5);
        Assert.Null(grid.Get(-1, 0));
        Assert.Null(grid.ForceGet(0, 10));
        grid.Get(1, 0);
        Assert.True(grid.IsBuffered(0, 10));
        Assert.Null(grid.SoftGet(0, 10));
    }
}
