/*
 * Plays one turn of the unit. OnSimulate first deals with the reminder and the arrows, then lets a
 * unit that has arrived hold its zone, moves the journey on, and finally handles caves, poppies
 * and depots before refreshing the display. The steps talk to each other through flags such as
 * isFighting, isPreventing and isCaveClearing, so their order decides whether a step sees this
 * turn's value or last turn's. The unit can be destroyed on the way, so destroyAndDissipate is
 * checked after the steps that may do it.
 */
namespace vantor.game;

public abstract partial class Soldier
{
    /// <summary>
    /// The intel that a unit adds to a zone per turn, before the factors for National Soldiers and specialists.
    /// </summary>
    public static float ComputeSoldierIntelChange(WorldController world, ZoneController zone)
    {
        var (global, local) = (world.simulation, zone.simulation);
        float goodwill = 1 - local.hostile_support_perc;
        // The ease of travel counts twice.
        float access = Utils.Average(local.internal_gov_travel, local.internal_gov_travel, goodwill * goodwill);
        // The first upgrade that applies wins. With travel 0.5 and hostile support 0.2, access is
        // (0.5 + 0.5 + 0.64) / 3, about 0.55. Given government support of 0.3, the result is about
        // 0.55 with soldier_intel_zone, 0.38 with soldier_culture_understand and 0.02 with
        // neither.
        float change =
            global.soldier_intel_zone ? local.gov_support_perc + 0.45f * access
            : global.soldier_culture_understand ? local.gov_support_perc + 0.14f * access
            : 0.04f * access;
        return local.fight_active ? change * local.fight_progress : change;
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        if (destroyAndDissipate)
            return;
        CountIdleTurn(zone);
        RefreshLines(zone);
        // Both flags are only ever raised during the turn, so they are cleared here. A unit on its
        // way therefore neither searches nor prevents.
        isSearching = isPreventing = false;
        if (has_arrived)
            HoldZone(zone);
        else
            hasTankSquashed = false;

        IncrementTravelProgress();
        // A withdrawing unit is destroyed when its journey is complete, and must not work in the
        // zone after that.
        if (destroyAndDissipate)
            return;
        // The order matters: poppies are cleared only if no cave is, and depots are collected only
        // if neither is. UpdateArrows then draws from the depot flags.
        ClearCave(zone);
        isOpiumClearing = IsClearingPoppies(zone.simulation);
        CollectDepots(zone);

        UpdateFill();
        UpdateArrows();
        UpdateBattlebar();
        ConfigureStatusImage();
        LockForTutorial(zone);
    }

    void HoldZone(ZoneController zone)
    {
        // Prevention and fighting come first, because support and building depend on the flags
        // that they set.
        PreventMission(zone);
        Fight(zone);
        // A fallen unit has already left the counts, so going on could register its support with
        // the neighbours again.
        if (destroyAndDissipate)
            return;
        if (isSupporting != ShouldSupport())
            SoldierSupportChange(zone, isSupporting ? -1 : +1);
        RunOverInsurgents(zone);
        Build(zone);
        GatherIntel(zone);
        CountDownTour(zone);
        if (IsInTheTropics)
            UpdateMalaria(zone);
    }

    // Despite its name, turnsSinceDeployed counts the idle turns that are left until the reminder. If another unit's
    // reminder has been triggered but has not fired yet, UnTrigger returns false, and the count starts again.
    void CountIdleTurn(ZoneController zone)
    {
        const string Reminder = "SoldierReminder";
        // ReminderOff is below 1, so without this exit the next test would start the count again.
        if (turnsSinceDeployed == ReminderOff)
            return;
        if (turnsSinceDeployed < 1 || HasReasonToStay(zone.simulation))
        {
            turnsSinceDeployed = IdleTurnsBeforeReminder;
        }
        else if (--turnsSinceDeployed == 0 && world.gameEvents.UnTrigger(Reminder))
        {
            turnsSinceDeployed = ReminderOff;
            world.gameEvents.Trigger(Reminder, zone);
        }
    }

    /// <summary>
    /// The unit's own flags are still those of the previous turn, because the count runs before
    /// they are updated.
    /// </summary>
    bool HasReasonToStay(ZoneSimulate local) =>
        global.total_rebels < 1
        || local.total_rebels + local.neighbours_with_rebels >= 1
        || isFighting
        || SoldierSupporting()
        || isBuilding
        || isCaveClearing
        || isOpiumClearing;

    void PreventMission(ZoneController zone)
    {
        foreach (var mission in zone.missions)
        {
            if (mission.token is not { discovered: true } plot)
                continue;
            isPreventing = true;
            ShowTurnArrow("prevent", GetSupportArrowColor(), this, plot);
            return;
        }
    }

    void Fight(ZoneController zone)
    {
        var local = zone.simulation;
        if (!local.fight_active)
        {
            // Without an active fight, the unit still counts as fighting while it has a discovered
            // rebel base or building to storm. The building also requires full intel.
            isFighting = HasStructureToStorm(zone);
            return;
        }

        // isFighting still holds last turn's value here, so the sound plays only when the unit
        // joins in.
        if (!isFighting)
            SoundController.Play(
                HasTank ? "audio/Tank_Attacking_3" : "audio/Start_of_combat-v1",
                vol: HasTank ? 0.6f : 1
            );
        if (global.rebel_lethal && local.fight_progress <= 0.01f && party == Partisan.National)
            Fall(zone);
        isFighting = true;
    }

    static bool HasStructureToStorm(ZoneController zone) =>
        (zone.simulation.has_rebel_base && zone.tokens.GetToken<RebelBase>() is { discovered: true })
        || (
            zone.HasBuildingOfFaction(GenericBuildingToken.Faction.Rebel, mustBeDiscovered: true)
            && zone.simulation.full_intel
        );

    void Fall(ZoneController zone)
    {
        OnDestroyAction = () =>
        {
            // The token is also destroyed when the player leaves the game.
            if (world.Exists())
                world.gameDecisions.ForceDecision("nat_soldier_down", zone);
        };
        // The counts are settled before the token goes. Leaving the zone count also ends the
        // unit's support.
        LeaveZoneCount();
        LeaveWorldCount();
        Destroy();
    }

    void RunOverInsurgents(ZoneController zone)
    {
        if (global.tank_arrival_casualties < 1 || !HasTank || hasTankSquashed)
            return;
        // The one chance per arrival is used up even if no insurgents are present, so those who
        // come later are not run over.
        hasTankSquashed = true;
        var local = zone.simulation;
        int casualties = Math.Min(local.rebel_rebel, global.tank_arrival_casualties);
        if (casualties < 1)
            return;
        App.sharedSettings.cloud.insurgents_run_over_by_tanks += casualties;
        local.r2rr -= casualties;
        world.gameEvents.Trigger("tank_squash", zone);
        // The loss is booked on r2rr, so the casualties are subtracted again here. With 3
        // insurgents and a limit of 5, all 3 fall and the test passes; with 5 and a limit of 3, it
        // fails.
        world.achievements.TryUnlock(local.rebel_rebel - casualties < 1, Achievement.the_subtle_approach);
    }

    void Build(ZoneController zone)
    {
        bool isFree = !isWithdrawing && !isFighting && !isPreventing && !HasTank;
        isBuilding =
            isFree
            && zone.actions.active.Count > 0
            && zone.simulation.intel >= 1
            && global.soldier_build_ability_active;
        if (!isBuilding)
            return;
        float points = global.soldier_advanced_build_active ? 0.37f : 0.07f;
        // National Soldiers build at 70%, which gives 0.259 points instead of 0.37, or 0.049
        // instead of 0.07.
        zone.simulation.build_point_temp += nat_soldier ? points * 0.7f : points;
    }

    void GatherIntel(ZoneController zone)
    {
        if (HasTank)
            return;
        Search(zone);
        if (!global.soldier_intel_on_neighbours)
            return;
        // Only connected neighbours are searched; unlike support, this has no exception for zones
        // over water.
        foreach (var neighbour in zone.neighbours)
            if (neighbour.IsConnected)
                Search(neighbour.zone);
    }

    void Search(ZoneController zone)
    {
        var local = zone.simulation;
        if (local.intel >= global.soldier_intel_max)
            return;

        float change = ComputeSoldierIntelChange(world, zone);
        // The factors multiply: a base gain of 0.1 becomes 0.2 for National Soldiers, and 0.6 if
        // their speciality also suits the zone.
        if (nat_soldier)
            change *= 2;
        if (SpecialistSuits(zone))
            change *= 3;
        isSearching = true;
        local.intel += change;
        // Temporary intel, such as a drone's, makes the search quicker.
        if (local.adjusted_intel > local.intel)
            local.intel += 0.1f;
    }

    void CountDownTour(ZoneController zone)
    {
        bool underWarlord =
            world.partner == Partner.Warlord || global.IsScenario(MetaVariables.OfficialScenario.Omnigovernor);
        if (!int_soldier && !underWarlord)
            return;

        float change = int_soldier && !isFighting && global.HasHired(Staff.Chef) ? -0.7f : -1;
        if (underWarlord)
            change -= 0.4f;
        if (isFighting)
        {
            change -= 0.5f;
            if (zone.simulation.fight_progress < 0.3f)
                change -= 1;
        }
        // The derrick scales the whole sum, so it comes last. International Soldiers in a fight at
        // progress 0.2 lose 1 + 0.5 + 1 = 2.5 turns, or 2.25 with the derrick.
        if (global.oil_coalition_extend && zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick))
            change *= 0.9f;

        bool hadTimeLeft = withdraw_timer > 0;
        withdraw_timer += change;
        // The question is asked only on the turn when the timer crosses 0. It keeps falling
        // afterwards, and would otherwise ask every turn.
        if (hadTimeLeft && withdraw_timer <= 0 && !StaysForGood)
            TriggerWithdrawDecision();
    }

    void ClearCave(ZoneController zone)
    {
        var local = zone.simulation;
        isCaveClearing = false;
        if (zone.tokens.GetToken<CaveToken>() is not { discovered: true } cave || !has_arrived || isFighting)
            return;
        // Tanks cannot clear caves, and insurgents outside the cave keep the unit from starting.
        if (local.rebel_rebel_hiding < 1 || HasTank || local.rebel_rebel > local.rebel_rebel_hiding)
            return;

        isCaveClearing = true;
        cave.ShowClearing();
        // With cave_tactics and a suitable specialist, the points run 1.8, 5.4, 12.6 over the
        // first three turns.
        cave.clearing_points += global.cave_tactics ? 0.9f : 0.3f;
        if (SpecialistSuits(zone))
            cave.clearing_points *= 2; // On purpose, this doubles the points of earlier turns again.
        // With 20 points and 6 hiding, the value is 20 * 0.001 * 5 = 0.1. With only one hiding it
        // is 0, however many points there are.
        if (Utils.Chance(cave.clearing_points * 0.001f * (local.rebel_rebel_hiding - 1)))
            world.dotsystem.KillHiddenRebels(zone, 1, DotSystem.rebel_pop);
    }

    bool IsClearingPoppies(ZoneSimulate local) =>
        local is { has_opium: true, full_intel: true, zone_rebel_control: false, has_rebel_base: false }
        && !isFighting
        && !isCaveClearing
        && global.opium_start;

    void CollectDepots(ZoneController zone)
    {
        // Clearing both flags first means that each early exit leaves the unit free of depot work.
        // Both depots can be collected in the same turn.
        isGatheringTankDepot = isGatheringSpecialistDepot = false;
        if (isFighting || isCaveClearing || !has_arrived || isWithdrawing || isOpiumClearing)
            return;
        if (zone.tokens.GetToken<TankDepot>() is { discovered: true } tanks)
        {
            tanks.points_elapsed += 1;
            isGatheringTankDepot = true;
        }
        if (zone.tokens.GetToken<SpecialistDepot>() is { discovered: true } specialists)
        {
            specialists.points_elapsed += 1;
            isGatheringSpecialistDepot = true;
        }
    }

    /// <summary>
    /// This can only add a lock, so one set elsewhere, as by Withdraw, stays in place.
    /// </summary>
    void LockForTutorial(ZoneController zone) =>
        lockMovement |= world.tutorial.IsMode(Tutorial.Mode.Military) && zone.ident == Tutorial.RebelStartZone;
}
