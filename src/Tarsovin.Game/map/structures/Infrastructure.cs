/*
 * Runs a large project as a token whose health moves between 0, ruin, and 1, completion.
 * WhenCreated links the pictures of the handle, and OnStart sets the first integrity and makes the
 * zone a target. OnSimulate then drives the rest: it first checks for an ending, then applies
 * decay and insurgent fire, while convoys add health through Heal. The complete and destroyed
 * flags end this cycle, and the subclass reacts in OnCompletedLIP or OnDestroyedLIP. Decay shares
 * its state with the rest of the simulation through global.
 */
namespace vantor.game;

/// <summary>
/// A large project. Convoys build it up, and decay and insurgents wear it down. Its health is called integrity.
/// </summary>
public abstract class Infrastructure : Token
{
    public const float attack_priority = 0.3f;
    /// <summary>
    /// StartDiscount also measures decay against this value, so changing it moves the price of
    /// construction too.
    /// </summary>
    const float StartingIntegrity = 0.21f;

    public bool complete;
    public bool destroyed;
    public Picture? iconProgressBar;
    public Picture? iconComplete;
    public Picture? iconBuilding;
    public Picture? iconBuildingFilled;
    public Picture? iconDestroyed;
    readonly Interpolator<float> colorpulse = new(0, 1, 1, EasingMode.Wave, bounce: true);

    /// <summary>The zone whose overlay shows the project on the ground.</summary>
    public ZoneController? lipZone;
    public string screen_lip_path = "";

    // The pop-up's texts are in English, and are translated when it opens.
    public string popupPreBuild = "Start construction by activating the Initiative in the Government tab.";
    public string popupPostBuild =
        "Keep Convoys safe as they transport supplies to the {lip_name} site to increase overall {lip_name} integrity.";
    public string popupImage = "dam";

    public string popupTitle { get; set; } = "{region}";

    public IFillObject fill
    {
        get => field ?? fillSprite;
        set;
    }

    /// <summary>The warning that flashes when the project is close to ruin.</summary>
    public VisualProxy overlay
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite stateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// Whether the project is under attack. This starts with the first shot, and ends when the zone is cleared or the
    /// project is finished or lost.
    /// </summary>
    public bool IsUnderFire => statusSprite?.currentState == "pulse";

    /// <summary>
    /// Counts what is already on the road, so that convoys don't overfill the project. At health
    /// 0.5 with two convoys of 0.2 the sum is 0.9 and another is wanted; at 0.7 it is 1.1 and none
    /// is.
    /// </summary>
    public bool needs_convoy =>
        health + ComputeFutureConvoyValue() <= 1 && global.lip_started && !complete && !destroyed;

    public abstract void OnCompletedLIP();

    public abstract void OnDestroyedLIP();

    public List<Convoy> GetConvoys() => world.tokens.GetTokens<Convoy>(convoy => convoy.destination == zone);

    public float ComputeFutureConvoyValue() => GetConvoys().Aggregate(0f, (sum, convoy) => sum + convoy.stockpile);

    /// <summary>
    /// The sum may pass 1 here. The next OnSimulate sees that as completion, and later ticks set
    /// health to exactly 1.
    /// </summary>
    public void Heal(float amount)
    {
        if (complete || destroyed)
            Log.Debug("Convoy arrived at dam but the dam was either complete or destroyed. Ignoring.");
        else
            health += amount;
    }

    public void UpdateVisuals()
    {
        fill.fill = health;
        if (health < 0.1f)
            colorpulse.Pulse();
        else
            colorpulse.FadeOut();
        lipZone?.overlays.ApplyLevel(AbstractOverlay.Taxonomy.LIP);
    }

    public string DebugInfo()
    {
        string incoming = "Incoming: " + string.Concat(GetConvoys().Select(convoy => $"{convoy.stockpile:F2}, "));
        return $"{incoming} sum: {ComputeFutureConvoyValue()}";
    }

    public override (string icon, string text)? GetTopBarStatus() =>
        ("dam", Locale.Text("{lip_name} integrity is at {0:P0}.", Maths.Clamp01(health)));

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        lockMovement = true;
        lipZone = world.zones.FirstOrDefault(site => site.overlays.GetLevel<DamOverlay>().Count > 0);
        // A missing zone is logged and play goes on, because UpdateVisuals skips the overlay when
        // lipZone is null.
        if (lipZone == null)
            Log.Error("Unable to find zone with DamOverlay");
        world.gameView.SetupLIP(this);
        UpdateVisuals();
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        health = StartingIntegrity;
        // FinishOrFallIfDue takes the same amount off again, so the two must stay equal.
        zone.simulation.attack_priority_starting_mod += attack_priority;
        // The rules for an embassy's zone apply here too.
        zone.simulation.has_vip = true;
        UpdateVisuals();
        discovered = true;
    }

    /// <summary>
    /// The check for an ending comes before the damage, so a project brought to zero by this tick's
    /// decay or fire falls on the next tick. Once it has ended, health is pinned to 0 or 1 and
    /// nothing wears it down.
    /// </summary>
    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        string state =
            destroyed ? "destroyed"
            : complete ? "complete"
            : "fill";
        if (destroyed || complete)
        {
            health = destroyed ? 0 : 1;
        }
        else
        {
            FinishOrFallIfDue(zone);
            WarnOfIntegrity(zone);
            MaybeStartFailing();
            Decay(zone.simulation);
            TakeInsurgentFire(zone);
        }
        if (destroyed || complete || zone.simulation.rebel_rebel < 1)
            statusSprite?.SwitchState("none");
        stateSprite.SwitchState(state, forceReload: false);
        UpdateVisuals();
    }

    public override void OnUpdate()
    {
        if (colorpulse.Interpolate(Simulator.animationTime))
            overlay.alpha = colorpulse.current;
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref complete);
        context.Serialize(ref destroyed);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Reaching zero health is handled by FinishOrFallIfDue, and the token is still needed
        // afterwards to show the destroyed picture.
        autoDestroyOnZeroHealth = false;
        if (SpawnTokenHandle<InfrastructureTokenHandle>("PC/prefabs/handles/InfrastructureTokenHandle") is { } handle)
        {
            fill = handle.fillImage;
            overlay = handle.overlay;
            stateSprite = handle.stateSprite;
        }
        // The link must be set by now, as reading stateSprite without one throws.
        stateSprite.AddState(new StateSprite.Bundle("fill", iconBuildingFilled));
        stateSprite.AddState(new StateSprite.Bundle("complete", iconComplete));
        stateSprite.AddState(new StateSprite.Bundle("destroyed", iconDestroyed));
        stateSprite.SwitchState("fill", forceReload: true);
        fill.fromSprite = iconBuilding;
    }

    /// <summary>
    /// OnSimulate calls this only while both flags are false, so the priority is taken off and the
    /// subclass hook runs once per project.
    /// </summary>
    void FinishOrFallIfDue(ZoneController zone)
    {
        complete = health >= 1;
        destroyed = health <= 0;
        if (!complete && !destroyed)
            return;
        zone.simulation.attack_priority_starting_mod -= attack_priority;
        // No more convoys are sent, so insurgents stop expecting them.
        foreach (var site in world.zones)
            site.simulation.convoy_route_expected_count = 0;
        if (complete)
            OnCompletedLIP();
        else
            OnDestroyedLIP();
    }

    void WarnOfIntegrity(ZoneController zone)
    {
        if (health <= 0.1f)
            TriggerProjectEvent("critical", zone);
        if (health >= 0.85f)
            TriggerProjectEvent("almost_complete", zone);
    }

    /// <summary>
    /// Nothing happens before turn 100; after that each tick has a one in ten chance. The counter
    /// is set to 20, above the 16 that Decay asks for, so decay can begin in the same tick.
    /// </summary>
    void MaybeStartFailing()
    {
        if (global.dam_is_breaking || global.gameturn < 100 || !Utils.Chance(0.1f))
            return;
        global.dam_is_breaking = true;
        global.lip_turns_since_last_repaired = 20;
    }

    /// <summary>
    /// An expert in the zone stops decay altogether. The complete flag is tested again because
    /// FinishOrFallIfDue may have set it earlier in this tick.
    /// </summary>
    void Decay(ZoneSimulate local)
    {
        int neglect = global.lip_turns_since_last_repaired;
        if (neglect < 16 || complete || !global.dam_is_breaking || local.has_expert)
            return;
        // The chance grows with neglect and shrinks as integrity nears 1. At neglect 16 and health
        // 0.5 it is (0.15 + 0.0004 * 64) * 0.75, about 13%; at neglect 100 it is about 41%.
        if (!Utils.Chance((0.15f + 0.0004f * MathF.Pow(neglect, 1.5f)) * (1 - health * health)))
            return;

        float damage = Rand.Float(0, 0.004f);
        health -= damage;
        global.dam_damage_decay_total += damage;
        // On Casual, decay can't ruin the project while any convoy is on the map.
        if (global.difficulty == Difficulty.Casual && health <= 0 && world.tokens.HasToken<Convoy>())
            health = 0.01f;
        // Until construction starts, the price follows integrity: the discount is 0 at 0.21, about
        // -5.6 at 0.105 and -35 at 0.
        if (!global.lip_started)
            world.techs.Find("dam_start", tech => tech.dollar_cost_discount = StartDiscount(health));
    }

    /// <summary>The discount on starting construction: negative for a decayed site, which costs more.</summary>
    public static float StartDiscount(float health) =>
        -35 * (1 - MathF.Pow(MathF.Max(0, health) / StartingIntegrity, 0.25f));

    /// <summary>
    /// The chance of a hit is one percent for each point of rebel_present_timer, so 30 gives 30%.
    /// </summary>
    void TakeInsurgentFire(ZoneController zone)
    {
        var local = zone.simulation;
        if (local.rebel_rebel < 1 || !Utils.Chance(local.rebel_present_timer * 0.01f))
            return;

        TriggerProjectEvent("under_fire", zone);
        // More than five insurgents do no more harm than five. Three give 0.0015, which the random
        // factor spreads from 0.00075 to 0.00225; a fight at progress 0.4 then leaves 60% of that.
        float damage = Math.Min(local.rebel_rebel, 5) * 0.0005f * Rand.Float(0.5f, 1.5f);
        if (local.fight_active)
            damage *= 1 - local.fight_progress;
        health -= damage;
        global.dam_damage_rebel_total += damage;
        BounceForAttention(1, 1.4f);
        PulseStatusSprite();
    }

    /// <summary>
    /// The same happening has two event names, for example "dam_critical" on the AzureDam map and
    /// "lip_critical" elsewhere.
    /// </summary>
    void TriggerProjectEvent(string what, ZoneController zone) =>
        world.gameEvents.Trigger((world.launchdata.meta == Launcher.AzureDam ? "dam_" : "lip_") + what, zone);
}
