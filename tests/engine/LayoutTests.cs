using SkiaSharp;

namespace Ostrevalde.Engine.Tests;

public class LayoutTests : StageTest
{
    /// <summary>Asks for a width; its height grows as it gets narrower, like a text's.</summary>
    sealed class Words(float least, float wanted) : Content
    {
        float wanted = wanted;

        public float Wanted { set => Change(ref wanted, value); }
        public override Extent MeasureWidth() => new(least, wanted);
        public override Extent MeasureHeight(float width) => Extent.Fixed(MathF.Ceiling(wanted / width) * 10);
    }

    /// <summary>Parts are written as least-wanted, with a * for each share of the rest.</summary>
    SceneObject Arrange(Content group, float width, float height, string parts)
    {
        var thing = Place("group", 0, 0, width, height);
        foreach (var part in parts.Split(' '))
        {
            var sizes = part.Trim('*').Split('-');
            var child = thing.Place(part);
            child.Rect.Grow = part.Count(letter => letter == '*');
            child.Add(new Words(float.Parse(sizes[0]), float.Parse(sizes[1])));
        }
        thing.Add(group);
        World.Step(0.02);
        return thing;
    }

    static string Places(SceneObject thing) =>
        string.Join(' ', thing.Children.ToArray()
            .Select(child => $"{child.Rect.X:0},{child.Rect.Y:0},{child.Rect.Width:0},{child.Rect.Height:0}"));

    [Theory]
    [InlineData("row", 200, "50-50 50-50", "0,45,50,10 60,45,50,10")]
    [InlineData("row", 200, "50-50 10-50*", "0,45,50,10 60,45,140,10")]
    [InlineData("row", 110, "20-80 20-80", "0,40,50,20 60,40,50,20")]
    [InlineData("row", 200, "10-10* 10-10**", "0,45,67,10 77,45,123,10")]
    [InlineData("column", 200, "50-50 50-300", "0,0,200,10 0,20,200,20")]
    [InlineData("cells", 200, "60-60 60-60 60-60 60-60", "0,0,95,45 105,0,95,45 0,55,95,45 105,55,95,45")]
    [InlineData("either", 200, "80-80 80-80", "0,45,80,10 90,45,80,10")]
    [InlineData("either", 100, "80-80 80-80", "0,0,100,10 0,20,100,10")]
    [InlineData("layers", 100, "80-80 20-20", "0,0,100,100 0,0,100,100")]
    public void Groups_divide_their_room(string group, float width, string parts, string places) =>
        Assert.Equal(places,
            Places(Arrange(
                group switch
                {
                    "row" => new Row(10),
                    "column" => new Column(10),
                    "cells" => new Cells(10),
                    "either" => new RowOrColumn(10),
                    _ => new Layers()
                }, width, 100, parts)));

    [Fact]
    public void A_change_is_seen_even_if_somebody_measured_before_it()
    {
        var row = Arrange(new Row(10), 200, 100, "50-50 50-50");
        var words = row.Children[0].Get<Words>()!;
        words.Wanted = 60;
        row.Rect.MeasureHeight(200);
        words.Wanted = 70;
        World.Step(0.02);
        Assert.Equal("0,45,70,10 80,45,50,10", Places(row));
    }

    [Theory]
    [InlineData(0, 0, 1, 10, 10)]
    [InlineData(1, 1, 1, 1170, 610)]
    [InlineData(0.5f, 0.5f, 1, 590, 310)]
    [InlineData(0.5f, 0.5f, 2, 540, 260)]
    public void Pinned_elements_keep_to_their_corner(float x, float y, float scale, float left, float top)
    {
        var thing = Place("pinned", 0, 0);
        thing.Rect.Pin = Pin.At(x, y, 10);
        thing.Rect.Scale = scale;
        World.Step(0.02);
        Assert.Equal(new SKPoint(left, top), thing.Rect.OnCanvas().Location);
        Assert.Equal(new SKPoint(50, 50), thing.Rect.FromCanvas(new(left + 50 * scale, top + 50 * scale)));
    }
}
