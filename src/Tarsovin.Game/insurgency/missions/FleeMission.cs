/*
 * Decides what happens to the insurgents of a zone once they are routed. CreateLocalMissions goes
 * through the ways out in a fixed order: one may hide in the cave, pursuers may kill some, and the
 * rest scatter to the best targets, each group as its own LocalFleeMission. Without a target they
 * leave through a tunnel or die in CantFlee. ExecuteFinishLogic settles the lost fight, either at
 * once when they die or later from LocalFleeMission, so the static methods here are shared by both
 * classes.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>
/// What insurgents do when they are beaten: hide in a cave, flee to the best neighbours, use a tunnel, or die.
/// </summary>
public partial class FleeMission : Mission
{
    public FleeMission(int index, string ident)
        : base(index, ident, "flee")
    {
        max_active = 1000;
        halt_on_soldier = halt_on_security_chance = halt_on_airstrike = false;
    }

    public override bool CanBegin(WorldController world) => true;

    /// <summary>
    /// Ten times the urge of AirstrikeFleeMission, so a rout outweighs a flight from an airstrike.
    /// </summary>
    public override float UrgeToBegin(WorldController world, ZoneController zone) =>
        zone.simulation.rebel_rebel >= 1 && IsRouted(zone.simulation) ? 100000 : 0;

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    )
    {
        // The cave comes first, and the number of insurgents is read again after it and after the
        // pursuit, because both can change who is left to flee.
        TryEnterCave(world, zone);
        if (zone.simulation.rebel_rebel < 1 || !SurvivePursuit(world, zone))
            return [];

        var destinations = CreateTargetPicker(world, zone);
        if (destinations.Count == 0)
        {
            if (zone.HasTunnel)
                TunnelFleeMission(zone, world);
            else
                CantFlee(world, zone);
            return [];
        }

        var groups = Scatter(controller, zone, destinations);
        if (world.simulation.coalition_win_deployment_bonus > 0 && zone.simulation.num_int_soldiers > 0)
            CoalitionWin(zone, world);
        return groups;
    }

    /// <summary>
    /// Hides one of several insurgents in an empty cave. Except in versus, they must have been in the zone for a while.
    /// Returns how many hid.
    /// </summary>
    public static int TryEnterCave(WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        bool knowTheGround = world.simulation.IsVersus || local.rebel_present_timer > 15;
        // With at least two present and nobody hiding yet, one goes in and at least one stays
        // outside to flee.
        if (!local.has_cave || local.rebel_rebel < 2 || !knowTheGround || local.rebel_rebel_hiding > 0)
            return 0;
        HideOneInCave(world, zone);
        return 1;
    }

    /// <summary>
    /// Checks nothing itself. Callers must first make sure that there is a cave, that it is empty
    /// and that an insurgent is there to hide.
    /// </summary>
    public static void HideOneInCave(WorldController world, ZoneController zone)
    {
        world.dotsystem.Hide(zone, 1, DotSystem.rebel_pop);
        world.gameEvents.Trigger("rebels_enter_cave", zone);
    }

    /// <summary>
    /// Moves the zone's insurgents through the tunnels to a random zone that the military does not hold. If there is
    /// none, they die.
    /// </summary>
    public static void TunnelFleeMission(ZoneController zone, WorldController world)
    {
        // Ignores the odds and no_rebel_flee: any other tunnel zone will do if the military does
        // not hold it. All insurgents go to the same exit.
        RandomPicker<ZoneController> exits = new(
            world.zones.Where(other => other != zone && other.HasTunnel && !IsHeldByMilitary(other.simulation))
        );
        if (exits.Count == 0)
            CantFlee(world, zone);
        else
            world.dotsystem.MoveThroughTunnel(zone, exits.Pick(), zone.simulation.rebel_rebel, DotSystem.rebel_pop);
    }

    public static void CantFlee(WorldController world, ZoneController zone)
    {
        // Read before the removal below, since the finish logic, the log and the removal all need
        // the number from before the deaths.
        int trapped = zone.simulation.rebel_rebel;
        SoundController.Play("audio/insurgents_destroyed-v4", vol: 0.7f);
        ExecuteFinishLogic(world, zone, trapped, theyAllDied: true);
        Log.Info("Can't flee. All {0} rebel(s) will die in {1}. There's no cave, or cave is full.", trapped, zone);
        world.dotsystem.Remove(zone, trapped, DotSystem.rebel_pop);

        string headline = Locale.Text("Heavy Insurgent casualties in {0}", zone.DisplayName);
        world.gameView.AddNews(new NewsEntry(headline, NewsEntry.Priority.High));
        if (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv))
            world.simulation.peace_victory_override = true;
    }

    /// <summary>
    /// Ends a fight that the insurgents have lost, and applies its effect on the peace talks.
    /// </summary>
    public static void ExecuteFinishLogic(
        WorldController world,
        ZoneController origin,
        int original_rebels,
        bool theyAllDied
    )
    {
        // Only a warning; the effects below are applied even with 0 insurgents.
        if (original_rebels < 1 && !origin.HasTunnel)
            Log.Warning("Called ExecuteFinishLogic with {0} rebels. Expected a non-zero number.", original_rebels);
        if (theyAllDied)
            RecordWipeOut(world, origin, original_rebels);

        var local = origin.simulation;
        local.fights_won++;
        local.fight_progress = 0.5f;
        local.victory_in_progress = false;
        // IsHeldByMilitary also looks at this flag, so while it stays set the zone still counts as
        // held when insurgents look for a refuge.
        if (!world.simulation.IsScenario(OfficialScenario.FlyingFortress) && !local.scenario_strike_has_heli)
            local.airstrike_victory_in_progress = false;

        var global = world.simulation;
        // Four insurgents shift both beliefs by 0.1 + 0.2 = 0.3 and the talks by 0.4. This also
        // applies to a group that got away, because theyAllDied only controls RecordWipeOut.
        float swing = 0.1f + 0.05f * original_rebels;
        global.rebel_battle_belief_mod -= swing;
        global.gov_battle_belief_mod += swing;
        global.temp_negotiation_mod += 0.1f * original_rebels;
        // One random factor is drawn for the whole group, not one for each insurgent.
        global.taliban_casualties += original_rebels * Rand1.Int(1, 5);
    }

    /// <summary>Makes a random soldier of the zone stay in the region for longer, after a coalition victory.</summary>
    public static void CoalitionWin(ZoneController zone, WorldController world)
    {
        if (zone.tokens.GetToken<Soldier>() is not { } soldier)
            return;
        // A timer below zero counts as 0, so the soldier gets the full bonus: -3 with a bonus of 5
        // gives 5, not 2.
        soldier.withdraw_timer = Math.Max(0, soldier.withdraw_timer) + world.simulation.coalition_win_deployment_bonus;
        Log.Info(
            "Extending coalition deployment because of their victory, new deploy_timer: {0}",
            soldier.withdraw_timer
        );
        world.gameEvents.Trigger("int_win_deployment", zone);
        if (world.gameDecisions is GameDecisions decisions)
            decisions.RemoveEngagedWithdrawalDecision(soldier, "int_soldier_withdraw");
        else
            Log.Warning(
                "WorldController.gameDecisions is not a GameDecisions instance! Cannot remove engaged soldier withdrawal decision (if one exists)."
            );
    }

    public static bool IsHeldByMilitary(ZoneSimulate local) =>
        local.has_fort || local.num_soldiers > 0 || local.airstrike_victory_in_progress || local.has_militairy_hq;

    /// <summary>
    /// If the soldiers pursue fleeing insurgents, kills some of them. Returns whether any are left.
    /// </summary>
    static bool SurvivePursuit(WorldController world, ZoneController zone)
    {
        if (!world.simulation.rebel_flee_kill)
            return true;

        // Each supportee and each soldier accounts for one insurgent, so 2 and 3 ask for 5 deaths,
        // even if fewer are present. The count is therefore read again below.
        int casualties = zone.NumberSupportees() + zone.simulation.num_soldiers;
        Log.Info("Killing {0} rebels as part of rebel_flee_kill", casualties);
        if (casualties > 0)
            world.dotsystem.Remove(zone, casualties, DotSystem.rebel_pop);
        if (zone.simulation.rebel_rebel >= 1)
            return true;
        Log.Info(
            "All rebels died when initiating their flee misson (due to rebel_flee_kill). No mission needs to be started."
        );
        return false;
    }

    static void RecordWipeOut(WorldController world, ZoneController origin, int rebels)
    {
        if (origin.is_on_edge_of_map)
        {
            Log.Info("Rebels all died on edge of map in zone '{0}'", origin);
            // Rounded down, so fewer than 10 insurgents add nothing, and 25 add 2.
            world.simulation.unused_base_bonus += Maths.FloorToInt(0.1f * rebels);
        }
        // If someone is still hiding in the cave, the group was not wiped out completely and the
        // event is not triggered.
        if (origin.simulation.rebel_rebel_hiding == 0)
            world.gameEvents.Trigger("rebels_surrounded_and_killed", origin);
        // Counts groups wiped out, not insurgents.
        world.simulation.total_rebel_destroyed_count++;
    }

    List<LocalMission> Scatter(MissionController controller, ZoneController zone, SortedPicker<FleeData> destinations)
    {
        int present = zone.simulation.rebel_rebel;
        int most = zone.world.simulation.max_flee_destinations;
        // Capped by the insurgents and by the targets, so that no group is empty and each Pop
        // below finds an entry: a draw of 3 with 5 insurgents and 2 targets gives 2 groups.
        int groups = Math.Min(most < 2 ? 1 : Rand1.Int(2, most), Math.Min(present, destinations.Count));
        int[] shares = Utils.DistributeRandom(groups, present, avoidEmptyBuckets: true);
        Log.Debug("Fleeing to {0} zones", groups);
        // Each share pops the next best target and sets a group off, so the sequence must be run
        // through exactly once. The list expression does that at once.
        return [.. shares.Select(share => new LocalFleeMission(controller, this, zone, destinations.Pop(), share))];
    }
}
