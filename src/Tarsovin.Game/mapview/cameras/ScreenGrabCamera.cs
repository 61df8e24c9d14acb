namespace vantor.engine;

/// <summary>A second camera over the desktop map, enabled only while it takes a picture for the interface.</summary>
public class ScreenGrabCamera : Component
{
    /// <summary>The layers that are visible in a picture.</summary>
    public class CullingMask(params string[] layerNames)
    {
        public readonly int[] mask = Array.ConvertAll(layerNames, Layers.Named);

        public void Apply(Camera camera) =>
            camera.LayerMask = mask.Aggregate(0, (bits, layer) => bits | 1 << (layer & 31));
    }

    /// <summary>
    /// Half the height of the area in the region map's picture, in desktop units (<see cref="MapScale"/>).
    /// </summary>
    public const float MiniMapSize = 9;

    /// <summary>Half the height of the area that <see cref="FocusOnMultiplayer"/> shows, in desktop units.</summary>
    public const float MultiplayerSize = 6;

    static readonly LerpCamera3d.Preset wholeWorld = new(new Vector3(-0.22f, 0, -10), Vector3.Zero, 60);
    static readonly string[] groundLayers =
    [
        "Default",
        "TransparentFX",
        "Ignore Raycast",
        "UI",
        "NonInteractive",
        "PostProcessing",
        "OverviewHQ",
        "Shadow",
    ];

    public readonly CullingMask def = new([.. groundLayers, "Sky"]);
    public readonly CullingMask minimap = new(groundLayers);
    public LerpCamera3d.Preset zoneOverview = new(new Vector3(0, -20.8f, -18.5f), new Vector3(0, -1.3f, 0), 10);
    public required Camera cam;
    public RenderTexture? zoneOverviewRT;
    public required RenderTexture saveGameRT;

    public Vector2 zoneOverviewSize => zoneOverviewRT?.Size ?? Vector2.Zero;

    public void Activate() => cam.Active = true;

    public void Deactivate() => cam.Active = false;

    public void FocusOnWorld()
    {
        def.Apply(cam);
        wholeWorld.Apply(cam);
    }

    /// <summary>
    /// Points the camera at a zone. If its previous view extended well beyond the terrain on one side, it now points
    /// that much further to the other side.
    /// </summary>
    public void FocusOnZone(ZoneController zone)
    {
        def.Apply(cam);
        var terrain = ((WorldMeta3d)zone.world.meta).terrainMesh?.Mesh?.Bounds ?? default;
        var limit = 0.75f * terrain.Size.XY();
        float depth = MathF.Abs(cam.WorldPosition.Z);
        var topRight = cam.ViewportToWorld(new(1, 1, depth)).XY();
        var bottomLeft = cam.ViewportToWorld(new(0, 0, depth)).XY();
        var pan =
            zone.polygon.ComputeCentroid()
            - Vector2.Max(topRight - limit, Vector2.Zero)
            + Vector2.Max(-limit - bottomLeft, Vector2.Zero);

        cam.Orthographic = false;
        zoneOverview.Apply(cam, pan.ToVector3() / MapScale.Desktop);
        cam.LookAt(pan.ToVector3());
    }

    public void FocusOnMiniMap(RenderTexture texture) => RenderFromAbove(texture, MiniMapSize);

    public void FocusOnMultiplayer(RenderTexture texture) => RenderFromAbove(texture, MultiplayerSize);

    /// <summary>Returns a PNG picture of the whole world.</summary>
    public byte[] GrabWorld()
    {
        cam.Orthographic = false;
        cam.Target = saveGameRT;
        Activate();
        FocusOnWorld();
        cam.Render();
        Deactivate();
        cam.Target = zoneOverviewRT;
        return saveGameRT.EncodePng();
    }

    /// <summary>For developers: saves the loaded map's grey picture in the assets.</summary>
    public void SaveMultiplayerMinimapScreenshot()
    {
        if (Scenes.Find<WorldController3d>() is not { } world)
            return;
        var texture = new RenderTexture(1920, 1080);
        foreach (var zone in world.zones)
            zone.zonerenderer.ForceGrayscale(true);
        foreach (var water in world.zones.SelectMany(zone => zone.water))
            water.waterrenderer.ForceGrayscale(true);
        FocusOnMiniMap(texture);
        world.DeSaturatedWorld(true);

        string folder = Directory.CreateDirectory(Path.Combine(Resources.Folder, "PC", "minimap_backgrounds")).FullName;
        string name = world.launchdata.meta.region_name.ToLowerInvariant().Replace(' ', '_');
        File.WriteAllBytes(Path.Combine(folder, $"{name}.png"), texture.EncodePng());
        Log.Info("Screenshot saved to {0}", folder);
        texture.Release();
    }

    public void Logging(string message, params object[] arguments) { }

    protected override void WhenCreated()
    {
        LerpCamera3d.defaultOverview.Apply(cam);
        cam.Target = zoneOverviewRT;
        Deactivate();
    }

    void RenderFromAbove(RenderTexture texture, float size)
    {
        var usualTarget = cam.Target;
        cam.Target = texture;
        Activate();
        FocusOnWorld();
        minimap.Apply(cam);
        cam.Orthographic = true;
        cam.OrthographicSize = size * MapScale.Desktop;
        cam.Render();
        Deactivate();
        cam.Target = usualTarget;
    }
}
