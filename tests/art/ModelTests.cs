using System.Numerics;
using Ostrevalde.Engine;

namespace Ostrevalde.Art.Tests;

public class ModelTests
{
    [Fact]
    public void Every_building_grows_on_its_plot_in_the_style_of_its_race()
    {
        foreach (var id in Buildings.Ids)
            foreach (var race in Enum.GetValues<Race>())
            {
                var half = (id == "castle" ? Buildings.CastlePlotSize : Buildings.PlotSize) / 2 + 0.8f;
                Mesh? former = null;
                for (var level = 1; level <= Buildings.Levels; level++)
                {
                    var mesh = Buildings.Of(id, race, level).ToMesh();
                    var (box, triangles) = (mesh.Box, mesh.Indices.Length / 3);
                    Assert.True(box.Low.X > -half && box.High.X < half && box.Low.Z > -half && box.High.Z < half
                        && box.Low.Y > -1, $"{id} {race} {level} leaves its plot: {box.Low} {box.High}");
                    Assert.True(triangles is > 100 and < 1500, $"{id} {race} {level} has {triangles} triangles");
                    Assert.False(former is not null && former.Vertices.AsSpan().SequenceEqual(mesh.Vertices),
                        $"{id} {race} {level} looks like the level before");
                    former = mesh;
                }
            }
    }

    [Fact]
    public void Every_model_of_the_map_can_be_made_at_each_level()
    {
        foreach (var id in Models.Ids)
        {
            var model = Models.Find(id)!;
            Assert.All(Enumerable.Range(1, model.Levels),
                level => Assert.InRange(model.At(level).Indices.Length / 3, 50, 2500));
            Assert.Same(model.At(model.Levels), model.At(99));
        }
    }

    /// <summary>Seen from inside, a face would vanish: every solid must turn its faces outwards.</summary>
    [Fact]
    public void Faces_look_outwards()
    {
        foreach (var model in new[] { new Model().Box(0, 0, 0, 1, 1, 1, Dye.Gold, 0.5f),
            new Model().Gable(0, 0, 0, 1, 1, 1, Dye.Gold), new Model().Round(0, 0, 0, 1, 1, Dye.Gold, 0),
            new Model().Ball(0, 0, 0, 1, 1, 1, Dye.Gold, fine: true) })
        {
            var mesh = model.ToMesh();
            Assert.All(mesh.Vertices,
                vertex => Assert.True(Vector3.Dot(vertex.Normal, vertex.Position - mesh.Box.Middle) > 0));
        }
    }

    [Theory]
    [InlineData(24)]
    [InlineData(160)]
    public void A_picture_of_a_model_fills_its_box(int size)
    {
        using var bitmap = new SkiaSharp.SKBitmap(size, size);
        using var canvas = new SkiaSharp.SKCanvas(bitmap);
        Pictures.Find("icon_building_farm")!.Paint(canvas, SkiaSharp.SKRect.Create(size, size));
        var covered = bitmap.Pixels.Count(pixel => pixel.Alpha > 128);
        Assert.InRange(covered, size * size * 0.25, size * size * 0.9);
    }
}
