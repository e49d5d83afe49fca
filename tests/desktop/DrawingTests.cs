using Ostrevalde.Art;
using Ostrevalde.Engine;
using SkiaSharp;

namespace Ostrevalde.Desktop.Tests;

/// <summary>On the graphics driver, without a display.</summary>
[Collection("One window at a time")]
public sealed class DrawingTests : IDisposable
{
    readonly GameWindow window = new("Tests", 640, 360, isOffscreen: true);
    readonly World world = new();
    readonly Random random = new(7);

    public DrawingTests()
    {
        ArtFonts.Register();
        world.Input.Add(new WindowResized(640, 360));
    }

    public void Dispose() => window.Dispose();

    [Fact]
    public void Drawing_only_what_changed_gives_the_same_picture_as_drawing_all()
    {
        using var screen = new Screen(window);
        var labels = Enumerable.Range(0, 60).Select(Place).ToArray();
        for (var step = 0; step < 40; step++)
        {
            Change(labels[random.Next(labels.Length)]);
            world.Step(1 / 60.0);
            screen.Draw(world);
            using var afresh = new Screen(window);
            world.Stage.Invalidate();
            afresh.Draw(world);
            Assert.True(Pixels(screen).SequenceEqual(Pixels(afresh)), $"Step {step} left something behind.");
            Assert.False(screen.Draw(world), $"Step {step} was drawn twice.");
        }
    }

    [Fact]
    public void A_texture_that_shows_twice_changes_in_both_places()
    {
        using SKBitmap before = Plain(SKColors.Red), after = Plain(SKColors.Lime);
        var texture = new BitmapTexture(before);
        using var screen = new Screen(window);
        Place(0).Object.Place("First").Add(new Picture(20) { Texture = texture });
        Place(20).Object.Place("Second").Add(new Picture(20) { Texture = texture });
        world.Step(0);
        screen.Draw(world);
        texture.Replace(after);
        world.Step(0);
        screen.Draw(world);
        using var afresh = new Screen(window);
        world.Stage.Invalidate();
        afresh.Draw(world);
        Assert.True(Pixels(screen).SequenceEqual(Pixels(afresh)));
    }

    static SKBitmap Plain(SKColor colour)
    {
        var picture = new SKBitmap(new SKImageInfo(8, 8, SKColorType.Rgba8888));
        picture.Erase(colour);
        return picture;
    }

    Label Place(int number)
    {
        var thing = world.Stage.Object.Place($"Label{number}");
        thing.Rect.Pin = Pin.On(number % 6 / 6f + 0.1f, number / 6 / 10f + 0.05f);
        return thing.Add(new Label(new("NotoSans", 400, 18, 24)) { Text = $"{number} of many", Breaks = false });
    }

    void Change(Label label)
    {
        switch (random.Next(4))
        {
            case 0: label.Text = random.Next(100_000).ToString(); break;
            case 1: label.Rect.Shift = new(random.Next(-40, 40), random.Next(-40, 40)); break;
            case 2: label.Rect.Scale *= 1.2f; break;
            case 3: label.IsActive = !label.IsActive; break;
        }
    }

    static byte[] Pixels(Screen screen)
    {
        using var picture = screen.Read();
        return picture.Bytes;
    }
}
