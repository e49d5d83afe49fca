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
}
