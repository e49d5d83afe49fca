using SkiaSharp;

namespace Ostrevalde.Desktop.Tests;

public class DamageTests
{
    [Fact]
    public void Whatever_is_added_is_covered_exactly_once()
    {
        var (random, damage) = (new Random(4), new Damage());
        for (var round = 0; round < 300; round++)
        {
            damage.Clear();
            SKRectI[] added = [.. Enumerable.Range(0, random.Next(1, 20)).Select(_ => Somewhere(random))];
            foreach (var part in added) damage.Add(part);
            var parts = damage.Parts.ToArray();
            Assert.DoesNotContain(parts.Index(), one => parts.Skip(one.Index + 1).Any(one.Item.IntersectsWith));
            foreach (var part in added) Assert.Equal(part.Width * part.Height, parts.Sum(other => Shared(other, part)));
        }
    }

    [Fact]
    public void Something_small_on_the_edge_of_the_screen_leaves_its_middle_alone()
    {
        var damage = new Damage();
        damage.Add(new SKRectI(0, 0, 1280, 24));
        damage.Add(new SKRectI(0, 24, 24, 720));
        damage.Add(new SKRectI(300, 10, 340, 60));
        damage.Add(new SKRectI(10, 300, 60, 340));
        Assert.InRange(damage.Size, 1280 * 24 + 24 * 696, 60_000);
    }

    static SKRectI Somewhere(Random random)
    {
        var isLong = random.Next(3) == 0;
        return SKRectI.Create(random.Next(900), random.Next(600), random.Next(1, isLong ? 900 : 90),
            random.Next(1, isLong ? 30 : 90));
    }

    static int Shared(SKRectI one, SKRectI other)
    {
        var both = SKRectI.Intersect(one, other);
        return both.IsEmpty ? 0 : both.Width * both.Height;
    }
}
