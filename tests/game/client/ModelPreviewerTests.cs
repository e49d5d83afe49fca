namespace Ostrevalde.Game.Tests.Client;

public class ModelPreviewerTests : UiTest
{
    [Theory]
    [InlineData("hero_human_1", "hero_placeholder", "hero_human_1")]
    [InlineData("nobody", "hero_placeholder", "hero_placeholder")]
    [InlineData("nobody", "nobody", "")]
    public void A_known_model_turns_until_the_window_closes(string model, string fallback, string shown)
    {
        var preview = new Layout().Model();
        Screen.Place(preview.Object);
        preview.ShowModel(model, fallback);
        World.Step(0.1);
        World.Step(0.1);
        var version = preview.Texture?.Version;
        World.Step(0.1);
        Assert.Equal((shown, shown != ""), (preview.CurrentModelName, version != preview.Texture?.Version));
        preview.IsActive = false;
        version = preview.Texture?.Version;
        World.Step(0.1);
        Assert.Equal(version, preview.Texture?.Version);
    }
}
