/*
 * Runs the player's headquarters from its placement to its loss. OnSpawn registers the token as
 * world.nexus, and OnStart then secures the zone, reveals the starting intel and tells the
 * simulator that the nexus is placed. From then on OnSimulate reads the state of the zone, wears
 * down or heals the health, and updates the fill, the sprites and the attack notice. OnStop clears
 * the registration and shows the game over popup. The damage and the limits of the health come
 * from Post.
 */
namespace vantor.game;

/// <summary>
/// The operation's headquarters. The clock starts when it is placed, and the game is lost when it falls.
/// </summary>
public class Headquarter : Post
{
    public const string Template = "prefabs/tokens/Headquarter";
    public const string HandleTemplate = "PC/prefabs/handles/HeadquarterTokenHandle";

    public StateSprite? healthStatus;

    /// <summary>The different looks, of which one is visible at a time.</summary>
    public Node[] stages = [];
    public int currentStage;
    public int previousStage;

    // The number of the info box's line about an attack, or 0 if there is none.
    int attackNotice;

    /// <summary>
    /// The first matching case wins, so a fight hides the support text: with fight_active true and
    /// num_support 2, the bar reads "Under attack".
    /// </summary>
    public override (string icon, string text)? GetTopBarStatus() =>
        (
            "headquarters",
            boundZone.simulation switch
            {
                { fight_active: true } => Locale.Text("{operation} Headquarters - Under attack"),
                { num_support: < 1 } => Locale.Text("{operation} Headquarters"),
                _ => Locale.Text("{operation} Headquarters - Supporting neighbouring Soldiers"),
            }
        );

    public string GetStatus() => Locale.Text("Liaison with coalition forces");

    public override MinimapToken.TokenType GetMinimapTokenType() => MinimapToken.TokenType.HQ;

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        Log.Info("Spawned a Headquarters in {0}", zone);
        autoDestroyOnZeroHealth = false;
        base.OnSpawn(global, world, zone);
        // Starts invisible; the spawn animation fades it in.
        sprite.Color = sprite.Color.WithAlpha(0);

        if (world.nexus.Exists() && world.nexus != this)
            Log.Warning(
                "There are two nexus in the game, previous one is in '{0}'. Overriding the previous one with new one in '{1}'",
                world.nexus.zone,
                zone
            );
        world.nexus = this;
        if (!world.tutorial.isEnabled)
            world.gameCamera.LockZoom(false);
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        SetFill(1);
        string headline = Locale.Text(
            "Operation {0} counter-insurgency HQ established in {1}",
            global.opname,
            boundZone.DisplayName
        );
        world.gameView.AddNews(new NewsEntry(headline, NewsEntry.Priority.Medium));
        // Must come before the surveys, because it gives this zone full intel and SurveyNextZone
        // starts from zones that have it.
        Secure(zone);
        if (global.start_with_full_intel)
            Array.ForEach(world.zones, Survey);
        else
            for (int i = 0; i < global.starting_intel_zones; i++)
                SurveyNextZone();
        world.simulator.NexusIsPlaced();
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        SetFill(health);
        var local = zone.simulation;
        // Soldiers do not fight after the war, so the insurgents who have not left yet must do no damage.
        bool isAtWar = !global.peace_or_control_victory;
        UpdateAttackNotice(isAtWar && local.rebels_present && health > 0);
        // Damage needs insurgent control and a fight that is absent or badly lost. At
        // fight_progress 0.1 the loss is 0.05 * 0.9 * 0.9 = 0.0405. Without a fight, insurgents
        // who are present cost 0.1. With control but neither of these, only the sprite pulses.
        if (isAtWar && local.zone_rebel_control && (!local.fight_active || local.fight_progress < 0.3f))
        {
            if (local.fight_active)
                TakeFightDamage(0.05f, local);
            else if (local.rebels_present)
                TakeDamage(0.1f);
            PulseStatusSprite();
        }
        else if (health > 0)
        {
            // Healing needs health above 0, so a destroyed headquarters does not recover here.
            // LimitHealth cuts off any excess.
            health += 0.01f;
            ShowCalm();
        }

        // Must run before the test below, since it raises a negative health to 0, or sets the
        // maximum if the headquarters is invincible.
        LimitHealth(global.invincible_fort_hq);
        if (health > 0)
        {
            SwitchToFine();
            return;
        }
        SwitchToDestroyed();
        // Fills only the display for the destroyed look; the health itself stays 0.
        SetFill(1);
        ShowCalm();
    }

    public override void OnMove(WorldSimulation global, WorldController world, ZoneController? from, ZoneController? to)
    {
        Log.Info("Moving Headquarters from {0} to {1}.", from, to);
        from?.simulation.has_militairy_hq = false;
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        zone.simulation.has_militairy_hq = false;
        world.nexus = null;
        world.gameView.eventPopup.Show(
            Locale.Text("Headquarters Destroyed"),
            Locale.Text("{operation} headquarters in {0} were destroyed on {date}. Game over.", boundZone.DisplayName),
            "hq"
        );
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        if (phase != Phase.Loading)
            return;
        Log.Info("Explicitly restored nexus in WorldController");
        world.nexus = this;
    }

    /// <summary>Posts the message about an attack again, if there is one, after the language has changed.</summary>
    internal void RepeatNotice()
    {
        if (attackNotice != 0)
            PostNotice();
    }

    public void SetFill(float fill) => fillObject.fill = fill;

    public void SwitchToFine() => healthStatus?.SwitchState("fine");

    public void SwitchToDestroyed() => healthStatus?.SwitchState("destroyed");

    /// <summary>
    /// Does nothing visible if the stage is out of range or already active, though previousStage is
    /// still overwritten. Going from stage 0 to 2 hides 0, shows 2 and leaves previousStage at 0.
    /// </summary>
    public void SetStage(int stage)
    {
        previousStage = currentStage;
        if (stages.ElementAtOrDefault(stage) is not { Active: false } next)
            return;
        stages.ElementAtOrDefault(previousStage)?.Active = false;
        next.Active = true;
        currentStage = stage;
    }

    protected override void WhenCreated()
    {
        // Without a handle, healthStatus stays null and the two switch methods have no effect,
        // while fillObject falls back to fillSprite.
        if (SpawnTokenHandle<HeadquarterTokenHandle>(HandleTemplate) is { } handle)
        {
            fillObject = handle.fillObject;
            healthStatus = handle.healthStatus;
            statusSprite = handle.statusSprite;
        }
        base.WhenCreated();
    }

    // Uses the info box, because a news card can wait behind others, and in a match the clock does not wait for it.
    void UpdateAttackNotice(bool isAttacked)
    {
        // Acts only when the state changes: a new attack posts one line, further turns of it leave
        // the line alone, and the end of the attack hides it.
        if (isAttacked && attackNotice == 0)
            PostNotice();
        if (isAttacked || attackNotice == 0)
            return;
        world.gameView.infoBox.Hide(ref attackNotice);
        attackNotice = 0;
    }

    void PostNotice() =>
        world.gameView.infoBox.Show(
            ref attackNotice,
            "headquarters",
            Locale.Text("{operation} Headquarters - Under attack")
        );

    void Secure(ZoneController zone)
    {
        var local = zone.simulation;
        local.has_militairy_hq = true;
        // The sixth power makes the effect strong only where zone_pop_perc is low. With 100
        // hostile supporters and a roll of 0.2, a share of 0.1 takes off about 10.6, but a share
        // of 0.5 only about 0.3.
        local.n2r -= local.hostile_supporter * Rand.Float(0.15f, 0.25f) * MathF.Pow(1 - local.zone_pop_perc, 6);
        local.security_level_max += 0.1f;
        local.security_level_perc = 1;
        local.intel = 1.1f;
        local.full_intel = true;
        local.new_intel_rating += 0.2f;
        local.hostile_perception_local_gov_mod -= 2;
        EffectFactory.Intel(world.effects, zone);
    }

    // A zone is added once for each known neighbour, so it is more likely to be picked if it has several.
    void SurveyNextZone()
    {
        // The frontier is built anew on each call, so a zone surveyed by the previous call can
        // lead to its own neighbours. If no connected zone without full intel is left, nothing
        // happens.
        var frontier = new RandomPicker<ZoneController>(global.rand);
        foreach (var known in world.zones.Where(candidate => candidate.simulation.full_intel))
        foreach (var link in known.neighbours.Where(link => link.IsConnected && !link.zone.simulation.full_intel))
            frontier.Add(link.zone, 2 * link.zone.simulation.internal_gov_travel * link.weight);
        if (frontier.Count > 0)
            Survey(frontier.Pick());
    }

    void Survey(ZoneController zone)
    {
        zone.simulation.intel += 1.3f;
        zone.simulation.full_intel = true;
        EffectFactory.Intel(world.effects, zone);
    }
}
