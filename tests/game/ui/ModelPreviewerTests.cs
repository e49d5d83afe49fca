namespace Ostrevalde.Game.Tests.Ui;

public class ModelPreviewerTests : GameTest
{
    static ModelPreviewer Stage => ModelPreviewer.Instance;

    int Version(string requester)
    {
        World.Step(0);
        return Stage.GetTargetTexture(requester)!.Version;
    }

    [Fact]
    public void Only_who_asked_last_sees_the_model_turn()
    {
        Stage.SetActive("profile", true, new(51, 30));
        Stage.SetActive("profile", true, new(99, 99));
        Stage.SetActive("hero", true, new(20, 20));
        Assert.Equal((51, 30), (Stage.GetTargetTexture("profile")!.Width, Stage.GetTargetTexture("profile")!.Height));
        Stage.ShowModel("profile", "hero_human_1");
        var (profile, hero) = (Version("profile"), Version("hero"));
        Stage.ShowModel("hero", "nobody", "hero_placeholder");
        Stage.RotateBy(30);
        Assert.Equal((profile, hero + 1, "hero_placeholder"), (Version("profile"), Version("hero"), Stage.CurrentModelName));
        Stage.SetActive("hero", false);
        Assert.Null(Stage.GetTargetTexture("hero"));
    }
}
