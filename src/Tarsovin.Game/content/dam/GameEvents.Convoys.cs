namespace vantor.game;

// Starts the convoys. They supply a large project. With has_hinterland_convoys, they also run when no project needs
// supplies, and then cross the region from one entry to another.
public partial class GameEvents
{
    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 0, reset_event_counter: false, repeat_interval: 10)]
    bool? spawn_convoy()
    {
        if (condition_global)
            return (global.region_has_lip || global.has_hinterland_convoys)
                && global.convoy_delay_count <= 0
                && (global.lip_num_needing_convoy >= 1 || global.has_hinterland_convoys)
                && !global.convoy_force_stop
                && global.convoy_turns_since_last_deployment > 40 * (1 - 0.5f * global.stability_perc);
        if (!outcome)
            return null;

        global.convoy_turns_since_last_deployment = 0;
        FadeExpectedTraffic();
        // The first convoy avoids one entry with insurgents. The later ones avoid the entry that was used last.
        global.convoy_last_deployment_zone ??= PickEntry(entry => entry.simulation.rebel_rebel > 0);
        if (PickEntry(entry => entry != global.convoy_last_deployment_zone) is { } start)
            DispatchConvoy(start);
        return null;
    }

    /// <summary>Lowers the convoy traffic that the insurgents expect in each zone.</summary>
    void FadeExpectedTraffic()
    {
        foreach (var state in world.zones.Select(place => place.simulation))
            state.convoy_route_expected_count =
                global.lip_num_needing_convoy > 0 && state.convoy_route_expected_count > 0
                    ? MathF.Max(0.5f * state.convoy_route_expected_count, 0.1f)
                    : 0;
    }

    ZoneController? PickEntry(Func<ZoneController, bool> suits)
    {
        ZoneController? picked = null;
        int matches = 0;
        // Each entry that suits is equally likely to be picked.
        foreach (var entry in world.zones.Where(place => place.tags.Contains("hinterlands_access") && suits(place)))
        {
            if (Utils.Chance(1f / ++matches))
                picked = entry;
        }
        return picked;
    }

    void DispatchConvoy(ZoneController start)
    {
        start.simulation.convoy_route_expected_count = 0.5f;
        EffectFactory.ConvoyActivity(world.effects, start.Node, start.position.ToVector3(0));
        if (world.tokens.SpawnToken<Convoy>(start, Convoy.Template) is not { } convoy)
            return;

        var destination = convoy.ChooseDestination<Infrastructure>(global.has_hinterland_convoys);
        global.convoy_last_deployment_zone = start;
        if (global.region_has_lip)
            Trigger(IsDamMap ? "convoy_intro" : "convoy_intro_lip", start);

        if (destination == null)
            CallOff(convoy);
        else
            Headline(Locale.News("Convoy dispatched to {0}", destination.DisplayName), NewsEntry.Priority.Medium);
    }

    static void CallOff(Convoy convoy)
    {
        Log.Warning(
            "Couldn't pick destination for Convoy. Destroying it now. Convoy probably shouldn't have been started."
        );
        convoy.Destroy();
    }
}
