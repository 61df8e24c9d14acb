/*
 * Runs the embassy, which marks its zone with has_vip and raises its intel rating for as long as
 * it stands. Each call of OnSimulate harms it under rebel control, heals it in a calm zone, and
 * then checks whether it is destroyed. OnStop takes back what OnSpawn and OnStart gave the zone,
 * and then decides between a completed evacuation and a lost game.
 */
namespace vantor.game;

/// <summary>An embassy. If it is destroyed before it has been evacuated, the game is lost.</summary>
public class VIP : Post
{
    public const string Template = "prefabs/tokens/VIP";
    public const string HandleTemplate = "PC/prefabs/handles/VIPTokenHandle";

    const int TurnsBeforeDefeat = 4;

    public override (string icon, string text)? GetTopBarStatus() =>
        ("vip", boundZone.simulation.fight_active ? Locale.Text("Embassy - Under attack") : Locale.Text("Embassy"));

    public string GetStatus() =>
        boundZone.simulation.fight_active
            ? Locale.Text("Embassy under siege")
            : Locale.Text("Located in {0}", boundZone.DisplayName);

    public override MinimapToken.TokenType GetMinimapTokenType() => MinimapToken.TokenType.VIP;

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSpawn(global, world, zone);
        zone.simulation.has_vip = true;
        world.gameEvents.Trigger("vip_active", zone);
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        // OnStop subtracts the same 0.1, so the two amounts must be changed together.
        zone.simulation.new_intel_rating += 0.1f;
        SoundController.Play("audio/fort_create-v2");
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        // Shows the health as it stands before the damage or healing below.
        fillObject.fill = health;
        var local = zone.simulation;
        // There is a third case: with rebels present but not in control, for example rebel_rebel
        // at 3 and zone_rebel_control false, neither branch runs, so the embassy takes no siege
        // damage and does not heal.
        if (local.zone_rebel_control && !global.peace_or_control_victory)
        {
            TakeSiegeDamage(local);
        }
        else if (local.rebel_rebel < 1)
        {
            // Tested before the healing, which could lift the health out of the range: 0.24
            // passes, but 0.24 + 0.015 = 0.255 would not.
            world.achievements.TryUnlock(health is > 0 and <= 0.25f, Achievement.dravek_wall);
            health += 0.015f;
            ShowCalm();
        }
        // Healing has no cap of its own (0.99 + 0.015 = 1.005), so the limit is applied after it
        // and before the check for destruction.
        LimitHealth(isInvincible: false);
        MakeLastStandIfDestroyed(local);
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        local.new_intel_rating -= 0.1f;
        local.has_vip = false;
        SoundController.Play("audio/fort_destroyed");
        // If the extraction teams are ready (at 1) and the zone is safe, this counts as an evacuation. The teams then
        // need time to prepare the next one.
        if (global.embassy_evacuation_timer >= 1 && local is { rebel_rebel: < 1, zone_rebel_control: false })
            global.embassy_evacuation_timer = 0;
        else
            world.playerScoreCard = new ScoreCard(
                gameWin: false,
                global,
                world,
                TurnsBeforeDefeat,
                ScoreCard.CustomReason.VipDestroyed
            );
    }

    protected override void WhenCreated()
    {
        UseHandle(HandleTemplate);
        base.WhenCreated();
    }

    void TakeSiegeDamage(ZoneSimulate local)
    {
        // An active fight hurts the embassy only while fight_progress is below 0.25 and rebels
        // remain; at 0.4 it does no harm. Without a fight, the embassy is hurt only if
        // num_soldiers is below 1, so a garrison of 5 shields it.
        if (local is { fight_active: true, fight_progress: < 0.25f, rebel_rebel: > 0 })
            TakeFightDamage(0.025f, local);
        else if (local is { fight_active: false, num_soldiers: < 1 })
            TakeDamage(0.03f);
        // Outside both conditions, so the sprite pulses even in a turn without damage.
        PulseStatusSprite();
    }
}
