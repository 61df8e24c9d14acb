/*
 * Keeps a set of cloud sprites drifting over the flat map. SpawnInitialClouds measures the area
 * and scatters the first clouds, SimulateQ0 turns the state of the war into a target count, and
 * EachFrame moves the clouds, destroys those that have left and adds new ones upwind up to the
 * target. Spawning and the edge check share the measured area, which is zero until
 * SpawnInitialClouds has run.
 */
namespace vantor.game;

/// <summary>
/// Cloud sprites that move across the flat map and fade when the camera zooms in. When one leaves the map, another one
/// comes from the other side, unless there are enough.
/// </summary>
public class Clouds2d : Clouds
{
    const int InitialClouds = 15;

    public class Cloud
    {
        public readonly SpriteNode sprite;
        public readonly float speed = Rand.Float(7, 18);
        /// <summary>
        /// Random end sizes and a random start keep the clouds from stretching in step.
        /// </summary>
        public readonly Interpolator<Vector2> stretch = new(
            Rand.Vector(0.8f, 1.2f),
            Rand.Vector(0.8f, 1.2f),
            0.05f,
            EasingMode.EaseIn2,
            bounce: true,
            Rand.Float(0.1f, 0.9f)
        );
        public readonly Interpolator<float> alpha = new(
            0.9f,
            1,
            0.2f,
            EasingMode.EaseIn3,
            bounce: true,
            Rand.Float(0.1f, 0.9f)
        );

        public Cloud(SpriteNode sprite)
        {
            this.sprite = sprite;
            Update(0, Vector2.Zero, 1, 1, 1);
        }

        public void Update(float dt, Vector2 wind, float alphaFactor, float speedFactor, float scaleFactor)
        {
            if (stretch.Interpolate(dt))
                sprite.Scale = new(stretch.current * scaleFactor, 1);
            alpha.Interpolate(dt);
            sprite.Color = sprite.Color.WithAlpha(alpha.current * alphaFactor);
            // The wind's length counts too: (-1, 1) is about 1.41 long, so a speed of 10 moves the
            // cloud about 14 units per second.
            sprite.Position += (speed * speedFactor * dt * wind).ToVector3();
        }

        /// <summary>Only checks the edges that the wind blows towards.</summary>
        public bool IsOffScreen(Vector2 area, Vector2 direction)
        {
            // Half the area plus half the drawn sprite, so a cloud counts as gone only when all of
            // it is outside. With an area 2000 wide and a cloud 400 wide, the limit is 1200.
            var limit = (area + sprite.Scale.XY() * sprite.DrawnSize) * 0.5f;
            var at = sprite.Position;
            return (direction.Y > 0 ? at.Y > limit.Y : at.Y < -limit.Y)
                || (direction.X < 0 ? at.X < -limit.X : at.X > limit.X);
        }
    }

    public required GameCamera2d gameCamera2d;
    public WorldController? world;
    public float baseAlpha = 1;
    public float baseScale = 5;
    public float baseSpeed = 1;
    public int numClouds = max_clouds;
    public Vector2 windDirection = new(-1, 1);
    public readonly List<Cloud> clouds = [];
    public string[] images = [.. Enumerable.Range(1, 7).Select(number => $"clouds/cloud_quart_0{number}")];

    /// <summary>The area in which there are clouds, and half its size.</summary>
    public Vector2 worldsize;
    public Vector2 hws;

    static bool AreSwitchedOff => App.sharedSettings.potato || !App.sharedSettings.video.cloudsEnabled;

    /// <summary>
    /// Reverses the scaling of the density: 20 clouds give 14/19, which becomes 6 + 14 = 20 again.
    /// </summary>
    public override void SimulateQ0(WorldSimulation global, WorldController world) =>
        numClouds = Maths.RoundToInt(min_clouds + ComputeCloudDensity(global, world) * (max_clouds - min_clouds));

    public override void SpawnInitialClouds()
    {
        // Measured even when clouds are switched off, because EachFrame needs the area if they are
        // switched on later.
        worldsize = gameCamera2d.effectiveWorldsize;
        hws = worldsize / 2;
        if (AreSwitchedOff)
            return;
        for (int i = 0; i < InitialClouds; i++)
            SpawnCloud(Rand.Vector(-hws, hws), GetCloudSprite());
    }

    /// <summary>Creates a cloud upwind of a random point of the area. A few start inside the area.</summary>
    public void SpawnCloud() =>
        SpawnCloud(Rand.Vector(-hws, hws) - windDirection.Normalized() * worldsize, GetCloudSprite());

    public void SpawnCloud(Vector2 position, Picture? sprite) =>
        clouds.Add(
            new Cloud(
                Node.Add(
                    new SpriteNode("cloud", sprite)
                    {
                        Position = position.ToVector3(),
                        Order = FlatMap.DrawOrder.Clouds,
                    }
                )
            )
        );

    public Picture? GetCloudSprite() => Resources.Load<Picture>(images.Random());

    /// <summary>For debugging: draws the wind's direction, truncated to a multiple of 90 degrees.</summary>
    public void SetupSpawnPos()
    {
        const string Key = "asdasdd";
        DebugLines.Clear(Key);
        // The cast drops the fraction towards zero: 135 degrees becomes 90, and -135 becomes -90.
        float quarter = (int)(windDirection.AngleDegrees() / 90) * 90;
        DebugLines.DrawArrow(Key, Vector2.Zero, new Vector2(300, 0).Rotated(quarter), Color.Blue, 4);
    }

    protected override void EachFrame()
    {
        // Clouds that already exist are not removed here. They drift on until they leave the map,
        // and the target stays 0 until the next SimulateQ0.
        if (AreSwitchedOff)
            numClouds = 0;
        float fade = Maths.Lerp(0.2f, 1, gameCamera2d.GetZoom());
        // Runs backwards because RemoveAtSwap fills the gap with the last cloud, which has been
        // updated already. Going forwards would skip that cloud for a frame.
        for (int i = clouds.Count - 1; i >= 0; i--)
        {
            var cloud = clouds[i];
            cloud.Update(Simulator.animationTime, windDirection, fade * baseAlpha, baseSpeed, baseScale);
            if (!cloud.IsOffScreen(worldsize, windDirection))
                continue;
            clouds.RemoveAtSwap(i);
            cloud.sprite.Destroy();
        }
        while (clouds.Count < numClouds)
            SpawnCloud();
    }
}
