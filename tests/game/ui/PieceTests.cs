namespace Ostrevalde.Game.Tests.Ui;

/// <summary>Small pieces of windows, each by its rules.</summary>
public class PieceTests : UiTest
{
    T Show<T>(T part, float width, float height) where T : Component
    {
        Screen.Place(part.Object);
        part.Rect.OwnWidth = width;
        part.Rect.OwnHeight = height;
        part.Rect.Pin = Pin.At(0, 0, 0);
        World.Step(0);
        return part;
    }

    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(60, -20, 60, -20)]
    [InlineData(999, -999, 100, -50)]
    [InlineData(-999, 999, -100, 50)]
    public void A_picture_moves_until_its_edge_meets_that_of_its_frame(float x, float y, float movedX, float movedY)
    {
        var framed = Show(new Layout().Framed(new Layout().Backdrop(400, 200)), 200, 100);
        framed.MoveContentByScreen(new(x, y));
        Assert.Equal(new(movedX, movedY), framed.Offset);
    }

    [Fact]
    public void A_link_opens_in_the_browser()
    {
        Screen.Place(new Layout().LinkButton("text_privacy", GameConstants.PrivacyPolicyUrl, "Privacy").Object);
        Press("Privacy");
        Assert.Equal([GameConstants.PrivacyPolicyUrl], World.Host.OpenedPages);
    }

    [Theory]
    [InlineData(300, 0, true)]
    [InlineData(300, 20, false)]
    [InlineData(90, 0, false)]
    public void What_lies_at_the_side_is_hinted_at_until_it_was_seen(float content, float scrolled, bool isHinted)
    {
        var across = Show(new Layout().ScrollAcross(new Layout().Backdrop(content, 40)), 100, 40);
        across.View.ScrollTo(scrolled);
        across.View.ScrollTo(0);
        Assert.Equal(isHinted, across.Object.Children[^1].IsActive);
    }
}
