/*
 * Simulates a poppy field whose yield is stored in its zone and whose condition is stored in the
 * token. Each turn OnSimulate first changes the zone's opium_production, then lets a mature field
 * feed corruption and auth_loss_timer, burns or regrows health, advances the search, and finally
 * caps health at production. WhenCreated links the views, OnSpawn hides a field that is still
 * undiscovered, and OnDiscovered reveals it. Burning lowers health alone; production shrinks only
 * after peace or control is won.
 */
namespace vantor.game;

/// <summary>
/// A poppy field: it grows while unguarded, breeds corruption, and angers its farmers when soldiers burn it.
/// </summary>
public partial class OpiumField : Token
{
    public const string Template = "prefabs/tokens/OpiumField";

    const int TurnsToFundInsurgents = 140;

    protected readonly Interpolator<Color> colorpulse = new(Colors.White, Colors.Red, 1.5f, EasingMode.EaseIn3);
    /// <summary>
    /// Turns simulated so far. Saved with the token, so that loading does not start the count to
    /// TurnsToFundInsurgents again.
    /// </summary>
    public int lifetime;
    /// <summary>
    /// Counts trade events towards a loss of authority, which needs more than 24 of them. The
    /// random start from about -5 to 5 keeps fields from falling due together.
    /// </summary>
    public float auth_loss_timer;

    /// <summary>Runs while the zone has full intel. When it ends, the field is discovered.</summary>
    public readonly Timer undiscoveredTimer = new(60, TimerType.GameTurns, autostart: false);
    public FillStatusHandle? handle;
    public FlyingText? flyingText;
    public (bool shown, float before, float after) showCompensationFlyingText;
    /// <summary>
    /// True only while Serialize runs in the loading phase, so that OnDiscovered does not count a
    /// restored discovery twice.
    /// </summary>
    bool isLoading;

    public IFillObject fillObject
    {
        // Without a handle, as in the touch front end, the token's own sprite shows the fill.
        get => field ?? fillSprite;
        set;
    }

    /// <summary>The marker of unknown activity, which fades in as the field is searched for.</summary>
    public VisualProxy undiscovered
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public float DiscoveredProgression() => discovered ? 1 : undiscoveredTimer.progression;

    public override (string icon, string text)? GetTopBarStatus() =>
        discovered ? ("poppyfield", Locale.Text("Poppy Field ({0:P0})", Maths.Clamp01(health)))
        : undiscoveredTimer.progression > 0.5f ? ("rebelbase", Locale.Text("Unknown activity"))
        : null;

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // Token.WhenStarted reads both flags right after OnSpawn and then puts the badge behind
        // its siblings, so they must be set here.
        lockMovement = true;
        clickable = false;
        zone.simulation.has_opium = true;
        colorpulse.FadeOut();
        // If the field was discovered before the game was saved, loading has revealed it already.
        if (discovered)
            return;
        animator.Enabled = false;
        undiscovered.alpha = 0;
        SetAlpha(0);
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        zone.simulation.opium_production = 0;
        global.opium_num_fields++;
        world.gameEvents.Trigger("opium_rumours", null);
        auth_loss_timer = Rand1.Int(-5, 5);
        handle?.fillObject.SetActive(discovered);
    }

    public override void OnDiscovered(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnDiscovered(global, world, zone);
        if (!isLoading)
            global.opium_num_fields_discovered++;
        SoundController.Play("audio/opium_field_discovery_02_no_bird");
        undiscovered.alpha = 1;
        SetAlpha(1);
        handle?.fillObject.SetActive(true);
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        if (destroyAndDissipate)
            return;
        // The equality makes this a single chance: if the difficulty is below Brutal on turn 140,
        // the field does not add the bonus later.
        if (++lifetime == TurnsToFundInsurgents && global.difficulty >= Difficulty.Brutal)
            global.rebel_max_strength_local += 1;
        Grow(zone);
        if (health >= 1)
            SupplyOpiumTrade(zone);
        MaybeCostReputation(zone);
        BurnOrRegrow(zone.simulation);
        Search(zone);
        // Must follow Grow and BurnOrRegrow, which leave health unbounded. With production at 0.4,
        // a health of 0.45 becomes 0.4, so a field reaches full health only at full production.
        health = Maths.Clamp(health, 0, zone.simulation.opium_production);
        fillObject.fill = health;
    }

    public override void OnUpdate()
    {
        colorpulse.Interpolate(FoundationSimulator.realTime);
        // Keeps the sprite's own alpha, because the pulse would otherwise make a hidden field
        // visible.
        sprite.Color = colorpulse.current.WithAlpha(sprite.Color.A);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        isLoading = phase == Phase.Loading;
        base.Serialize(context, version, phase);
        if (version >= SerializationVersion.V26)
        {
            // The order of these calls is the save format. The flag goes through a local, and is
            // written back only when loading, while isLoading is still set.
            bool found = discovered;
            context.Serialize(ref found);
            context.Serialize(ref lifetime);
            context.Serialize(ref auth_loss_timer);
            context.Serialize(undiscoveredTimer);
            if (phase == Phase.Loading)
                discovered = found;
        }
        isLoading = false;
    }

    protected override void WhenCreated()
    {
        // Has to come first: it links the world, animator and sprite that the lines below use.
        base.WhenCreated();
        handle = SpawnTokenHandle<FillStatusHandle>("PC/prefabs/handles/OpiumFieldTokenHandle");
        if (handle != null)
        {
            fillObject = handle.fillObject;
            fillObject.SetActive(false);
            undiscovered = handle.GetInChildren<VisualProxy>() ?? undiscovered;
        }
        flyingText = GetInChildren<FlyingText>();
        animator.Enabled = false;
        SetAlpha(0);
    }

    void Grow(ZoneController zone)
    {
        var local = zone.simulation;
        float production = local.opium_production;
        if (global.peace_or_control_victory)
            local.opium_production = Maths.Clamp01(production - (0.02f + production * 0.25f));
        else if (local.num_soldiers == 0)
            local.opium_production = Maths.Clamp01(production + Growth(zone));
    }

    float Growth(ZoneController zone)
    {
        var local = zone.simulation;
        float room = 1 - local.opium_production;
        // Growth slows as the field fills. With a modifier of 1 it is 0.014 a turn at zero
        // production, 0.00875 at 0.5 and 0.007 near 1, before the factors below.
        float growth = (0.5f + 0.5f * room * room) * 0.014f * global.opium_field_growth_mod;
        if (local.has_fort)
            growth *= 0.8f;
        if (zone.is_by_river)
            growth *= 1.1f;
        if (zone.core_zone_type == CoreZoneType.Remote)
            growth *= 0.2f;
        if (local.neighbour_rebels_territory_count >= 1)
            growth *= 1.1f;
        return growth;
    }

    void SupplyOpiumTrade(ZoneController zone)
    {
        if (Utils.Chance(0.5f))
            global.corruption_max += Maths.Clamp01(1 - global.corruption_max / 0.6f) * 0.002f;
        float visibility = zone.core_zone_type == CoreZoneType.Remote ? 0.1f : 1;
        // With opium_start the chance is 0.8 a turn, otherwise 0.15 * 0.8 = 0.12. In a remote zone
        // both factors shrink, giving 0.08 and 0.0012.
        if ((global.opium_start || Utils.Chance(visibility * 0.15f)) && Utils.Chance(visibility * 0.8f))
            auth_loss_timer += 1;
    }

    void MaybeCostReputation(ZoneController zone)
    {
        if (
            global.peace_or_control_victory
            || !discovered
            || auth_loss_timer <= 24
            || !Utils.Chance(global.authority / 30f)
        )
            return;
        auth_loss_timer = 0;
        global.auth_change_opium -= 1;
        world.verticalNotifications.Add(zone, -1, VerticalNotifications.Style.Authority);
        world.gameEvents.Trigger("opium_auth_loss", zone);
    }

    void BurnOrRegrow(ZoneSimulate local)
    {
        bool isUncontested = local.total_rebels <= 0 && !local.has_rebel_base && local.rebel_rebel_hiding == 0;
        if (local.num_soldiers < 1 || !isUncontested || !global.opium_start || !discovered)
        {
            // May overshoot, as OnSimulate caps it afterwards.
            health += 0.1f;
            colorpulse.FadeOut();
            return;
        }

        colorpulse.Bounce();
        float burnt = Rand.Float(0.055f, 0.085f);
        if (global.opium_compensation)
            burnt *= 0.7f;
        else if (local.num_int_soldiers >= 1)
            burnt *= 0.75f;
        // A burn of 0.07 costs 0.175 with a tank, or 0.1225 if compensation is paid too.
        health -= local.has_tank ? burnt * 2.5f : burnt;
    }

    // Losing intel stops the search, and regaining it restarts it.
    void Search(ZoneController zone)
    {
        if (!undiscoveredTimer.running && zone.simulation.full_intel)
            undiscoveredTimer.Restart();
        else if (undiscoveredTimer.running && !zone.simulation.full_intel)
            undiscoveredTimer.Pause();

        if (undiscoveredTimer.Elapsed() || discovered)
        {
            undiscoveredTimer.ForceElapsed();
            discovered = true;
            // Triggered in every turn from now on, but only the first time counts.
            world.gameEvents.Trigger("opium_discovered", zone);
        }
        else
        {
            undiscovered.alpha = undiscoveredTimer.progression;
        }
    }
}
