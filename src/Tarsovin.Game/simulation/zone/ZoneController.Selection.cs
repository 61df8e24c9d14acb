/*
 * Handles how the player picks this zone: by tapping it, by dragging something over it, or by
 * touching it to propose a place for the headquarters. Taps and hovers go through
 * world.SetZoneSelected, while OnSelect and OnDeselect update isSelected and the renderer.
 * Tutorial lessons can block selecting, deselecting and the headquarters proposal, so a request
 * may change nothing. Selecting also draws whichever debug view is switched on.
 */
namespace vantor.game;

public partial class ZoneController
{
    public bool isSelected;
    public bool isHovered;

    Tutorial Lessons => world.tutorial;

    public bool CanHoldHeadquarters =>
        simulation is { zone_rebel_control: false, has_vip: false }
        && !(world.launchdata.meta == Launcher.BlackGold && HasGenericBuilding(GenericBuildingToken.Type.OilDerrick));

    public virtual void OnSelect(ZoneController? previous, UIToken.FailReason failReason)
    {
        if (!IsAllowedByLesson)
            return;
        // Runs before the CanUse check, so that check sees the state after a lesson has started.
        // The lesson can start even if the selection is then refused.
        StartIntelLessonIfUnknown();
        if (!Lessons.CanUse(Tutorial.UIFeature.ZoneSelect))
            return;
        isSelected = true;
        zonerenderer.OnSelect(previous, failReason);
        DrawSelectionDebug();
        world.gameView.SetHudSelected(simulation);
    }

    bool IsTeachingIntel => Lessons.IsModule(Tutorial.Module.INTEL_AND_GOV_INITIATIVES);

    // Some lessons only allow one zone to be selected.
    bool IsAllowedByLesson =>
        (!IsTeachingIntel || ident == Tutorial.IntelZone)
        && (!Lessons.IsModule(Tutorial.Module.INTRODUCTION) || ident == Tutorial.StartZone);

    // The lesson takes place on the map, so selecting a zone in a window does not start it.
    void StartIntelLessonIfUnknown()
    {
        bool isOnMap = !world.gameView.openWindows.IsRetained;
        if (simulation.intel < 0.02f && isOnMap && Lessons.HasCompleted(Tutorial.Module.INTRODUCTION))
            Lessons.TryStart(Tutorial.Module.INTEL_AND_GOV_INITIATIVES);
    }

    public void OnDeselect(ZoneController? next)
    {
        // When a lesson forbids deselecting, the zone selects itself again and restores
        // world.selected. During the Intel lesson this holds only Tutorial.IntelZone, because
        // IsAllowedByLesson would refuse to reselect any other zone.
        bool isHeldByLesson =
            !Lessons.CanUse(Tutorial.UIFeature.ZoneDeselect) && (!IsTeachingIntel || ident == Tutorial.IntelZone);
        if (isHeldByLesson)
        {
            OnSelect(this, UIToken.FailReason.None);
            world.selected = this;
            return;
        }
        isSelected = false;
        zonerenderer.OnDeselect(next);
    }

    /// <summary>Called when a finger or the mouse drags something onto the zone.</summary>
    public void OnHoverBegin(ZoneController? previous, UIToken.FailReason failReason)
    {
        isHovered = true;
        zonerenderer.BeginHover();
        world.SetZoneSelected(this, failReason, ignoreDeselect: true);
    }

    public void OnHoverEnd(ZoneController? next)
    {
        isHovered = false;
        zonerenderer.EndHover();
        // The selection is cleared only when the drag leaves for no other zone; otherwise it stays
        // until the next zone's OnHoverBegin replaces it.
        if (next == null)
            world.SetZoneSelected(null);
    }

    /// <summary>Before the headquarters is placed, a touch suggests this zone for it.</summary>
    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (world.nexus.Exists())
            return Outcome.Observed;
        if (Lessons.IsModule(Tutorial.Module.INTRODUCTION) && ident != world.launchdata.meta.nexus)
            return Outcome.Observed;
        if (!CanHoldHeadquarters)
        {
            world.gameView.errorBox?.Enqueue(Locale.Text("invalid hq location"), 1.7f);
            return Outcome.Observed;
        }

        var point = Tutorial.IsActive ? position : touch.world;
        // A proposal that already exists is moved here, so touching several zones in turn does not
        // pile up bubbles.
        if (world.tokens.GetToken<Bubble>(bubble => bubble.type == Bubble.Type.PlaceNexus) is { } proposal)
            proposal.Respawn(this, point);
        else
            SpawnBubble(Bubble.Type.PlaceNexus, point);
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        if (touch.isTap)
            world.SetZoneSelected(this);
    }

    void DrawSelectionDebug()
    {
        switch (world.debugRenderMode)
        {
            case DebugRenderMode.Neighbours:
                RenderExtendedNeighbourDebug();
                break;
            case DebugRenderMode.Steps:
                DebugLines.Clear("debugrendermode");
                foreach (var zone in world.zones)
                    DebugLines.DrawText("debugrendermode", $"{StepsTo(zone)} steps", zone.position);
                break;
            case DebugRenderMode.RoadNeighbours:
                DrawRoadLinks("road-debug-neighbours-key");
                break;
        }
    }

    void DrawRoadLinks(string layer)
    {
        // Integer division rounds the middle index down: a road of 5 points gives index 2, one of
        // 4 points gives index 1.
        static Vector2 Middle(Road road) => road.WorldPoint((road.coordinates.Length - 1) / 2);

        DebugLines.Clear(layer);
        foreach (var road in roads)
        {
            DebugLines.DrawCircle(layer, road.WorldPoint(0), 16f, Colors.Azure, 0.5f);
            DebugLines.DrawCircle(layer, road.WorldPoint(road.coordinates.Length - 1), 16f, Colors.Azure, 0.5f);
            // If Other gives null, the line runs from the road's middle to itself, so the loop
            // needs no separate case for it.
            foreach (var link in road.connections)
                DebugLines.DrawLine(layer, Middle(road), Middle(link.Other(road) ?? road), Colors.Green, 1);
        }
    }
}
