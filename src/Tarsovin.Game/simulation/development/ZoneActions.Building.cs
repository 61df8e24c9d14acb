/*
 * Moves running projects forward and ends them. GiveBuildPoints goes through the zones and either
 * lets Build add points or, under rebel control, has AbandonProjects cancel the work. A project
 * ends through Complete, which applies the action and records it, or through CancelAction, which
 * applies nothing. Both give the builder back through ReleaseBuilder, which looks at the project's
 * state, so the state may only change after that call.
 */
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

public partial class ZoneActions
{
    // Actions that were destroyed before are rebuilt at this fraction of the normal speed.
    const float RebuildingPace = 0.4f;

    public void GiveBuildPoints(WorldSimulation global, WorldController world)
    {
        foreach (var zone in world.zones)
        {
            if (zone.local.zone_rebel_control && zone.actions.active.Count > 0)
                AbandonProjects(zone);
            else
                Build(zone);
        }
    }

    void Build(ZoneController zone)
    {
        var running = zone.actions.active;
        // Complete removes the project from this list, so the loop runs backwards. If entry 1 of 0
        // to 2 is completed, entry 2 moves to its place but has already had its turn; a forward
        // loop would skip it.
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var project = running[i];
            float pace = zone.actions.destroyed_previously.Get(project.action.index) ? RebuildingPace : 1f;
            // Each project gets the zone's full points, not a share of them. With 10 points and a
            // cost of 20, a new project has its work done after 2 calls, and one destroyed before
            // gains 4 a call and needs 5.
            project.build_points += pace * zone.local.build_point_actual;
            // The minimum time must have passed as well, so points can go on rising beyond the
            // cost.
            if (project.IsBuilt)
                Complete(project, zone);
        }
    }

    void AbandonProjects(ZoneController zone)
    {
        var running = zone.actions.active;
        Log.Info(
            "Zone '{0}' fell under rebel control or became a no-go zone. All {1} active actions are dropped.",
            zone.ident,
            running.Count
        );
        // CancelAction removes entries as it goes, hence the backward loop.
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var project = running[i];
            if (!CancelAction(project, zone, displayNotification: true))
                Log.Warning(
                    "Action '{0}' in zone '{1}' did not actually stop. Maybe it wasn't started to begin with?",
                    project.action.ident,
                    zone
                );
        }
        // A project that was already marked as canceled is refused by CancelAction and stays in
        // the list, so it is dropped here.
        running.Clear();
    }

    void Complete(LocalZoneAction project, ZoneController zone)
    {
        var action = project.action;
        action.Apply(world, zone, +1);
        // Whether an expert built it is read from the state, which is overwritten with Completed
        // further down.
        zone.actions.history.Add(
            (Simulator.gameturn, action, true, project.state == LocalZoneAction.State.ForcedActive)
        );
        ReleaseBuilder(project, "active_build_families", "active_action_families");
        zone.actions.active.Remove(project);
        DestroyHammer(project, zone, $"+{Locale.Text(action.short_name)}", Notifications.GreenPastel);
        CountInStatistics(action.priority_type);
        project.state = LocalZoneAction.State.Completed;
        action.Announce(world, zone, action.news_title_success, NewsEntry.Priority.Low);
    }

    /// <summary>Stops a project and releases its builder. Returns whether the zone was running it.</summary>
    public bool CancelAction(LocalZoneAction project, ZoneController zone, bool displayNotification)
    {
        if (project.state == LocalZoneAction.State.Canceled)
        {
            Log.Warning("Canceling already canceled action '{0}'", project.action.ident);
            return false;
        }

        if (displayNotification)
            DestroyHammer(project, zone, $"-{Locale.Text(project.action.short_name)}", Notifications.Gray);
        else
            RemoveHammer(project);

        ReleaseBuilder(project, "active_builders", "active_builders");
        // Setting this before ReleaseBuilder would make that method return early, and the builder
        // would be missing from the pool.
        project.state = LocalZoneAction.State.Canceled;
        return zone.actions.active.Remove(project);
    }

    /// <summary>Replaces the project's hammer by a notification.</summary>
    public void DestroyHammer(LocalZoneAction project, ZoneController zone, string message, Color notificationColor)
    {
        // A project without a hammer shows its message at the zone's position. The position is
        // read first because RemoveHammer clears it.
        var position = project.hammer?.position ?? zone.position;
        world.notifications.Add(
            zone,
            position,
            message,
            project.action.tech_icon,
            notificationColor,
            Notifications.GrayText,
            2f
        );
        RemoveHammer(project);
    }

    static void RemoveHammer(LocalZoneAction project)
    {
        project.hammer?.animator.Destroy();
        // Clearing the field makes a second call do nothing, so the animator is not destroyed
        // twice.
        project.hammer = null;
    }

    void ReleaseBuilder(LocalZoneAction project, string buildCountName, string actionCountName)
    {
        // Only an active project holds a builder: an expert's project never has one, and a finished one has released
        // it.
        if (project.state != LocalZoneAction.State.Active)
            return;

        // The builder's number selects its entry in both family counts and in the pool, so these
        // must be indexed alike.
        int type = (int)project.builder;
        Decrement(active_build_families[type], project.action.build_family, buildCountName);
        Decrement(active_action_families[type], project.action.action_family, actionCountName);
        global_builder_pool[type] += 1;

        void Decrement(CountSet<string> counts, string family, string name)
        {
            // A count that was already 0 drops to -1, is reported with that value and goes back to
            // 0, so the error does not carry over to later projects.
            counts[family] -= 1;
            if (counts[family] >= 0)
                return;
            Log.Warning("{0}[{1}] dropped to {2}. Reset it to zero.", name, project.builder, counts[family]);
            counts[family] = 0;
        }
    }

    static void CountInStatistics(Sector sector)
    {
        var statistics = App.sharedSettings.cloud;
        // Sectors without a case, such as Telecom and Security, are not counted.
        switch (sector)
        {
            case Sector.Jobs:
                statistics.job_initiatives_rolled_out += 1;
                break;
            case Sector.Water or Sector.Education or Sector.Health:
                statistics.service_initiatives_rolled_out += 1;
                break;
            case Sector.Minor_roads or Sector.Main_roads or Sector.Highway:
                statistics.roads_built += 1;
                break;
        }
    }
}
