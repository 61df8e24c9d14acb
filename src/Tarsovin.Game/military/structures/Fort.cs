/*
 * Keeps a garrison's health in step with the state of its zone. OnStart adds the garrison to the
 * zone and global counts and raises the zone's intel rating, and OnStop takes the same amounts
 * away again. In between, OnSimulate lowers health while insurgents control the zone and restores
 * it otherwise, then hands over to the limit and last stand steps.
 */
namespace vantor.game;

/// <summary>A garrison: a fixed structure that polices its zone and supports the soldiers around it.</summary>
public class Fort : Post
{
    public const string Template = "prefabs/tokens/Fort";
    public const string HandleTemplate = "PC/prefabs/handles/FortTokenHandle";

    /// <summary>
    /// The first matching case wins, so an attack hides the fact that the garrison also supports
    /// soldiers.
    /// </summary>
    public override (string icon, string text)? GetTopBarStatus() =>
        (
            "garrison",
            boundZone.simulation switch
            {
                { fight_active: true } => Locale.Text("Garrison - Under attack"),
                { num_support: < 1 } => Locale.Text("Garrison"),
                _ => Locale.Text("Garrison - Supporting neighbouring Soldiers"),
            }
        );

    public string GetStatus() =>
        boundZone.simulation.fight_active
            ? Locale.Text("Garrison under siege")
            : Locale.Text("Located in {0}", boundZone.DisplayName);

    public override MinimapToken.TokenType GetMinimapTokenType() => MinimapToken.TokenType.Garrison;

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        zone.simulation.num_forts++;
        global.num_forts++;
        // OnStop subtracts the same 0.1, so change both together or the rating drifts with each
        // garrison.
        zone.simulation.new_intel_rating += 0.1f;
        SoundController.Play("audio/fort_create-v2");
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        // In this scenario, the garrison stands for the gunship, which cannot be attacked.
        if (global.IsScenario(MetaVariables.OfficialScenario.FlyingFortress))
            return;

        fillObject.fill = health;
        var local = zone.simulation;
        if (local.zone_rebel_control)
        {
            TakeSiegeDamage(local);
        }
        else
        {
            // Recovery is slow: half of full health takes 50 turns without insurgent control.
            health += 0.01f;
            ShowCalm();
        }
        // Comes after recovery, so that an eruption has the last word, and before the last stand
        // check, which has to see the 0.
        if (local.IsErupting)
            health = 0;
        LimitHealth(global.invincible_fort_hq);
        MakeLastStandIfDestroyed(local);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        local.num_forts--;
        global.num_forts--;
        Utils.EnsureIsPositive(ref local.num_forts, "local.num_forts");
        Utils.EnsureIsPositive(ref global.num_forts, "global.num_forts");
        if (global.forts_explode_on_death)
            Explode(zone);
        local.new_intel_rating -= 0.1f;
        SoundController.Play("audio/fort_destroyed");
    }

    protected override void WhenCreated()
    {
        UseHandle(HandleTemplate);
        base.WhenCreated();
    }

    void TakeSiegeDamage(ZoneSimulate local)
    {
        // Only two situations cost health: a fight that goes badly while insurgents are in the
        // open, and an undefended zone with no fight. A fight at 0.5 progress, or soldiers present
        // without a fight, does no damage, but the status still pulses.
        if (local is { fight_active: true, fight_progress: < 0.3f, rebel_rebel: > 0 })
            TakeFightDamage(0.05f, local);
        else if (local is { fight_active: false, num_soldiers: < 1 })
            TakeDamage(0.1f);
        PulseStatusSprite();
    }

    void Explode(ZoneController zone)
    {
        // The blast covers the garrison's own zone as well as its neighbours, and takes each
        // zone's full rebel_rebel count.
        foreach (var blasted in zone.neighbours.Select(neighbour => neighbour.zone).Prepend(zone))
            world.dotsystem.Remove(blasted, blasted.simulation.rebel_rebel, DotSystem.rebel_pop);
        world.gameEvents.Trigger("fort_explosion", zone);
    }
}
