namespace vantor.game;

/// <summary>
/// The clouds over the map. After the first turns, the more soldiers, intel and insurgents there are, the fewer clouds.
/// </summary>
public abstract class Clouds : Component, ISimulateQ0
{
    public const int max_clouds = 25;
    public const int min_clouds = 6;
    const int FirstThinningTurn = 21;

    public abstract void SimulateQ0(WorldSimulation global, WorldController world);

    public abstract void SpawnInitialClouds();

    /// <summary>From 0 for the fewest clouds to 1 for the most.</summary>
    public static float ComputeCloudDensity(WorldSimulation global, WorldController world)
    {
        int clouds = max_clouds;
        if (Simulator.gameturn >= FirstThinningTurn)
            clouds -=
                Maths.RoundToInt(global.total_soldiers * 1.8f)
                + Maths.RoundToInt(global.intel * 9)
                + Maths.RoundToInt(global.total_rebels * 0.4f);
        return (Math.Max(clouds, min_clouds) - min_clouds) / (float)(max_clouds - min_clouds);
    }
}

/// <summary>A single layer of cloud over the desktop map. The softer it is, the less of it is visible.</summary>
public class Clouds3d : Clouds
{
    // With the fewest clouds and with the most. Few clouds are soft, so the first value is the larger one.
    public const float minCloudSoftness = 2.13f;
    public const float maxCloudSoftness = 1.63f;
    const string attributeSoftness = "_CloudSoftness";

    public GameCamera? gameCamera;
    public required MeshNode meshRenderer;
    public float density = 1;
    public float initialCloudSoftness = maxCloudSoftness;

    public void InitWithCamera(GameCamera camera)
    {
        gameCamera = camera;
        camera.AddChangeListener(_ => UpdateClouds());
        UpdateClouds();
    }

    public void UpdateClouds()
    {
        // The zoom is 0 in the closest view, where the clouds are softest.
        float closeness = Maths.Lerp(2, 0, gameCamera?.GetZoom() ?? 1);
        meshRenderer.Material?.Set(
            attributeSoftness,
            Maths.Lerp(closeness + minCloudSoftness, closeness + maxCloudSoftness, density)
        );
    }

    public override void SpawnInitialClouds() => meshRenderer.Material?.Set(attributeSoftness, maxCloudSoftness);

    public override void SimulateQ0(WorldSimulation global, WorldController world)
    {
        density = ComputeCloudDensity(global, world);
        UpdateClouds();
    }

    protected override void WhenCreated() =>
        initialCloudSoftness = meshRenderer.Material?.GetFloat(attributeSoftness) ?? initialCloudSoftness;
}
