/*
 * Fits the desktop scene to the growth of the headquarters. Improve lets the base class advance a
 * stage, then places both cameras afresh from NormalisedProgress, between a near and a far point.
 * The ground follows the meta that PassMeta stores, and the concrete fades in separately. On the
 * lowest video quality, shadows are hidden and the cameras are not orbited.
 */
namespace vantor.game;

/// <summary>The desktop's headquarters, a separate scene. Its cameras move back as it grows.</summary>
public partial class CommandWorld3d : CommandWorld
{
    public readonly MeshNode floorGrass;
    public readonly MeshNode floorSand;
    public readonly MeshNode floorStone;
    public readonly MeshNode floorConcrete;

    /// <summary>The shadows on the ground, one for each part of each stage.</summary>
    public readonly List<MeshNode> shadows = [];
    public Vector3 droneZoomIn;
    public Vector3 droneZoomOut;
    public Vector3 overviewZoomIn;
    public Vector3 overviewZoomOut;
    /// <summary>
    /// At full progress the drone has covered a tenth of its way, from (40, -70, -190) to (44, -79,
    /// -213).
    /// </summary>
    public float droneZoomModifier = 0.1f;
    public float overviewZoomModifier = 1;
    public float[] tierZoomLevels = [];
    public WorldMeta3d? worldMeta;

    public MiniCamera3d? camera3d => camera as MiniCamera3d;

    static bool IsLowestQuality => App.sharedSettings.video.qualitylevel == 0;

    /// <summary>
    /// Clamped, because floorProgress can pass 1: with a maxUpgrades of 40, each upgrade after the
    /// tenth adds 0.055, so the floor is opaque from the 29th.
    /// </summary>
    public override void FadeFloor(float percentage) =>
        floorConcrete.OwnMaterial.Set("_Color", Color.White.WithAlpha(Maths.Clamp01(percentage)));

    public override void Improve()
    {
        // The base method calls Improve again when it skips a complete element, so this override
        // can nest. UpdateCamera may then run repeatedly, with the same result for the same
        // progress.
        base.Improve();
        UpdateCamera();
    }

    public void PassMeta(WorldMeta3d meta)
    {
        worldMeta = meta;
        ReloadFloor();
    }

    public void ReloadFloor()
    {
        if (worldMeta?.floorType is not { } floor || !Enum.IsDefined(floor))
            return;
        floorGrass.Active = floor == WorldMeta.FloorType.Grass;
        floorSand.Active = floor == WorldMeta.FloorType.Sand;
        floorStone.Active = floor == WorldMeta.FloorType.Stone;
    }

    /// <summary>Moves the cameras back without changing the angles to which they have turned.</summary>
    public void UpdateCamera()
    {
        if (camera3d is not { } rig)
            return;
        Aim(
            rig.drone,
            droneZoomIn + droneZoomModifier * (droneZoomOut - droneZoomIn) * NormalisedProgress,
            rig.droneAngle
        );
        Aim(
            rig.overview,
            overviewZoomIn + overviewZoomModifier * (overviewZoomOut - overviewZoomIn) * NormalisedProgress,
            rig.overviewAngle
        );

        void Aim(Node cameraNode, Vector3 position, float angle)
        {
            // Starts from the unturned position, so that the orbit angle does not add up over
            // several calls.
            cameraNode.Position = position;
            if (!IsLowestQuality)
                cameraNode.Orbit(rig.hq.WorldPosition, rig.axisOfRotation, angle);
            cameraNode.LookAt(rig.hq.WorldPosition, rig.axisOfRotation);
        }
    }

    public void RecordDroneZoomIn() =>
        Record(ref droneZoomIn, camera3d?.drone, "Drone zoom in camera position recorded");

    public void RecordDroneZoomOut() =>
        Record(ref droneZoomOut, camera3d?.drone, "Drone zoom out camera position recorded");

    public void RecordOverviewZoomIn() =>
        Record(ref overviewZoomIn, camera3d?.overview, "Overview zoom in camera position recorded");

    public void RecordOverviewZoomOut() =>
        Record(ref overviewZoomOut, camera3d?.overview, "Overview zoom out camera position recorded");

    protected override void WhenCreated()
    {
        // The base goes first, because it may call Initialise, which sets the maxUpgrades that
        // NormalisedProgress divides by.
        base.WhenCreated();
        UpdateCamera();
    }

    protected override void WhenEnabled()
    {
        foreach (var shadow in shadows)
            shadow.Visible = !IsLowestQuality;
    }

    static void Record(ref Vector3 point, Node? cameraNode, string message)
    {
        // Without a camera, the point keeps its value.
        point = cameraNode?.Position ?? point;
        Log.Editor(message);
    }
}
