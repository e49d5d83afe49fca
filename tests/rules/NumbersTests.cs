namespace Ostrevalde.Rules.Tests;

public class NumbersTests
{
    [Theory]
    [InlineData(2.5f, 3, 2)]
    [InlineData(3.5f, 4, 4)]
    [InlineData(-2.5f, -2, -2)]
    [InlineData(2.49f, 2, 2)]
    [InlineData(5e9f, int.MaxValue, int.MaxValue)]
    public void Halves_go_up_or_to_the_even_number(float value, int up, int even)
    {
        Assert.Equal(up, Numbers.HalfUp(value));
        Assert.Equal(even, Numbers.HalfEven(value));
    }

    [Fact]
    public void Long_amounts_stay_within_their_type() =>
        Assert.Equal((long.MaxValue, 3, -3),
            (Numbers.TruncateLong(1e30), Numbers.TruncateLong(3.9), Numbers.TruncateLong(-3.9)));
}
