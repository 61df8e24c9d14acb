/*
 * Holds the map's debug mode and the world's side of the debug tools. SetDebugRenderMode removes
 * what the previous mode left, tries the new mode as a one-off action, and otherwise lets
 * DebugViews draw it. The remaining methods pass sliders, logging and screen grab mode on to the
 * zones and systems, and for sliders and logging the current selection decides who is asked.
 */
namespace vantor.game;

public partial class WorldController
{
    public DebugRenderMode debugRenderMode { get; set; }

    /// <summary>Switches to a mode and draws it. Returns Normal for a mode that only runs an action.</summary>
    public DebugRenderMode SetDebugRenderMode(DebugRenderMode rendermode)
    {
        if (rendermode == debugRenderMode)
            return rendermode;
        Log.Info("Debug rendermode changed to '{0}'", rendermode);
        // These are the modes that colour hexes. The check concerns the mode that is being left,
        // so it must come before the new one is stored.
        if (debugRenderMode is DebugRenderMode.Terrain or DebugRenderMode.ZoneHexes or DebugRenderMode.BorderHexes)
        {
            foreach (var hex in lattice.GetHexIterator())
                hex.SetColor(Color.Clear);
        }

        // Stored before the action runs, because ShowSupportArrows may set the mode back to Normal
        // and a later assignment would undo that.
        debugRenderMode = rendermode;
        DebugLines.Clear(DebugViews.General);
        DebugLines.Clear(DebugViews.Idents);
        DebugLines.Clear(DebugViews.Tags);
        if (new DebugActions(this).TryRun(rendermode))
            return DebugRenderMode.Normal;

        new DebugViews(this).Draw(rendermode);
        if (rendermode != DebugRenderMode.Neighbours)
            DebugLines.Clear(DebugViews.Neighbours);
        if (rendermode != DebugRenderMode.RoadNeighbours)
            DebugLines.Clear(DebugViews.RoadNeighbours);
        // Comes last, after both the clearing loop and Draw have set their hex colours.
        lattice.UpdateColors();
        return rendermode;
    }

    public void DebugRenderZoneActionPriorities()
    {
        // Clearing first means that a repeated call replaces the texts instead of piling them up.
        DebugLines.Clear(DebugViews.General);
        foreach (var zone in zones)
        {
            var priority = zone.actions.active_priority;
            if (priority == zone.actions.priority_none)
                continue;
            DebugLines.DrawText(DebugViews.General, priority.name, zone.position, Colors.Cyan, 1.5f);
            // F0 rounds to whole numbers, so 3.6 of 10 is shown as 4/10.
            string progress = $"{priority.actual:F0}/{priority.target:F0}";
            DebugLines.DrawText(DebugViews.General, progress, zone.position - new Vector2(0, 30), Colors.Cyan, 1.5f);
        }
    }

    public void EngageScreenGrabMode(bool engaged)
    {
        foreach (var zone in zones)
            zone.zonerenderer.EngageScreenGrabMode(engaged);
    }

    public void OnSliders(DebugSliders sliders)
    {
        dotsystem.OnSliders(sliders);
        if (selected != null)
            selected.OnSliders(sliders);
        else
            simulation.OnSliders(sliders);
    }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more)
    {
        input.LogToLogger(more);
        dotsystem.OnLogger(logger, more);
        zoneactions.OnLogger(logger, more);
        abilities.OnLogger(logger, more);
        gameEvents.OnLogger(logger, more);
        perks.OnLogger(logger, more);
        techs.OnLogger(logger, more);

        // The bottom bar's item goes first, then the selected zone, then the simulation. The world
        // itself is excluded, since its OnLogger is this method and would call itself without end.
        var subject =
            gameView.bottomBar.hudSelectable is ILogger item && item != this ? item : (ILogger?)selected ?? simulation;
        subject.OnLogger(logger, more);
        logger.Log("Tokens", $"{tokens.Count} registered");
        missions.OnLogger(logger, more);
        GlobalState.LogToLogger(more);
    }
}
