/*
 * Checks picking, sprites, particles, models and sound without a window or an audio device. Tests
 * of the scene add nodes to a headless host, which advances by a sixtieth of a second per frame.
 * Those of sound pull samples from AudioOutput themselves, and its static Connected flag is
 * switched on for the mixing and off afterwards.
 */
namespace Tarsovin.Engine.Tests;

public sealed class WorldTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_ray_through_the_pixel_of_a_point_hits_this_point(bool orthographic)
    {
        var camera = Scenes.Add(new Camera { Position = new(30, -400, -500), Orthographic = orthographic });
        camera.LookAt(Vector3.Zero);
        var block = Model.Parse("box #FFFFFF 100 0 0 40 40 20").Mesh;
        // The negative scale moves the box from x = 100 to x = -100 and reverses the winding of
        // its triangles. The ray must still hit it there and not pass through to the floor.
        var mirrored = Scenes.Add(new Node("Mirrored") { Scale = new(-1, 1, 1) }.With(new MeshCollider(block)));
        Scenes.Add(new Node("Floor").With(new MeshCollider(Model.Parse("box #FFFFFF 0 0 0 900 900 1").Mesh)));
        var onTop = new Vector3(-110, 5, -20);

        // Goes from world to screen and back to a ray, so the two conversions have to be exact
        // inverses in both projections.
        Assert.True(Picking.Raycast(camera.ScreenToRay(camera.WorldToScreen(onTop).XY()), out var hit));

        Assert.Same(mirrored, hit.Node);
        Assert.InRange(Vector3.Distance(onTop, hit.Point), 0, 0.05f);
    }

    [Fact]
    public void A_sprite_that_faces_a_tilted_camera_is_upright_in_its_view_and_no_larger_than_allowed()
    {
        var camera = Scenes.Add(new Camera { Position = new(300, -400, -300) });
        camera.LookAt(Vector3.Zero);
        var sprite = Scenes.Add(
            new SpriteNode("Mark", BasicPictures.Square) { Size = new(500), MaxViewFraction = 0.1f }
        );
        sprite.FacingPivot = sprite;
        var drawn = new QuadList();

        sprite.Draw(drawn, camera);

        var quad = Assert.Single(drawn.Quads);
        var corner = camera.WorldToViewport(quad.Corner);
        var right = camera.WorldToViewport(quad.Corner + quad.Right) - corner;
        var up = camera.WorldToViewport(quad.Corner + quad.Up) - corner;
        // The lower edge is level in the view. The upward edge has no sideways part and spans 0.1
        // of the view, the allowed maximum, despite the size of 500.
        Assert.Equal(0, right.Y, 0.001f);
        Assert.Equal(new(0, 0.1f), up.XY(), (a, b) => a.IsNear(b));
    }

    [Fact]
    public void The_active_2D_colliders_that_contain_a_point_are_found_from_front_to_back()
    {
        // The polygon has a notch down to (5, 2). The point (5, 1) is below it and inside, while
        // (5, 8) is in the notch and outside, although the corners surround it.
        var bay = Scenes.Add(new PolygonCollider(new(0, 0), new(10, 0), new(10, 10), new(5, 2), new(0, 10)));
        var disc = Scenes.Add(new CircleCollider(3));
        // The smaller z puts the disc in front of the polygon, so it is found first.
        disc.Node.Position = new(5, 0, -1);
        // Both large circles contain the two points, but one is on the unpickable layer and the
        // other is inactive.
        Scenes.Add(new CircleCollider(99)).Node.Layer = Layers.Unpickable;
        Scenes.Add(new CircleCollider(99)).Node.Active = false;

        Assert.Equal([disc, bay], Picking.AllAt(new(5, 1)));
        Assert.Empty(Picking.AllAt(new(5, 8)));
    }

    [Fact]
    public void Particles_stop_while_paused_and_report_their_end_once()
    {
        var sparks = new ParticleEmitter { Burst = 5, Lifetime = 0.5f };
        var smoke = sparks.Add(new ParticleEmitter { Burst = 1, Lifetime = 1 });
        int ends = 0;
        sparks.Stopped += () => ends++;
        Scenes.Add(sparks).Play();
        host.Step(10);

        sparks.Pause();
        host.Step(120);
        // The 120 frames would outlast both lifetimes if the pause did not hold them.
        Assert.Equal((5, 1, 0), (sparks.Count, smoke.Count, ends));

        sparks.Play();
        host.Step(30);
        // After 40 unpaused frames, or 0.67 seconds, the sparks have ended but the smoke lives for
        // one second. The end is reported for the emitter itself, whereas IsAlive includes its
        // child.
        Assert.Equal((1, true), (ends, sparks.IsAlive));
        host.Step(30);
        Assert.Equal((1, false), (ends, sparks.IsAlive));
    }

    [Theory]
    [InlineData("\nbox #FFFFFF 0 0 0 1 1", "Line 2")]
    [InlineData("blob #FFFFFF 0 0 0 1 1 1", "'blob'")]
    [InlineData("box #FFFFFF 0 0 0 1 1 1 spin=3", "'spin=3'")]
    public void The_error_for_an_invalid_model_contains_its_line_or_its_unknown_word(string text, string hint) =>
        Assert.Contains(hint, Assert.Throws<FormatException>(() => Model.Parse(text)).Message);

    [Fact]
    public void Volumes_of_mixer_groups_are_multiplied_and_a_sound_ends_after_its_duration()
    {
        var mixer = new Mixer();
        var effects = mixer.AddGroup("Effects", "EffectsLevel", mixer.AddGroup("All", "AllLevel"));
        mixer.SetLevel("AllLevel", -20);
        var halfSecond = new SoundClip("Hum", 0.5f, () => [.. Enumerable.Repeat(0.8f, SoundClip.SampleRate / 2)]);
        Assert.Equal(SoundClip.SampleRate / 2, halfSecond.Samples.Length);
        var source = Scenes.Add(
            new SoundSource
            {
                Clip = halfSecond,
                Output = effects,
                Volume = 0.5f,
            }
        );
        var heard = new float[1000];
        AudioOutput.Connected = true;

        source.Play();
        AudioOutput.Mix(heard);
        // A level of -20 decibels is a factor of 0.1, so the result is 0.8 * 0.5 * 0.1 = 0.04.
        Assert.Equal(0.04f, heard[^1], 4);
        mixer.SetLevel("EffectsLevel", MixerGroup.Silence);
        AudioOutput.Mix(heard);
        AudioOutput.Connected = false;
        Assert.Equal(0, heard[^1]);

        // Playback time follows the frames even while no output is connected. Half a second is 30
        // frames, so the sound still plays after 29 and has ended after 31.
        host.Step(29);
        Assert.True(source.IsPlaying);
        host.Step(2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_loop_that_is_generated_during_playback_has_no_gap()
    {
        // Below 32767, so that every number fits into a 16-bit sample.
        const int MaxSteps = 30_000;
        SampleGenerator Count()
        {
            // Each call of Count starts a new counter, which the returned generator keeps from one
            // block to the next.
            int frame = 0;
            return samples =>
            {
                // Samples are packed into 16 bits, which drops the half. Without it, rounding errors could change them.
                foreach (ref float sample in samples)
                    sample = (1.5f + frame++ % MaxSteps) / short.MaxValue;
            };
        }
        var source = Scenes.Add(new SoundSource { Clip = new SoundClip("Counting", 1, Count), Loop = true });
        List<float> heard = [];
        var stereo = new float[1000];
        AudioOutput.Connected = true;

        source.Play();
        Assert.True(source.IsBuffering);
        while (heard.Count < 5 * SoundClip.SampleRate)
        {
            // Reads samples faster than real time, so it may have to wait until they are generated.
            AudioOutput.Mix(stereo);
            // Takes one of the two channels. The numbers start at 1, so a zero can only be silence
            // from waiting and is left out.
            heard.AddRange(stereo.Where((sample, i) => i % 2 == 0 && sample > 0));
        }
        AudioOutput.Connected = false;
        Assert.False(source.IsBuffering);
        // Five seconds are several rounds of the clip. A sample lost or repeated at a seam would
        // shift all later numbers.
        Assert.Equal(
            Enumerable.Range(0, heard.Count).Select(frame => 1 + frame % MaxSteps),
            heard.Select(sample => (int)MathF.Round(sample * short.MaxValue))
        );
    }

    /// <summary>
    /// Collects what a sprite draws, so that its corners can be checked without rendering.
    /// </summary>
    sealed class QuadList : IQuadSink
    {
        public List<Quad> Quads { get; } = [];

        public void Add(in Quad quad) => Quads.Add(quad);
    }
}
