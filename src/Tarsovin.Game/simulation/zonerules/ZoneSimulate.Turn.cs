/*
 * Runs the turn of one zone as a fixed chain of steps. The steps mostly pass results through
 * fields of the zone, so their order is part of the logic: people are counted before stability is
 * judged, and combat comes before people move. Only a few values are handed on directly, such as
 * the neighbour scan, the steps to headquarters and the kills. CloseTurn then advances the
 * counters and redraws overlays whose inputs changed.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    /// <summary>The zone's turn. Neighbours with a lower index have already had theirs; the others have not.</summary>
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // Saved first, because UpdateStability overwrites the support percentage further down.
        last_percentage = population_support_percentage;
        last_security_level = security_level;

        PenaliseCityHeldByInsurgents();
        UpdateMilitaryPresence();
        CountPeople();
        TickNoGoTimer();
        UpdateGovernmentTravel();
        HastenInsurgency();
        ApplyBuildings();
        UpdateControl();
        rebels_present = InsurgentsPresent;
        UpdateStability();

        var around = ScanNeighbours();
        UpdateReach(around);
        int stepsToHeadquarters = world.StepsToHeadquarters(zone);
        UpdateSecurity();
        UpdateBuildPoints();
        UpdateIntel();

        UpdateGovernmentPerception(around.Goodwill);
        UpdatePriorityPenalty();
        ModifyGovernmentPerception(stepsToHeadquarters);
        UpdateInsurgentServices();
        SearchForBaseCamp();
        UpdateHostilePerception(stepsToHeadquarters);
        UpdateSoldiersInfluence();

        ApplyInsurgentPressure();
        // The kills wait until MovePeople, where ApplyKills books them as a negative flow of
        // fighters together with the turn's recruits.
        int kills = ResolveCombat();
        RecruitOrDisbandInsurgents();
        ClearDestroyedMissions();
        ApplyInsurgentActivity();
        TrySabotage();
        // Taken after the steps above have finished with rebel_reach, so the copy holds their
        // combined result.
        readonly_rebel_reach = rebel_reach;
        SettleSecurity();
        MovePeople(kills);
        CloseTurn();

        // These extras run after CloseTurn, so its comparison of old and new overlay values has
        // already been made.
        if (global.IsScenario(OfficialScenario.CovertOps))
            RunSentry();
        if (global.eruption_enabled)
            RunEruption();
        // TryStart comes last in the condition, so it is not attempted before the zone is under
        // control.
        if (world.tutorial.isEnabled && zone_gov_control && world.tutorial.TryStart(Tutorial.Module.FIRST_GREEN_ZONE))
            TutorialFirstGreenZone();
    }

    /// <summary>Rounds away from zero with the chance of the fraction, so 2.3 becomes 3 three times in ten.</summary>
    public float chanceofincreasingbasedonfraction(float x)
    {
        // Works on the size and puts the sign back at the end, so -2.3 becomes -3 or -2. A whole
        // number has a fraction of 0 and stays unchanged.
        float size = MathF.Abs(x);
        float rounded = Utils.Chance(size - MathF.Floor(size)) ? MathF.Ceiling(size) : MathF.Floor(size);
        return x < 0f ? -rounded : rounded;
    }

    void CloseTurn()
    {
        // On purpose, UpdateShadingGroups counts the turn again once the insurgency has started.
        if (zone_rebel_control)
            time_zone_rebel_control += 1f;
        UpdateShadingGroups();
        RedrawChangedOverlays();
        if (!zone_gov_control)
            turns_since_gov_control += 1;
    }

    void RedrawChangedOverlays()
    {
        // Each call also stores this turn's value, so none may be skipped.
        bool redrawRoads = road_assessment_changed.Changed(road_assessment);
        // The |= operator calls Changed even if a redraw is already due. With || the later values
        // would go stale and could cause a needless redraw next turn.
        redrawRoads |= zone_rebel_control_changed.Changed(zone_rebel_control);
        redrawRoads |= rebel_rebel_changed.Changed(rebel_rebel);
        redrawRoads |= neighbours_with_rebels_changed.Changed(neighbours_with_rebels);
        bool redrawSettlements = population_support_percentage_changed.Changed(population_support_percentage);
        redrawSettlements |= security_level_perc_changed.Changed(security_level_perc);

        if (redrawRoads)
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Roads);
        if (redrawSettlements)
        {
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Widgets);
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Urban);
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Fields);
            zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Bridges);
        }
    }

    void ShowReputationChange(float change) =>
        world.verticalNotifications.Add(zone, change, VerticalNotifications.Style.Authority);

    void Trigger(string eventName) => world.gameEvents.Trigger(eventName, zone, null);

    static float Square(float value) => value * value;
}
