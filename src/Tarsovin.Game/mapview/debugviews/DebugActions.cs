/*
 * Runs the debug modes that are one-off actions. TryRun maps a mode to one of the private methods,
 * calls it and reports whether there was one, so that SetDebugRenderMode can tell an action from a
 * mode that it has to draw. The actions work on the world that is passed in, and apart from the
 * zone popup they need its selected zone.
 */
namespace vantor.game;

/// <summary>The debug render modes that only run an action once, when they are chosen.</summary>
class DebugActions(WorldController world)
{
    /// <summary>Returns false if the mode has no action.</summary>
    public bool TryRun(DebugRenderMode mode)
    {
        Action? action = mode switch
        {
            DebugRenderMode.SupportArrows => ShowSupportArrows,
            DebugRenderMode.ZonePopup => ShowZonePopup,
            DebugRenderMode.RandomPoints => DrawRandomPoints,
            DebugRenderMode.Hammers => SpawnHammers,
            _ => null,
        };
        action?.Invoke();
        return action != null;
    }

    void ShowSupportArrows()
    {
        if (world.selected is not { } zone)
        {
            Confirm.CreateInstance(world.gameView).Open("select a zone first", "kk", null);
            // SetDebugRenderMode has already stored this mode and ignores a mode that is already
            // set. Going back to Normal lets the user choose the arrows again once a zone is
            // selected.
            world.debugRenderMode = DebugRenderMode.Normal;
            return;
        }
        foreach (var link in zone.neighbours)
        {
            // A failed creation ends the whole method, as the remaining neighbours would use the
            // same template.
            if (
                Templates.Create<SupportArrow>(Utils.GetResourcePath("prefabs/SupportArrow"), world.arrows.Node)
                is not { } arrow
            )
                return;
            var color = Rand.Bool() ? CustomColors.IntSoldierSupportArrow : CustomColors.NatSoldierSupportArrow;
            arrow.Show(
                color,
                Color.White,
                zone.position.ToVector3(0),
                link.zone.position.ToVector3(0),
                Vector2.Zero,
                Vector2.Zero
            );
            arrow.UpdatePosition();
        }
    }

    void ShowZonePopup() =>
        world.gameView.eventPopup.Show("pointing at a zone", "Zone popup", "", world.zones[0], allowinteraction: true);

    void DrawRandomPoints()
    {
        if (world.selected is not { } zone)
        {
            Log.Warning("Can't draw random points, no zone is selected.");
            return;
        }
        for (int i = 0; i < 60; i++)
            DebugLines.DrawSquare("randompoints", zone.RandomPosition(topClearance: 8), Colors.Cornflowerblue, 6);
    }

    void SpawnHammers()
    {
        // Without a selected zone, the loop runs without effect.
        for (int i = 0; i < 5; i++)
            world.selected?.SpawnRandomHammer();
    }
}
