/*
 * Writes and restores the development state with one sequence of steps for both directions:
 * actions, projects by zone, builder counts, then the concern counts from V4 on. Saving and
 * loading must handle the same fields in the same order. Loading rebuilds projects through
 * StartAction, which also moves the builder counts, so the saved counts are put back afterwards.
 * Only then can the projects of experts be told apart, by comparing the running projects with
 * those counts.
 */
namespace vantor.game;

public partial class ZoneActions
{
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("ZoneActions");
        SerializeActions(context, phase);
        foreach (var zone in world.zones)
        {
            if (phase == Phase.Saving)
                WriteProjects(context, zone);
            else
                ReadProjects(context);
        }

        foreach (var builder in Builders)
            SerializeBuilders(context, phase, (int)builder);
        if (version >= SerializationVersion.V4)
            context.Serialize(active_priorities);

        if (phase == Phase.Loading)
            RecogniseExpertProjects();
    }

    void SerializeActions(Context context, Phase phase)
    {
        int count = context.SerializeCount(actions.Count);
        // When loading, the count comes from the save and may exceed the number of actions now in
        // the list, hence the bounds check on the index.
        for (int i = 0; i < count; i++)
        {
            string ident = phase == Phase.Saving ? actions[i].ident : "";
            context.Serialize(ref ident);

            // Idents need not be unique, because a scenario may repeat one of the map's. So try the same index first.
            var action = i < actions.Count && actions[i].ident == ident ? actions[i] : FindOrNull(ident);
            if (action == null)
                Log.Warning("Can't find action '{0}' during deserialization. Creating dummy at hoc.", ident);
            // An unknown action is read into a throwaway object that never joins the list, so that
            // its fields are consumed and the next ident is read from the right position.
            context.Serialize(action ?? new ZoneAction(0));
        }
    }

    /// <summary>
    /// The project's state is not written, so each one comes back as Active until
    /// RecogniseExpertProjects has run.
    /// </summary>
    static void WriteProjects(Context context, ZoneController zone)
    {
        context.Write(zone.ident);
        context.Write(zone.actions.active.Count);
        foreach (var project in zone.actions.active)
        {
            context.Write(project.action.ident);
            context.Write((int)project.builder);
            context.Write(project.start_turn);
            context.Write(project.build_points);
        }
    }

    void ReadProjects(Context context)
    {
        string name = context.ReadString();
        var zone = world.FindZone(name);
        if (zone == null)
            Log.Warning("Could not load zone '{0}' for deserialize.", name);

        for (int left = context.SerializeCount(0); left > 0; left--)
        {
            // All four fields are read before the checks, so a project whose zone or action is
            // missing is dropped without shifting the reads that follow.
            string ident = context.ReadString();
            var builder = (Builder)context.ReadInt();
            int startTurn = context.ReadInt();
            float points = context.ReadFloat();

            if (FindOrNull(ident) is not { } action)
                Log.Warning("Can't find action '{0}' during local action deserialization.", ident);
            else if (zone != null)
                StartAction(action, zone, builder, startTurn, points);
        }
    }

    void SerializeBuilders(Context context, Phase phase, int type)
    {
        // Restarting the projects has changed these counts. Replace them with the saved ones, which are correct.
        if (phase == Phase.Loading)
        {
            active_build_families[type].Clear();
            active_action_families[type].Clear();
        }

        context.Serialize(ref global_builder_pool[type]);
        context.Serialize(ref max_builders_per_build_family[type]);
        context.Serialize(ref max_builders_per_action_family[type]);
        context.Serialize(active_build_families[type]);
        context.Serialize(active_action_families[type]);
    }

    // Saves do not mark the projects of experts. They are the generic projects in excess of the saved family counts.
    // Zones with an expert come last, so that the excess is found there.
    void RecogniseExpertProjects()
    {
        var builds = new CountSet<string>();
        var kinds = new CountSet<string>();
        var generic = world
            .zones.OrderBy(zone => zone.local.has_expert)
            .SelectMany(zone => zone.actions.active)
            .Where(project => project.builder == Builder.Generic);

        // If a family's saved count is 1 and two generic projects of it run, the first raises the
        // tally to 1 and the second finds 1 < 1 false, so it becomes ForcedActive. A normal
        // project needs room in both its build family and its action family.
        foreach (var project in generic)
        {
            var (build, kind) = (project.action.build_family, project.action.action_family);
            if (
                builds[build] < active_build_families[(int)Builder.Generic][build]
                && kinds[kind] < active_action_families[(int)Builder.Generic][kind]
            )
            {
                builds[build] += 1;
                kinds[kind] += 1;
            }
            else
            {
                project.state = LocalZoneAction.State.ForcedActive;
            }
        }
    }
}
