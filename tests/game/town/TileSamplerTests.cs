using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Tests.Town;

public class TileSamplerTests
{
    [Theory]
    [InlineData(0x25, 2222, 5)]
    [InlineData(0xA5, 3232, 0)]
    [InlineData(0x32, 3333, 2)]
    [InlineData(0x91, 2111, 0)]
    [InlineData(0x98, 1112, 0)]
    public void A_cell_fits_into_a_byte(int packed, int code, int decal)
    {
        Assert.Equal((code, decal), TileSampler.Decode((byte)packed));
        Assert.Equal((byte)packed, TileSampler.Encode(code, decal));
    }

    [Theory]
    [InlineData(0x25, "tile_2222", "decal_unique_22")]
    [InlineData(0x24, "tile_2222", "decal_unique_21")]
    [InlineData(0x32, "tile_3333", "decal_32")]
    [InlineData(0x30, "tile_3333", null)]
    [InlineData(0xA5, "tile_3232", null)]
    public void Ground_and_decals_are_named_by_their_numbers(int packed, string tile, string? decal)
    {
        var sampler = new TileSampler(1, 1, [(byte)packed]);
        Assert.Equal((tile, decal), (sampler.GetTransitionTile(0, 0), sampler.GetDecalTile(0, 0)));
    }

    [Fact]
    public void A_third_of_the_meadow_keeps_its_decals_always_the_same_ones()
    {
        var sampler = new TileSampler(60, 60, [.. Enumerable.Repeat((byte)0x12, 3600)]);
        var kept = Cells(60).Where(cell => sampler.GetDecalTile(cell.X, cell.Y) == "decal_12").ToArray();
        Assert.InRange(kept.Length, 1050, 1350);
        Assert.Equal([(0, 6), (0, 13), (0, 19)], kept.Take(3));
    }

    [Fact]
    public void The_shipped_pattern_has_a_model_for_every_tile_and_decal()
    {
        var sampler = TileSampler.Instance;
        Assert.Null(sampler.GetTransitionTile(-1, 0));
        Assert.Null(sampler.GetTransitionTile(700, 0));
        Assert.All(Cells(700).Select(cell => sampler.GetTransitionTile(cell.X, cell.Y)!).Distinct(),
            id => Assert.NotNull(Terrain.Tile(id)));
        Assert.All(Cells(700).Select(cell => sampler.GetDecalTile(cell.X, cell.Y)).OfType<string>().Distinct(),
            id => Assert.NotNull(Terrain.Decal(id)));
    }

    static IEnumerable<(int X, int Y)> Cells(int side) =>
        from x in Enumerable.Range(0, side) from y in Enumerable.Range(0, side) select (x, y);
}
