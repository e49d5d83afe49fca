using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.Tests.Client;

public class ResourceHandlerTests : GameTest
{
    static ResourceHandler Assets => ResourceHandler.Instance;

    [Fact]
    public void Missing_pictures_have_stand_ins()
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
    public void Languages_have_flags(string? code, string expected) =>
        Assert.Equal(expected, Assets.GetFlagSprite(code)?.Name);

    [Theory]
    [InlineData(ExpeditionTask.Gather, ExpeditionStatus.Travelling, "exp_gather_t")]
    [InlineData(ExpeditionTask.Gather, ExpeditionStatus.Occupying, "exp_gather_r")]
    [InlineData(ExpeditionTask.AttackCamp, ExpeditionStatus.Returning, "exp_attack_r")]
    [InlineData(ExpeditionTask.Occupy, ExpeditionStatus.Returning, "exp_camp")]
    [InlineData((ExpeditionTask)99, ExpeditionStatus.Returning, "exp_other")]
    public void Marches_have_signs(ExpeditionTask task, ExpeditionStatus status, string expected) =>
        Assert.Equal(expected, Assets.GetExpeditionIndicatorIcon(task, status)?.Name);

    /// <summary>Content tables are checked elsewhere; these are the ids that stand in the code.</summary>
    [Theory]
    [InlineData("icon_",
        "plus storage might xp research upgrade town world military heal watchtower vault reinforcement help guild trooped_killed system_message missing_item energy stamina")]
    [InlineData("icon_",
        "hero_unknown hero_default unit_default item_default building_default battle_skill_tactic guild_gift mail_read mail_unread report_read report_unread")]
    [InlineData("icon_report_", "battle garrison gather hunt scout supply")]
    [InlineData("icon_bookmark_", "Enemies Favourite Friends")]
    [InlineData("icon_guild_",
        "rank_1 rank_2 rank_3 rank_4 rank_5 box_01 box_02 box_03 box_04 box_05 gift_01 gift_02 gift_03 gift_04 gift_05")]
    [InlineData("icon_chapter_", "1 2 3 4 5 6")]
    [InlineData("bg_chapter_", "1 2 3 4 5 6")]
    [InlineData("stat_", "Level Might Attack Defense Health Speed Capacity Build_Traps Capacity_Traps")]
    [InlineData("sprite_", "premium guild time")]
    public void Pictures_named_in_the_code_exist(string start, string ends) =>
        Assert.All(ends.Split(' '), end => Assert.NotNull(Assets.GetSprite(start + end)));

    [Fact]
    public void Freed_models_are_used_again_last_in_first_out()
    {
        Templates.Add("test_model", () => new("Model"));
        var (one, two) = (Assets.GetPrefabInstance("test_model", World.Root)!,
            Assets.GetPrefabInstance("test_model", World.Root)!);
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
    public void A_missing_model_is_noted_once_and_replaced()
    {
        Assert.NotNull(Assets.GetPrefabInstance("building_nowhere", World.Root));
        Assets.DebugReplacePrefab("building_workshop", new("building_workshop", () => new("Workshop")));
        Assert.Equal("Workshop", Assets.GetPrefabInstance("building_nowhere", World.Root)?.Name);
        Assert.Equal(["building_nowhere"], Assets.MissingPrefabIds);
    }
}
