/*
 * Checks effects and decorations in a running game: bombing, smoke, animators, timelines, rain,
 * models on the ground, the capture camera and routes. The test framework creates a new instance
 * for each test, so the game in the field is fresh every time and Dispose ends it. Objects are
 * added to the scene or handed to the world's effects, and frames are then played to let them act.
 */
using vantor.playables;

namespace Tarsovin.Game.Tests;

/// <summary>Effects and small decorations of the map.</summary>
public sealed class SceneryTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);

    WorldController3d World => (WorldController3d)game.World;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_delayed_bombing_waits_and_stops_while_paused_and_removes_itself()
    {
        var bombing = new ZoneBombing3d();
        bombing.PlayWithDelay(new(30, 40), 1);
        World.effects.FireAndForget(bombing, Vector3.Zero);
        // Thirty frames are shorter than the delay, so the particle system must not have started.
        game.PlayFrames(30);
        Assert.False(bombing.system.Active);

        game.PlayUntil(() => bombing.system.Active);
        Assert.Equal(new Vector2(30, 40), bombing.system.Position.XY());
        World.simulator.Pause();
        // The frames played here are far more than the delay took. The bombing may neither end nor
        // go on while the simulator is paused.
        game.PlayFrames(600);
        Assert.True(bombing.running && bombing.system.IsPaused);

        World.simulator.SetSpeedInterval(Simulator.GameSpeed.Play);
        // The system ceases to exist once the bombing has played out, so this wait would fail if
        // the effect were left behind.
        game.PlayUntil(() => !bombing.system.Exists());
    }

    [Fact]
    public void Smoke_remains_until_it_is_stopped()
    {
        var smoke = new ZoneSmoke();
        World.effects.FireAndForget(smoke, World.zones[0].position.ToVector3());
        game.PlayTurns(8);
        Assert.True(smoke.running && smoke.smokeRenderer.Color.A > 0.9f);

        // Stopping only begins the end of the smoke. It counts as running until it has faded, and
        // then its colour must be fully transparent.
        smoke.Stop();
        game.PlayUntil(() => !smoke.running);

        Assert.Equal((false, 0f), (smoke.effect.Active, smoke.smokeRenderer.Color.A));
    }

    [Fact]
    public void A_random_animator_pauses_before_each_state()
    {
        var animator = Scenes.Add(
            new Animator { DefaultState = "rest" }
                .State("rest", 0.01f)
                .State("nod", 0.5f)
        );
        var idle = new RandomAnimator
        {
            animator = animator,
            states = ["nod"],
            min = 1,
            max = 1.01f,
        };
        animator.Node.Attach(idle);

        // Plays further frames from where the last check ended and tells whether the animator is
        // busy at that moment.
        bool NodsAfter(int frames)
        {
            game.PlayFrames(frames);
            return idle.helper.IsAnimating();
        }

        // If 60 frames make a second, the checks fall at 0.75, 1.25, 2 and 2.75 seconds. With a
        // pause of about 1 second before each nod of half a second, nods last from 1 to 1.5 and
        // from 2.5 to 3, so the second and fourth check hit one.
        Assert.Equal([false, true, false, true], new[] { 45, 30, 45, 45 }.Select(NodsAfter));
    }

    [Fact]
    public void A_timeline_raises_an_event_for_each_clip()
    {
        var timeline = Scenes.Add(new Timeline(1));
        timeline
            .Add(0, new TimelineEventPlayAsset().CreatePlayable(timeline.Node))
            .Add(1, new TimelineEventStopAsset().CreatePlayable(timeline.Node));
        List<string> heard = [];
        void OnPlay(TimelineEventPlay clip, Timeline? director) => heard.Add(director == timeline ? "play" : "stray");
        // The events are static and would outlive this test, so both handlers are removed before
        // the assertion, which may throw.
        TimelineEventPlay.action += OnPlay;
        TimelineEventStop.action = () => heard.Add("stop");

        timeline.Play();
        game.PlayFrames(30);
        // This mark shows that the stop event comes in the second half and not together with the
        // first clip.
        heard.Add("half");
        game.PlayFrames(40);
        TimelineEventPlay.action -= OnPlay;
        TimelineEventStop.action = null;

        Assert.Equal(["play", "half", "stop"], heard);
    }

    [Fact]
    public void Rain_is_started_once_and_advanced_four_times_per_frame()
    {
        var rain = new CountedRain();
        Scenes.Add(new CustomRTRainUpdate { RainCustomRT = rain });

        game.PlayFrames(3);

        // Three frames with four steps each make twelve.
        Assert.Equal((1, 12), (rain.Starts, rain.Steps));
    }

    [Fact]
    public void A_model_stands_on_the_ground_and_is_tilted_only_when_requested()
    {
        // Picks the zone centre where the ground differs most in depth over 32 units along X. On
        // flat ground a tilted model would look the same as an upright one.
        var spot = World
            .zones.Select(zone => zone.position)
            .MaxBy(at => MathF.Abs(Ground.DepthAt(at + new Vector2(16, 0)) - Ground.DepthAt(at - new Vector2(16, 0))));
        var model = Scenes.Add(new TerrainObject());
        // The Z part of the model's up direction is exactly 1 when it stands upright and becomes
        // smaller as it tilts.
        float Uprightness() => Vector3.Transform(Vector3.UnitZ, model.Node.WorldRotation).Z;

        Assert.NotNull(model.TryPlaceAt(spot.X, spot.Y));
        Assert.Equal(Ground.DepthAt(spot), model.Node.WorldPosition.Z, tolerance: 4);
        Assert.Equal(1, Uprightness());

        model.TryPlaceAt(spot.X, spot.Y, useNormals: true);
        Assert.InRange(Uprightness(), 0.7f, 0.9999f);
    }

    [Fact]
    public void An_area_contains_the_cells_around_its_centre()
    {
        var (inside, outside) = (World.lattice.GetHexIterator().First(), World.lattice.GetHexIterator().Last());
        var area = Scenes.Add(
            new vantor.engine.editor.HexArea { localOffset = inside.position.ToVector3(), radius = 10 }
        );

        Assert.Equal((true, false), (area.CheckHex(inside, 1000), area.CheckHex(outside, 1000)));
    }

    [Fact]
    public void The_capture_camera_shows_a_zone_and_is_disabled_after_each_picture()
    {
        var grab = World.screenGrabCamera;
        var zone = World.zones[4];

        grab.FocusOnZone(zone);
        // The middle of the viewport is 0.5 in both directions, so the zone's centroid must appear
        // there.
        var seen = grab.cam.WorldToViewport(zone.polygon.ComputeCentroid().ToVector3()).XY();
        Assert.InRange(Vector2.Distance(new(0.5f), seen), 0, 0.001f);

        // A PNG file has the letters PNG in its second to fourth byte.
        Assert.Equal("PNG"u8, grab.GrabWorld().AsSpan(1, 3));
        grab.FocusOnMultiplayer(new RenderTexture(8, 8));
        // The camera must be back on its own texture and not keep the one that was passed in for a
        // single picture.
        Assert.Equal((false, grab.zoneOverviewRT), (grab.cam.Active, grab.cam.Target));
    }

    [Fact]
    public void A_route_is_smoothed_from_end_to_end_and_walked_from_its_start()
    {
        var (from, to) = (World.zones[0], World.zones[0].ConnectedZones.First());
        var route = from.PathTo(to);
        // Peek and Last leave the route as it is, so the count is that of the whole route.
        var (first, last, steps) = (route.Peek()!, route.Last()!, route.Count);
        var curve = route.Smooth();

        Assert.InRange(Vector2.Distance(first.position, curve(0)), 0, 0.01f);
        Assert.InRange(Vector2.Distance(last.position, curve(1)), 0, 0.01f);
        // The tuple is evaluated from left to right, so the count is read after Pop has removed
        // the first step.
        Assert.Equal((first, steps - 1), (route.Pop(), route.Count));
    }

    sealed class CountedRain : CustomRTRainUpdate.ISimulatedTexture
    {
        public int Starts { get; private set; }
        public int Steps { get; private set; }

        public void Initialize() => Starts++;

        public void Update(int steps) => Steps += steps;
    }
}
