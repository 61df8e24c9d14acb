/*
 * Checks the order in which the engine calls component hooks, runs routines, destroys objects and
 * shuts down. The tests add nodes to the scene, advance a headless host frame by frame and compare
 * the words collected in one list, which Probe fills from its hooks. Listener records log lines
 * for tests that expect an error. The host is disposed after each test, and once within a test
 * that checks closing.
 */
using System.Collections;
using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Engine.Tests;

public sealed class LifecycleTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> calls = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void Component_hooks_are_called_in_order_with_a_pause_between_creation_and_start()
    {
        var node = Scenes.Add(new Node("Probe").With(new Probe(calls)).Inactive());
        host.Step();
        Assert.Empty(calls);

        // Activation calls both hooks at once, within the setter, but the start waits for the next
        // frame.
        node.Active = true;
        Assert.Equal(["created", "enabled"], calls);

        host.Step();
        node.Active = false;
        host.Step();
        node.Active = true;
        host.Step();
        // The frame spent inactive adds nothing, and the second activation repeats neither
        // creation nor start.
        Assert.Equal("created enabled started frame late disabled enabled frame late", string.Join(' ', calls));
    }

    [Fact]
    public void Objects_are_destroyed_at_the_end_of_the_frame_and_can_be_destroyed_twice()
    {
        var probe = new Probe(calls);
        var parent = Scenes.Add(new Node("Parent", probe));
        host.Step();
        calls.Clear();

        parent.Destroy();
        parent.Destroy();
        // Destruction is deferred, so the object still takes part in the current frame. Two frames
        // are then run to show that the hooks are not called in a second one.
        Assert.True(probe.Exists());
        host.Step(2);

        Assert.False(parent.Exists() || probe.Exists());
        Assert.Equal(["frame", "late", "disabled", "destroyed"], calls);
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("started")]
    [InlineData("frame")]
    [InlineData("late")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void An_exception_in_a_hook_is_logged_with_the_path_of_its_node_and_the_frame_continues(string hook)
    {
        using var log = new Listener();
        var faulty = new Node("Faulty").With(new Probe([], throwsIn: hook));
        var parent = Scenes.Add(new Node("Parent", faulty, new Probe(calls)));

        // Destroying the parent before its first frame lets a single step go through all remaining
        // hooks, up to the last.
        parent.Destroy();
        host.Step();

        // Exactly one line may be logged, and the healthy sibling must still get all its hooks.
        Assert.Contains("/Parent/Faulty'", Assert.Single(log.Lines));
        Assert.Equal("created enabled started frame late disabled destroyed", string.Join(' ', calls));
        Assert.False(faulty.Exists());
    }

    [Fact]
    public void A_missing_resource_is_null_and_logged_once()
    {
        using var log = new Listener();

        Assert.Null(Resources.Load<Picture>("no/such/picture"));
        // The name differs just in case and counts as the same resource, so it adds no second
        // line.
        Assert.Null(Resources.Load<Picture>("No/Such/Picture"));

        Assert.Contains("no/such/picture", Assert.Single(log.Lines));
    }

    [Fact]
    public void Closing_waits_for_a_pending_write_and_for_a_write_that_it_requests()
    {
        // The second write is tracked when the main thread runs the posted action. Disposal
        // therefore has to go on running posted actions and waiting until neither is left.
        WriteSlowly("first", then: () => WriteSlowly("second", then: () => { }));

        host.Dispose();

        Assert.Equal(["first", "second"], calls);

        void WriteSlowly(string what, Action then) =>
            PendingWork.Track(
                Task.Run(() =>
                {
                    Thread.Sleep(50);
                    calls.Add(what);
                    // Posted before the task ends, so the follow-up is already queued when the
                    // task counts as finished.
                    MainThread.Post(then);
                })
            );
    }

    [Fact]
    public void A_routine_waits_as_requested_and_ends_when_its_node_is_deactivated()
    {
        host.FrameSeconds = 0.25;
        var node = Scenes.Add(new Node("Owner"));
        node.StartRoutine(Outer());
        // The routine runs up to its first wait within the call that starts it.
        Assert.Equal(["begun"], calls);

        // Three frames are 0.75 seconds, less than the wait of one second. Two more make 1.25,
        // enough for the inner routine to end and the outer one to continue.
        host.Step(3);
        Assert.Equal(["begun"], calls);
        host.Step(2);
        Assert.Equal(["begun", "inner", "outer"], calls);

        // Reactivation does not resume the routine, even though 20 frames are five seconds and its
        // wait was one.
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
    public void The_same_seed_and_input_give_the_same_game()
    {
        Assert.Equal(Play(seed: 7), Play(seed: 7));
        Assert.NotEqual(Play(seed: 7), Play(seed: 8));

        static string Play(int seed)
        {
            using var run = new HeadlessHost(seed: seed);
            string story = "";
            // Records random seed, frame number and clock at each click, so the two runs are equal
            // only if the host controls all three.
            var button = new Button().OnClick(() => story += $"{Time.NextSeed()} {Time.FrameCount} {Time.UtcNow:O};");
            Scenes.Add(new Canvas(button));
            for (int i = 0; i < 3; i++)
                run.Click(button.ScreenRect.Center);
            return story;
        }
    }

    sealed class Probe(List<string> calls, string? throwsIn = null) : Component
    {
        protected internal override void WhenCreated() => Note("created");

        protected internal override void WhenEnabled() => Note("enabled");

        protected internal override void WhenStarted() => Note("started");

        protected internal override void EachFrame() => Note("frame");

        protected internal override void LateFrame() => Note("late");

        protected internal override void WhenDisabled() => Note("disabled");

        protected internal override void WhenDestroyed() => Note("destroyed");

        /// <summary>
        /// The hook that is to fail throws instead of being noted, so its name is missing from the
        /// list.
        /// </summary>
        void Note(string hook) => calls.Add(hook != throwsIn ? hook : throw new InvalidOperationException(hook));
    }

    sealed class Listener : IDisposable
    {
        public Listener() => EngineLog.Written += Note;

        public List<string> Lines { get; } = [];

        /// <summary>
        /// The event is static and would otherwise keep this listener and go on calling it.
        /// </summary>
        public void Dispose() => EngineLog.Written -= Note;

        void Note(Severity severity, string line) => Lines.Add(line);
    }
}
