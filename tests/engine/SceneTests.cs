namespace Ostrevalde.Engine.Tests;

public class SceneTests
{
    readonly World world = new();
    readonly List<string> said = [];

    sealed class Witness(List<string> said) : Component, IStepped, ILateStepped
    {
        protected override void OnCreated() => said.Add("created");
        protected override void OnEnabled() => said.Add("enabled");
        protected override void OnFirstEnabled() => said.Add("first");
        protected override void OnDisabled() => said.Add("disabled");
        protected override void OnDestroyed() => said.Add("destroyed");
        public void Step() => said.Add("step");
        public void LateStep() => said.Add("late");
        public void Say() => said.Add("call");

        public IEnumerator<Wait> Count()
        {
            said.Add("a");
            yield return Wait.Frame;
            said.Add("b");
            yield return Wait.For(Inner());
            said.Add("d");
            yield return Wait.Seconds(2);
            said.Add("e");
        }

        IEnumerator<Wait> Inner()
        {
            yield return Wait.Frame;
            said.Add("c");
        }
    }

    string Said()
    {
        var all = string.Join(' ', said);
        said.Clear();
        return all;
    }

    Witness Place()
    {
        var witness = world.Root.Place("thing").Add(new Witness(said));
        world.Step(0);
        said.Clear();
        return witness;
    }

    [Fact]
    public void A_component_lives_from_created_to_destroyed()
    {
        var thing = new SceneObject("thing") { IsActive = false };
        thing.Add(new Witness(said));
        Assert.Equal("", Said());
        world.Root.Place(thing);
        Assert.Equal("created", Said());
        thing.IsActive = true;
        world.Step(0.1);
        Assert.Equal("enabled first step late", Said());
        thing.IsActive = false;
        world.Step(0.1);
        thing.IsActive = true;
        world.Step(0.1);
        Assert.Equal("disabled enabled step late", Said());
        thing.Destroy();
        Assert.False(thing.IsAlive());
        Assert.Equal("", Said());
        world.Step(0.1);
        Assert.Equal("step late disabled destroyed", Said());
        Assert.Null(world.Root.Find("thing"));
    }

    [Fact]
    public void A_task_runs_at_once_and_then_once_per_frame()
    {
        var witness = Place();
        var task = witness.Run(witness.Count());
        Assert.Equal("a", Said());
        world.Step(0.1);
        Assert.Equal("step b late", Said());
        world.Step(0.1);
        Assert.Equal("step c d late", Said());
        world.Step(1.9);
        Assert.True(task.IsRunning);
        world.Step(0.2);
        Assert.Equal("step late step e late", Said());
        Assert.False(task.IsRunning);
    }

    [Fact]
    public void A_task_ends_with_its_object_and_a_delayed_call_does_not()
    {
        var witness = Place();
        witness.Run(witness.Count());
        witness.Invoke(witness.Say, 0.1f);
        witness.IsActive = false;
        said.Clear();
        world.Step(1);
        Assert.Equal("call", Said());
    }

    [Fact]
    public void Steps_may_stop_their_own_task()
    {
        var witness = Place();
        StepTask? task = null;
        IEnumerator<Wait> Steps()
        {
            var word = "last";
            yield return Wait.Frame;
            task!.Stop();
            said.Add(word);
            yield return Wait.Frame;
            said.Add("never");
        }
        task = witness.Run(Steps());
        for (var frame = 0; frame < 3; frame++) world.Step(0.1);
        Assert.Contains("last", said);
        Assert.DoesNotContain("never", said);
    }

    [Theory]
    [InlineData(0.5, 4)]
    [InlineData(0.1, 20)]
    [InlineData(2, 1)]
    public void Repeating_calls_keep_their_beat_whatever_the_frame(double seconds, int frames)
    {
        var witness = Place();
        witness.InvokeRepeating(witness.Say, 0.25f, 0.5f);
        for (var frame = 0; frame < frames; frame++) world.Step(seconds);
        Assert.Equal(4, said.Count(word => word == "call"));
        witness.CancelInvoke(witness.Say);
        Said();
        world.Step(5);
        Assert.DoesNotContain("call", Said());
    }

    [Fact]
    public void Another_scene_keeps_only_what_survives()
    {
        world.Root.Place("gone");
        world.Root.Place("kept").SurvivesScenes = true;
        world.Scenes["Menu"] = here => here.Root.Place("new");
        world.LoadScene("Menu");
        world.Step(0);
        Assert.Equal(["Stage", "kept", "new"],
            world.Root.Children.ToArray().Select(thing => thing.Name).Order(StringComparer.Ordinal));
    }

    [Fact]
    public async Task Other_threads_may_not_touch_the_scene() =>
        await Assert.ThrowsAsync<InvalidOperationException>(() =>
            Task.Factory.StartNew(() => world.Root.Place("thing"), TaskCreationOptions.LongRunning));
}
