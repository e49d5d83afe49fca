namespace Ostrevalde.Game.Tests.Ui;

public class ResourceHandlerTests : GameTest
{
    static ResourceHandler Assets => ResourceHandler.Instance;

    [Fact]
    public void MissingPicturesHaveStandIns()
    {
        Assert.Equal("icon_item_default", Assets.GetSprite("nothing_like_this", defaultIfMissing: true)?.Name);
        Assert.Null(Assets.GetSprite("nothing_like_this"));
        Assert.Null(Assets.GetSprite(null, defaultIfMissing: true));
        Assert.Equal("icon_hero_default", Assets.GetHeroIcon("")?.Name);
        Assert.Equal("icon_hero_default", Assets.GetHeroIcon("hero_nobody_9")?.Name);
        Assert.Equal("icon_building_default", Assets.GetBuildingSprite("farm", "martian")?.Name);
    }

    [Theory]
    [InlineData("DE", "flag_de")]
    [InlineData("de", "flag_uni")]
    [InlineData("XX", "flag_uni")]
    [InlineData(null, "flag_uni")]
    public void LanguagesHaveFlags(string? code, string expected) => Assert.Equal(expected, Assets.GetFlagSprite(code)?.Name);

    [Theory]
    [InlineData(ExpeditionTask.Gather, ExpeditionStatus.Travelling, "exp_gather_t")]
    [InlineData(ExpeditionTask.Gather, ExpeditionStatus.Occupying, "exp_gather_r")]
    [InlineData(ExpeditionTask.AttackCamp, ExpeditionStatus.Returning, "exp_attack_r")]
    [InlineData(ExpeditionTask.Occupy, ExpeditionStatus.Returning, "exp_camp")]
    [InlineData((ExpeditionTask)99, ExpeditionStatus.Returning, "exp_other")]
    public void MarchesHaveSigns(ExpeditionTask task, ExpeditionStatus status, string expected) =>
        Assert.Equal(expected, Assets.GetExpeditionIndicatorIcon(task, status)?.Name);

    [Fact]
    public void FreedModelsAreUsedAgainLastInFirstOut()
    {
        Templates.Add("test_model", () => new("Model"));
        var (one, two) = (Assets.GetPrefabInstance("test_model", World.Root)!, Assets.GetPrefabInstance("test_model", World.Root)!);
        Assets.FreePrefabInstance(one);
        Assets.FreePrefabInstance(two);
        Assert.Equal(2, Assets.GetPrefabPoolSize());
        var parent = World.Root.Place("Parent");
        Assert.Same(two, Assets.GetPrefabInstance("test_model", parent));
        Assert.Same(parent, two.Parent);
        Assets.ClearPrefabPools();
        Assert.Equal((true, false, 0), (one.IsDestroyed, two.IsDestroyed, Assets.GetPrefabPoolSize()));

        var stranger = World.Root.Place("Stranger");
        Assets.FreePrefabInstance(stranger);
        Assert.True(stranger.IsDestroyed);
    }

    [Fact]
    public void AMissingModelIsNotedOnceAndReplaced()
    {
        Assert.Null(Assets.GetPrefabInstance("building_nowhere", World.Root));
        Assets.DebugReplacePrefab("building_workshop", new("building_workshop", () => new("Workshop")));
        Assert.Equal("Workshop", Assets.GetPrefabInstance("building_nowhere", World.Root)?.Name);
        Assert.Equal(["building_nowhere"], Assets.MissingPrefabIds);
    }
}
