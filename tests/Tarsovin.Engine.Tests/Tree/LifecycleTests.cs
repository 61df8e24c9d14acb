using System.Collections;

namespace Tarsovin.Engine.Tests;

public sealed class LifecycleTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> calls = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void Hooks_run_in_order_with_a_gap_between_creation_and_start()
    {
        var node = Scenes.Add(new Node("Probe").With(new Probe(calls)).Inactive());
        host.Step();
        Assert.Empty(calls);

        node.Active = true;
        Assert.Equal(["created", "enabled"], calls);

        host.Step();
        node.Active = false;
        host.Step();
        node.Active = true;
        host.Step();
        Assert.Equal("created enabled started frame late disabled enabled frame late", string.Join(' ', calls));
    }

    [Fact]
    public void Destruction_waits_for_the_end_of_the_frame_and_may_be_asked_twice()
    {
        var probe = new Probe(calls);
        var parent = Scenes.Add(new Node("Parent", probe));
        host.Step();
        calls.Clear();

        parent.Destroy();
        parent.Destroy();
        Assert.True(probe.Exists());
        host.Step(2);

        Assert.False(parent.Exists() || probe.Exists());
        Assert.Equal(["frame", "late", "disabled", "destroyed"], calls);
    }

    [Fact]
    public void A_routine_waits_as_it_asks_and_ends_with_its_node()
    {
        host.FrameSeconds = 0.25;
        var node = Scenes.Add(new Node("Owner"));
        node.StartRoutine(Outer());
        Assert.Equal(["begun"], calls);

        host.Step(3);
        Assert.Equal(["begun"], calls);
        host.Step(2);
        Assert.Equal(["begun", "inner", "outer"], calls);

        node.Active = false;
        node.Active = true;
        host.Step(20);
        Assert.DoesNotContain("late", calls);

        IEnumerator Outer()
        {
            calls.Add("begun");
            yield return Inner();
            calls.Add("outer");
            yield return Wait.Seconds(1);
            calls.Add("late");
        }

        IEnumerator Inner()
        {
            yield return Wait.Seconds(1);
            calls.Add("inner");
        }
    }

    [Fact]
    public void One_seed_and_the_same_input_give_the_same_run()
    {
        Assert.Equal(Play(seed: 7), Play(seed: 7));
        Assert.NotEqual(Play(seed: 7), Play(seed: 8));

        static string Play(int seed)
        {
            using var run = new HeadlessHost(seed: seed);
            var story = "";
            var button = new Button().OnClick(() => story += $"{Time.NextSeed()} {Time.FrameCount} {Time.UtcNow:O};");
            Scenes.Add(new Canvas(button));
            for (var i = 0; i < 3; i++)
                run.Click(button.ScreenRect.Center);
            return story;
        }
    }

    sealed class Probe(List<string> calls) : Component
    {
        protected internal override void WhenCreated() => calls.Add("created");

        protected internal override void WhenEnabled() => calls.Add("enabled");

        protected internal override void WhenStarted() => calls.Add("started");

        protected internal override void EachFrame() => calls.Add("frame");

        protected internal override void LateFrame() => calls.Add("late");

        protected internal override void WhenDisabled() => calls.Add("disabled");

        protected internal override void WhenDestroyed() => calls.Add("destroyed");
    }
}
