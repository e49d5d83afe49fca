using System.Diagnostics;

namespace Ostrevalde.Server.Tests;

public class ClockTests
{
    static readonly DateTime noon = new(2030, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    sealed class Set : Clock
    {
        public DateTime Wall = noon;
        public double Seconds;

        protected override DateTime Computer => Wall;
        protected override long Ticks => (long)(Seconds * Stopwatch.Frequency);
    }

    /// <summary>Ten seconds pass while the computer's clock shows something else.</summary>
    [Theory]
    [InlineData(10, 10)]
    [InlineData(-3600, 10)]
    [InlineData(3600, 3600)]
    public void Time_goes_on_whatever_the_computer_shows(int shown, int passed)
    {
        var clock = new Set();
        Assert.Equal(noon, clock.Now);
        clock.Seconds = 10;
        clock.Wall = noon.AddSeconds(shown);
        Assert.Equal(noon.AddSeconds(passed), clock.Now);
    }

    /// <summary>The world is opened several times, after what the computer takes for so many hours since noon.</summary>
    /// <param name="passed">How many hours have passed in the world at each start.</param>
    [Theory]
    [InlineData(new[] { 8, 16, 24 }, new[] { 8, 16, 24 })]
    [InlineData(new[] { -720, -712, 24 }, new[] { 0, 8, 24 })]
    [InlineData(new[] { 240, 8, 16, 24 }, new[] { 240, 240, 248, 256 })]
    [InlineData(new[] { 240, 8, -720, 16, 24 }, new[] { 240, 240, 240, 248, 256 })]
    // An empty battery: the computer starts in the past, perhaps several times, and is set right by hand an hour short.
    [InlineData(new[] { -60_000, -1, 8 }, new[] { 0, 0, 8 })]
    [InlineData(new[] { -60_000, -59_998, -60_000, 2, 8 }, new[] { 0, 2, 2, 2, 8 })]
    [InlineData(new[] { -60_000, -59_998, -60_000, 1, 8 }, new[] { 0, 2, 2, 2, 8 })]
    public void A_closed_world_counts_what_has_really_passed(int[] shown, int[] passed)
    {
        Clock last = new Set();
        _ = last.Now;
        foreach (var (hours, expected) in shown.Zip(passed))
        {
            var next = new Set { Wall = noon.AddHours(hours) };
            next.GoOn(last.Read());
            Assert.Equal(noon.AddHours(expected), next.Now);
            last = next;
        }
    }

    [Fact]
    public void A_clock_that_is_set_right_while_the_world_is_open_moves_it_no_further_than_to_today()
    {
        var clock = new Set { Wall = noon.AddDays(-30) };
        clock.GoOn(new(noon));
        Assert.Equal(noon, clock.Now);
        clock.Seconds = 60;
        clock.Wall = noon.AddHours(8);
        Assert.Equal(noon.AddHours(8), clock.Now);
    }
}
