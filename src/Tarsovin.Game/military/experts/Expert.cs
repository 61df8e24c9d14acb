/*
 * Runs the expert's life in the world: travel, shelter, work and death. In OnSimulate an arrived
 * expert first reacts to danger, then recovers, works if the zone allows it, and drops ended
 * projects; travel advances after that. isSupporting records whether the neighbours' expert counts
 * include this expert, and ApplySupport changes flag and counts together. Support starts on
 * arrival or on leaving the fort, and ends on moving, sheltering or stopping.
 */
namespace vantor.game;

/// <summary>
/// A civilian specialist who starts and speeds up projects in quiet zones, and takes shelter from insurgents and
/// soldiers.
/// </summary>
public partial class Expert : TravelToken
{
    public const string Template = "prefabs/tokens/Expert";

    const int TurnsBeforeReplacementOffer = 50;

    /// <summary>Whether the expert has taken shelter from insurgents or soldiers in the zone.</summary>
    public bool fortMode;

    /// <summary>Whether the connected neighbours of the expert's zone count the expert as a neighbour.</summary>
    public bool isSupporting;

    public override Partisan party => Partisan.Expert;

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        discovered = true;
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStart(global, world, zone);
        SoundController.Play("audio/Supervisor_Drop_v5", vol: 0.25f);
        zone.simulation.has_expert = true;
        discovered = true;
        UpdateVisuals();
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        if (destroyAndDissipate)
            return;
        if (has_arrived)
        {
            var local = zone.simulation;
            // Danger comes first, so an expert who takes shelter in this call does not work, and
            // one who leaves shelter can work at once.
            FaceDanger(local);
            Recover(local);
            if (!fortMode && local.full_intel)
                Work(zone);
            ForgetFinishedProjects();
        }

        // Damage can take health below 0 and recovery can take it above the maximum, so both are
        // cut off here.
        health = global.invincible_fort_hq
            ? global.fort_hq_max_health
            : Maths.Clamp(health, 0, global.fort_hq_max_health);
        if (health <= 0)
            statusSprite?.SwitchState("none");
        IncrementTravelProgress();
        UpdateVisuals();
    }

    public override void ProgressFillCompleted()
    {
        base.ProgressFillCompleted();
        ApplySupport(boundZone, gainSupport: true);
    }

    public override void OnMove(WorldSimulation global, WorldController world, ZoneController? from, ZoneController? to)
    {
        HideInfoBox();
        footprints.ClearRoute();
        if (from == to || from == null || to == null)
            return;

        SoundController.Play("audio/Supervisor_Drop_v5", vol: 0.2f);
        // Lowers the counts around the old zone, where support was gained. An expert who moves on
        // before arriving has no support to lose, so nothing is subtracted twice.
        ApplySupport(from, gainSupport: false);
        from.simulation.has_expert = false;
        to.simulation.has_expert = true;
        base.OnMove(global, world, from, to);
        UpdateVisuals();
    }

    public override void OnHoverBegin()
    {
        base.OnHoverBegin();
        SoundController.Play("audio/Supervisor_Select_v3", vol: 0.3f);
        generalStatus.SwitchState("traveling");
    }

    public override void OnHoverChange(ZoneController? previous, ZoneController? next)
    {
        footprints.ClearRoute();
        base.OnHoverChange(previous, next);
    }

    public override void EvaluateZoneTravel(ZoneController target, (int turns, PathRoute<ZoneController> route) route)
    {
        var local = target.simulation;
        // The first match wins: a zone that is taken and also lacks intel reports the soldiers.
        string? refusal =
            target.IsTaken ? Locale.T("{0} - Invalid order\n(Soldiers occupying zone)")
            : !local.full_intel ? Locale.T("{0} - Invalid order\n(No Intel on zone)")
            : local.rebels_present || local.zone_rebel_control
                ? Locale.T("{0} - Invalid order\n(Insurgents detected in zone)")
            : null;
        if (refusal == null)
            base.EvaluateZoneTravel(target, route);
        else
            DisplayInfoBox("travel", Locale.Text(refusal, GetName()));
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStop(global, world, zone);
        zone.simulation.has_expert = false;
        ApplySupport(zone, gainSupport: false);
        generalStatus.SwitchState("idle");
        generalStatusFader.Destroy();
        Bombing.At(world, Node.WorldPosition);
        world.gameEvents.Trigger("expert_killed", zone);

        // A retraining time of 1 or more queues a replacement and charges for it. Below that, only
        // the flag is set.
        if (global.expert_retrain_timer < 1)
        {
            global.expert_killed = true;
        }
        else
        {
            world.deployment.SpawnTrainee(1, Partisan.Expert, global.expert_retrain_timer);
            global.dollar_currency -= global.expert_retrain_cost;
            global.ledger.Record(Locale.T("Experts"), -global.expert_retrain_cost);
        }
        // Set in both cases: a death on turn 30 gives 80.
        global.expert_killed_turn_delay = global.gameturn + TurnsBeforeReplacementOffer;
    }

    public void SetFortMode(bool on)
    {
        ApplyFortMode(on);
        // Needed although losing support also cancels projects, because ApplySupport returns early
        // when the expert is not supporting.
        if (on)
            CancelAllActions();
        ApplySupport(boundZone, gainSupport: !on);
    }

    /// <summary>
    /// Adds the expert to the counts of a zone's connected neighbours, or removes the expert from them. Removal also
    /// cancels the expert's projects.
    /// </summary>
    public void ApplySupport(ZoneController subject, bool gainSupport)
    {
        // Without this check, two gains in a row would raise a neighbour's count from 2 to 4 for
        // one expert.
        if (gainSupport == isSupporting)
        {
            Log.Info("Already at correct support support status. Gains support: {0}.", gainSupport);
            return;
        }

        isSupporting = gainSupport;
        if (!gainSupport)
            CancelAllActions();
        foreach (var neighbour in subject.neighbours.Where(link => link.IsConnected))
        {
            var local = neighbour.zone.simulation;
            local.neighbour_num_experts += gainSupport ? 1 : -1;
            Utils.EnsureIsPositive(ref local.neighbour_num_experts, "neighbour.local.neighbour_num_experts");
        }
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref fortMode);
        context.Serialize(ref num_actions_completed);
        if (phase != Phase.Loading)
            return;

        // Do not change the neighbours' expert counts here: they were loaded with the zones.
        ApplyFortMode(fortMode);
        // The flag is not saved but worked out from the conditions under which support is held.
        isSupporting = hasStarted && has_arrived && !fortMode;
        UpdateVisuals();
    }

    /// <summary>
    /// Siege damage starts only on the call after the expert takes shelter. Entering the fort is
    /// free, unless the zone lacks full intel and has no soldiers: then health falls by a fifth,
    /// for example from 1 to 0.8.
    /// </summary>
    void FaceDanger(ZoneSimulate local)
    {
        bool isThreatened = local.rebel_rebel > 0 || local.num_soldiers >= 1;
        if (isThreatened && fortMode)
        {
            TakeSiegeDamage(local);
        }
        else if (isThreatened)
        {
            SetFortMode(true);
            if (!local.full_intel && local.num_soldiers < 1)
                health *= 0.8f;
        }
        else if (fortMode)
        {
            SetFortMode(false);
        }
    }

    void TakeSiegeDamage(ZoneSimulate local)
    {
        float exposure =
            !global.expert_compounds ? 1
            : local.rebel_rebel <= 2 ? 0.19f
            : 0.7f;
        if (local.num_soldiers < 1)
        {
            // With rebel_rebel at 5 and security at 0.4, an exposure of 1 costs 0.2 + 0.042 =
            // 0.242. The floor of 0.1 keeps the second term at 0.007 or more, even at full
            // security.
            health -= exposure * (0.04f * local.rebel_rebel + 0.07f * MathF.Max(0.1f, 1 - local.security_level_perc));
            BounceForAttention(1, 1.2f);
        }
        else if (local.fight_progress < 0.2f)
        {
            // At a progress of 0.1 the loss is 0.07 * 0.81 = 0.0567 before exposure. From 0.2 on
            // there is none.
            float losing = 1 - local.fight_progress;
            health -= exposure * 0.07f * (losing * losing);
            BounceForAttention(1, 1.4f);
        }
    }

    void Recover(ZoneSimulate local)
    {
        // Insurgents stop recovery but soldiers alone do not, so siege damage and the gain of 0.02
        // can fall in the same call.
        if (local.rebel_rebel > 0)
            return;
        // Tested before the gain, or a health of 0.09 would already read 0.11.
        world.achievements.TryUnlock(health <= 0.1f, Achievement.born_lucky);
        health += 0.02f;
    }
}
