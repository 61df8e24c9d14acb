/*
 * Carries a hidden insurgent base from its creation to the rewards for its destruction.
 * WhenCreated conceals it, and OnStart marks the zone, ages the base and stocks its pot. In each
 * turn OnSimulate first raises the suspicion of an undiscovered base, then lets it train once the
 * insurgency has started, and last applies wear or healing. OnDiscovered swaps the marker for the
 * base itself. OnStop settles the global counters and may put a fort in its place.
 */
namespace vantor.game;

/// <summary>A hidden insurgent camp that trains fighters and sends them to the zones within its reach.</summary>
public partial class RebelBase : Token
{
    public const string Template = "prefabs/tokens/RebelBase";
    public const string HandleTemplate = "PC/prefabs/handles/RebelBaseTokenHandle";

    public int turns_active;
    public int level = 1;

    /// <summary>In steps between zones. The fraction is the chance of one more step.</summary>
    public float spawn_reach = 1;

    /// <summary>Whether the base has not sent any fighters yet.</summary>
    public bool never_used = true;

    /// <summary>The remaining turns in which the base does not heal after an airstrike.</summary>
    public int healing_delay;

    /// <summary>
    /// Starts when the insurgency has begun and the zone has full intel, and pauses while insurgents control the zone.
    /// It makes the signs of the base clearer, such as its marker, but does not discover it.
    /// </summary>
    public readonly Timer undiscoveredTimer = new(150, TimerType.GameTurns, autostart: false);
    /// <summary>
    /// Collapse can run in more than one turn, so this keeps the base from being counted twice. It
    /// is saved for the same reason.
    /// </summary>
    bool isCountedDestroyed;

    /// <summary>The marker of unknown activity.</summary>
    public VisualProxy undiscovered
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public IFillObject fill
    {
        get => field ?? fillSprite;
        set;
    }

    float ScaleForLevel =>
        level switch
        {
            >= 4 => 1.2f,
            3 => 1,
            _ => 0.8f,
        };

    public float DiscoveredProgression() => discovered ? 1 : undiscoveredTimer.progression;

    public void SetUndiscoveredOpacity(float alpha) => undiscovered.alpha = alpha;

    /// <summary>
    /// An undiscovered base gives no text until its timer is more than half done, which is after 75
    /// of the 150 turns.
    /// </summary>
    public override (string icon, string text)? GetTopBarStatus() =>
        discovered ? ("rebelbase", Locale.Text("Insurgent Base"))
        : undiscoveredTimer.progression > 0.5f ? ("rebelbase", Locale.Text("Unknown activity"))
        : null;

    public override MinimapToken.TokenType GetMinimapTokenType() => MinimapToken.TokenType.InsurgentCamp;

    // The handle contains the marker of unknown activity, so it stays visible at any zoom until the base is discovered.
    public override void ToggleTokenHandleVisibility(bool doShow)
    {
        if (discovered)
            base.ToggleTokenHandleVisibility(doShow);
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lockMovement = true;
        clickable = false;
        statusSprite?.SwitchState("none");
        if (!discovered)
            Conceal();
        // OnStart sets the look of a new base; one that was loaded after its start gets it here.
        if (wasLoaded && hasStarted)
            UpdateLook();
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // In this scenario the base gets no extra age and no stock, and its zone is not marked.
        if (global.IsScenario(MetaVariables.OfficialScenario.DaduduzodAzuv))
            return;
        if (world.tutorial.IsMode(Tutorial.Mode.Military) || world.tutorial.IsMode(Tutorial.Mode.Civilian))
        {
            Destroy();
            Log.Debug("Destroyed rebel base.");
            return;
        }

        if (!discovered)
            Conceal();
        zone.simulation.has_rebel_base = true;
        // Later bases start as if they were older: see Grow().
        turns_active += 3 * global.num_rebel_base_ever++;
        token_intel_mod = 0.01f;
        StockPot(zone);
        UpdateLook();
    }

    public override void OnDiscovered(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnDiscovered(global, world, zone);
        animator.Enabled = true;
        SetAlpha(1);
        SetUndiscoveredOpacity(1);
        undiscovered.Node.Active = false;
        // When a save is loaded, only the look is restored. The sound and the event would repeat
        // old news, and the reset below would wipe the neighbours' values.
        if (isReadingRecord)
            return;

        SoundController.Play("audio/Rebel_base_discovered-v6");
        BounceForAttention(3, 2);
        world.gameEvents.Trigger("training_camp_spotted", zone);
        foreach (var neighbour in zone.neighbours)
            neighbour.zone.simulation.potential_rebel_base = 0;
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        // Destroy does not end this method, so the victory is tested again before fighters are
        // sent.
        if (global.peace_or_control_victory && !destroyAndDissipate)
            Destroy();
        var local = zone.simulation;
        // Comes before RaiseSuspicion, so a base found in this way skips it. Even with the option
        // on, the zone needs full intel.
        if (global.instant_rebel_base_discovery && global.invasion_shock <= 17 && !discovered && local.full_intel)
            discovered = true;
        if (!discovered)
            RaiseSuspicion(local);
        if (global.insurgency_started)
        {
            Grow(local);
            FillPot(local);
            if (!global.peace_or_control_victory)
                MaybeSendFighters(zone);
        }
        WearAndHeal(zone);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        // Passes part of the untrained pot on to the next base through StockPot. With 10 rebels
        // needed and 6 in the pot, it is min(4, 6) + 1 = 5. This must be read before the pot is
        // emptied below.
        if (never_used)
            global.unused_base_bonus +=
                Math.Min(Maths.RoundToInt(global.rebels_needed * 0.4f), local.rebel_base_spawn_pot) + 1;
        // Outside versus, the maximum is not lowered below 1 here.
        if (global.IsVersus ? global.num_rebel_base >= 2 : global.max_num_rebel_base >= 2)
            global.max_num_rebel_base -= 1;
        PayRewards(zone);

        local.has_rebel_base = false;
        local.rebel_base_spawn_pot = 0;
        // Insurgents remain if the zone is unguarded or still has some of them: a base of level 3
        // then adds 3.
        if ((local.num_soldiers < 1 && local.num_forts < 1) || local.rebel_rebel > 0)
            local.local_autospawn += level;
        global.gov_battle_belief_mod += 0.1f;
        global.rebel_battle_belief_mod -= 0.2f;
        global.temp_negotiation_mod += 0.6f;
        global.rebel_max_strength_local -= 1;
        // After a victory or in a tutorial, the counters above still change, but there is no
        // event, sound or fort.
        if (global.peace_or_control_victory || world.tutorial.isEnabled)
            return;

        world.gameEvents.Trigger("training_camp_destroyed", zone);
        SoundController.Play("audio/lair_destroyed");
        bool hasRoomForFort =
            local is { num_forts: < 1, has_militairy_hq: false, has_vip: false, spawn_fort_here: false };
        if (global.rebel_bases_become_forts && hasRoomForFort)
            world.tokens.SpawnToken(
                zone,
                zone.positions.GetPosition(ZonePositions.Type.Fort),
                Fort.Template,
                optimalPosition: false
            );
    }

    protected override void WhenCreated()
    {
        if (SpawnTokenHandle<FillStatusHandle>(HandleTemplate) is { } handle)
        {
            fill = handle.fillObject;
            statusSprite = handle.statusSprite;
            // Reading the old value throws if none was set, so a handle without a marker fails
            // here and not later in play.
            undiscovered = handle.GetInChildren<VisualProxy>() ?? undiscovered;
        }
        base.WhenCreated();
        undiscovered.Node.Active = false;
        SetUndiscoveredOpacity(0);
        Conceal();
    }

    /// <summary>
    /// OnDiscovered reverses both steps, so anything else that is hidden here must be shown again
    /// there.
    /// </summary>
    void Conceal()
    {
        animator.Enabled = false;
        SetAlpha(0);
    }

    void UpdateLook()
    {
        SetScale(ScaleForLevel);
        undiscovered.Node.Active = !discovered;
        SetUndiscoveredOpacity(DiscoveredProgression());
    }

    void RaiseSuspicion(ZoneSimulate local)
    {
        // Insurgent control pauses the timer, and Resume keeps the turns gathered so far. Restart
        // is for a timer that is not paused, such as one that has not run yet. If neither branch
        // applies, the timer is left as it is.
        if (local.zone_rebel_control && undiscoveredTimer.running)
        {
            undiscoveredTimer.Pause();
            Log.Debug("Pause - rebel_base fading");
        }
        else if (
            !local.zone_rebel_control
            && !undiscoveredTimer.running
            && local.full_intel
            && global.insurgency_started
        )
        {
            Log.Debug(undiscoveredTimer.paused ? "Resume - rebel_base fading" : "Restart - rebel_base fading");
            if (undiscoveredTimer.paused)
                undiscoveredTimer.Resume();
            else
                undiscoveredTimer.Restart();
        }
        SetUndiscoveredOpacity(undiscoveredTimer.progression);
    }

    void WearAndHeal(ZoneController zone)
    {
        var local = zone.simulation;
        if (
            global.IsScenario(MetaVariables.OfficialScenario.FlyingFortress)
            && local.scenario_strike_has_heli
            && global.scenario_strike_buildings
        )
        {
            TakeDamage(0.3f);
            // The bombs are shown only if the base keeps more than 0.1 health after the hit.
            if (health > 0.1f)
                Bombing.In(zone);
        }

        float assault = local.num_int_soldiers > 0 ? 0.12f : 0.06f;
        // The order of the cases matters. In a fight, the damage follows the square of its
        // progress: 0.12 * 0.5 * 0.5 = 0.03 at half. Soldiers without a fight do the full amount,
        // which wears down a health of 1 in 9 turns at 0.12, or 17 at 0.06. An undiscovered base
        // skips both cases and heals.
        if (discovered && local.fight_active && local.total_rebels > 0)
        {
            TakeDamage(assault * (local.fight_progress * local.fight_progress));
            if (local.fight_progress < 0.01f && healing_delay < 1)
                health += 0.005f;
        }
        else if (discovered && local.num_soldiers >= 1)
        {
            TakeDamage(assault);
        }
        else if (healing_delay < 1)
        {
            health += 0.01f;
            statusSprite?.SwitchState("none");
        }

        // An eruption sets the health to 0 at once, whatever the wear was. Otherwise it stays
        // between 0 and 1.
        fill.fill = health = local.IsErupting ? 0 : Maths.Clamp01(health);
        // The next turn removes the base.
        if (health <= 0)
            Collapse();
        // Counts down after the healing tests, so a delay of 3 blocks healing for exactly three
        // turns.
        if (healing_delay >= 1)
            healing_delay--;
    }

    void TakeDamage(float damage)
    {
        health -= damage;
        PulseStatusSprite();
    }

    void Collapse()
    {
        if (!isCountedDestroyed)
            App.sharedSettings.cloud.insurgent_camps_destroyed++;
        isCountedDestroyed = true;
        statusSprite?.SwitchState("none");
    }

    void PayRewards(ZoneController zone)
    {
        // The full bonus is added, but the notification drops the fraction: 2.7 is shown as 2.
        if (global.camp_destruction_rep_bonus > 0)
        {
            global.auth_change_other += global.camp_destruction_rep_bonus;
            world.verticalNotifications.Add(
                zone,
                (int)global.camp_destruction_rep_bonus,
                VerticalNotifications.Style.Authority
            );
        }
        // Rolled once and kept, so that the currency and the ledger get the same amount.
        float found = global.camp_destruction_dollar_bonus + Rand1.Int(-1, 1);
        global.dollar_currency += found;
        global.ledger.Record(Locale.T("Insurgent Camp"), found);
    }
}
