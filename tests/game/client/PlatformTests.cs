using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Tests.Client;

public class PlatformTests : GameTest
{
    sealed class Counter(bool isThere) : AnalyticsService
    {
        public readonly TaskCompletionSource<bool> Check = new();
        public readonly List<string> Events = [];

        public override Task<bool> CheckDependencies() => Check.Task;
        public override void SetUserId(string id) => Events.Add("user " + id);
        public override void LogEvent(string name, params (string Name, object? Value)[] values) =>
            Events.Add($"{World.Current.Game.Now:0.0} {name} {string.Join(',', values)}".TrimEnd());
        public void Answer() => Check.SetResult(isThere);
    }

    [Theory]
    [InlineData(true, "1.2 a|1.4 b (stars, 5)|1.6 c")]
    [InlineData(false, "")]
    public void Events_wait_for_the_service_and_follow_one_another(bool isThere, string events)
    {
        var counter = new Counter(isThere);
        Analytics.Service = counter;
        Analytics.Instance.SendEvent("a");
        Analytics.Instance.SendEvent(new AnalyticsEvent("b") { eventParams = { new("stars", paramValInt: 5) } });
        World.Step(1);
        counter.Answer();
        World.Step(0);
        Analytics.Instance.SendEvent("c");
        for (var frame = 0; frame < 20; frame++) World.Step(0.1);
        Assert.Equal(events, string.Join('|', counter.Events));
        Assert.Equal(isThere ? RemoteConfigKeeper.InitStatus.Ready : RemoteConfigKeeper.InitStatus.InitFailed,
            Analytics.Instance.RemoteConfig.Status);
    }

    sealed class SlowConfig : RemoteConfigService
    {
        public readonly TaskCompletionSource Arrival = new();

        public override async Task Fetch()
        {
            await Arrival.Task;
            await base.Fetch();
        }
    }

    [Fact]
    public void Late_values_count_but_nobody_waits_for_them()
    {
        var service = new SlowConfig();
        RemoteConfigKeeper.Service = service;
        SaveManager.SaveFile(RemoteConfigService.FileName, """{"offer_group": "B"}""");
        var config = Analytics.Instance.RemoteConfig;
        Assert.Equal("A", config.GetStringValue("offer_group"));
        StepUntil("the time is up", () => config.IsReadyOrTimedOut, within: 5.1);
        service.Arrival.SetResult();
        StepUntil("the values are in force", () => config.GetStringValue("offer_group") == "B");
        Assert.Equal(RemoteConfigKeeper.InitStatus.TimedOut, config.Status);
    }

    [Theory]
    [InlineData("-debugid a -debugid b", "b")]
    [InlineData("-debugid", "")]
    [InlineData("--size -debugid 7", "7")]
    public void The_last_word_on_the_command_line_tells_players_apart(string arguments, string suffix)
    {
        _ = new World(new Host { Arguments = arguments.Split(' ') });
        CommandLineArgumentChecker.Check();
        Assert.Equal(suffix, SaveManager.KeySuffix);
    }
}
