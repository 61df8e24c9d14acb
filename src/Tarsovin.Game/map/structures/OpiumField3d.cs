/*
 * Shows the field as a 3D model that fades in during the search and changes shape as production
 * rises. WhenCreated starts it at stage 1 and fully transparent, and OnSpawn turns on the marker
 * if the field is undiscovered. After the base class has simulated a turn, OnSimulate picks the
 * stage and sets the opacity from the search progress. ToggleTokenHandleVisibility adds the cases
 * that the base leaves out for undiscovered fields.
 */
namespace vantor.game;

/// <summary>The desktop's poppy field, whose model grows through three stages.</summary>
public class OpiumField3d : OpiumField
{
    const string OpacityProperty = "_Opacity";

    /// <summary>The production at which each stage begins.</summary>
    static readonly float[] fieldThresholds = [0, 0.65f, 0.85f];

    public List<Node> fieldStages = [];
    public int currStage = 1;
    /// <summary>
    /// Production at the last stage check, not in the last turn. It does not drop when production
    /// falls.
    /// </summary>
    float prevOpiumProduction;

    /// <param name="stage">Counted from 1.</param>
    public void SetOpiumFieldStage(int stage)
    {
        if (stage > fieldStages.Count)
        {
            Log.Error("Unsupported Opium field stage: {0}", stage);
            return;
        }
        currStage = stage;
        // Stage 2 activates the node at index 1 and turns off the others, so the list must be in
        // order of growth.
        for (int i = 0; i < fieldStages.Count; i++)
            fieldStages[i].Active = i == stage - 1;
    }

    public void SetUndiscoveredOpacity(float alpha)
    {
        // Inactive stages are included, so that one which is activated later already has the right
        // opacity.
        foreach (var mesh in meshToken3d?.GetAllInChildren<MeshNode>(includeInactive: true) ?? [])
            mesh.Overrides.Set(OpacityProperty, alpha);
        undiscovered.alpha = alpha;
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        undiscovered.Node.Active = !discovered;
    }

    public override void OnDiscovered(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnDiscovered(global, world, zone);
        animator.Enabled = true;
        SetUndiscoveredOpacity(1);
        undiscovered.Node.Active = false;
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        float production = zone.simulation.opium_production;
        // Only when production has grown, so the field never returns to an earlier stage.
        if (prevOpiumProduction + 0.1f <= production)
        {
            // Counts the thresholds reached: 0.64 gives stage 1, 0.7 gives 2 and 0.9 gives 3. As
            // checks are at least 0.1 apart, a field last checked at 0.6 changes at 0.7, not at
            // 0.65.
            SetOpiumFieldStage(fieldThresholds.Count(threshold => production >= threshold));
            prevOpiumProduction = production;
        }
        // Runs after the base call, so a field found in this turn becomes opaque at once.
        SetUndiscoveredOpacity(DiscoveredProgression());
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        handle?.fillObject.Color = colorpulse.current;
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStop(global, world, zone);
        ShowCompensation();
    }

    public override void ToggleTokenHandleVisibility(bool doShow)
    {
        base.ToggleTokenHandleVisibility(doShow);
        if (!handle.Exists())
            return;

        bool showsMarker = undiscovered.Node.Active;
        if (doShow)
        {
            // The base returns early for an undiscovered field seen from afar, so the handle that
            // carries its marker is activated here.
            if (showsMarker)
            {
                handle.ZoomActivate(true);
                handle.fadeAlphaIn();
            }
            meshToken3d?.HideMeshes();
            // Leaves a running animation, such as the spawn or the end animation, to finish.
            if (discovered && !destroyAndDissipate && !helper.IsAnimating())
                animator.Play("idle");
        }
        else if (!discovered)
        {
            meshToken3d?.ShowMeshes();
            if (showsMarker && !isPointerOver)
                handle.fadeAlphaOut();
        }
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        flyingText = handle?.GetInChildren<FlyingText>() ?? flyingText;
        SetOpiumFieldStage(1);
        // Puts the first stage check at a production of 0.2.
        prevOpiumProduction = 0.1f;
        // The base has just hidden the meshes. They are shown again here, because from now on
        // their opacity hides them.
        meshToken3d?.ShowMeshes();
        undiscovered.Node.Active = false;
        SetUndiscoveredOpacity(0);
    }
}
