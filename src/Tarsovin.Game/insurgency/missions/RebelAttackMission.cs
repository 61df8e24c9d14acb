/*
 * Decides when and where insurgent attacks begin; the nested local mission carries each one out.
 * Setup derives the delay between attacks, CanBegin rolls whether one may start at all, and
 * UrgeToBegin rates each zone as an origin. CreateLocalMissions then starts the attack from the
 * chosen zone.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>An attack: a group prepares in a zone that it controls, and marches to the best target.</summary>
public partial class RebelAttackMission : Mission
{
    /// <summary>
    /// Indexed by the numeric value of the launch difficulty, so the entries must keep the order of
    /// that enum.
    /// </summary>
    static readonly int[] CampaignDelayByDifficulty = [5, 5, 3, 0];

    public RebelAttackMission(int index, string ident, WorldController world)
        : base(index, ident, "attack")
    {
        max_active = 10000000;
        // Without a scenario the left side is null, which differs from the enum value, so the flag
        // is true.
        halt_on_soldier = world.launchdata.scenario?.meta.officialScenario != OfficialScenario.DaduduzodAzuv;
    }

    public override void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        base.Setup(global, world, phase);
        // A delay that came from a save is kept instead of being computed again.
        if (phase == LoadPhase.SpawningPrimary && !isDelayFromSave)
            ComputeDelay(world);
    }

    /// <summary>Call this when <c>attack_mission_cooldown</c> has changed.</summary>
    public void ComputeDelay(WorldController world)
    {
        // Starts from the cooldown each time rather than from the previous delay, so repeated
        // calls do not add up.
        var global = world.simulation;
        int delay = global.attack_mission_cooldown;
        if (world.launchdata.isCampaign)
            delay += CampaignDelayByDifficulty[(int)world.launchdata.difficulty];
        if (global.difficulty == Difficulty.MegaBrutal)
            delay -= 1;
        // The fourth power keeps the effect small until peace is near: 0.5 takes off 0, 0.9 takes
        // off 3 and 1 takes off 5.
        if (world.simulation.IsScenario(OfficialScenario.ZadurerOdorudezor))
            delay -= (int)(5 * MathF.Pow(global.negotiation_peace_perc, 4));
        delay_between_starting = Math.Max(0, delay);
    }

    public override bool CanBegin(WorldController world)
    {
        var global = world.simulation;
        float chance = global.attack_mission_chance;
        if (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv))
            chance *= global.num_zone_rebel_control;
        // With kill_player a failed roll does not stop the attack, but the raid check below still
        // can.
        if (Utils.Chance(1 - chance) && !global.kill_player)
            return false;
        // Leaves room for raids: a chance of 0.4 becomes 0.2 overall when raids are possible and
        // kill_player is off.
        bool mayRaidInstead = global.rebel_raid && global.num_zone_rebel_control >= 1;
        return !(mayRaidInstead && Utils.Chance(0.5f));
    }

    public override float UrgeToBegin(WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        // Fighting pins the insurgents above this progress. In the scenario, a fight_counter of 5
        // raises the limit from 0.1 to 0.2.
        float pinnedAbove =
            0.1f + (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv) ? 0.02f * local.fight_counter : 0);
        bool staysPut =
            local.recent_flee_count > 0
            || (local.num_soldiers > 0 && local.fight_progress > pinnedAbove)
            || local.rebel_rebel < 1
            || !local.zone_rebel_control
            || IsRouted(local)
            || AwaitsConvoy(zone)
            || IsPinnedByDrone(local);
        return staysPut ? 0 : local.rebel_present_timer * local.rebel_rebel;
    }

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    ) => [new LocalRebelAttackMission(controller, this, zone, wasForced)];
}
