/*
 * Runs a cave as a contest between the soldiers' clearing points and a threshold that rises with
 * the number of insurgents hiding in it. OnSimulate drives it: it discovers an occupied cave, may
 * let insurgents out when no soldiers are present, recalculates the threshold, and clears the cave
 * once the points reach it. Whether the cave is occupied is read from the zone's simulation and
 * not stored here.
 */
namespace vantor.game;

/// <summary>Caves in which beaten insurgents hide, until they leave or soldiers clear the caves.</summary>
public class CaveToken : Token
{
    public const string Template = "prefabs/tokens/CaveToken";
    public const string HandleTemplate = "PC/prefabs/handles/CaveTokenHandle";

    public float clearing_points;
    public float clearing_points_needed;

    public IFillObject fillObject
    {
        get => field ?? fillSprite;
        set;
    }

    public bool isOccupied
    {
        get
        {
            if (zone == null)
                Log.Error("CaveToken is not in a zone. Cannot determine if it is occupied.");
            // Without a zone this compares null with 0, which is false, so the cave then counts as
            // empty.
            return zone?.simulation.rebel_rebel_hiding > 0;
        }
    }

    // clearing_points_needed is not saved, and is 0 until the first turn after loading.
    float Resistance =>
        clearing_points_needed <= 0
            ? 1
            : 1 - MathF.Min(0.85f, Maths.Clamp(clearing_points, 0, clearing_points_needed) / clearing_points_needed);

    public override (string icon, string text)? GetTopBarStatus() =>
        !discovered ? null
        : isOccupied ? ("cave_red", Locale.Text("Insurgent occupied cave"))
        : ("cave", Locale.Text("Empty cave complex"));

    public override MinimapToken.TokenType GetMinimapTokenType() =>
        isOccupied ? MinimapToken.TokenType.CaveOccupied : MinimapToken.TokenType.Cave;

    /// <summary>
    /// Resistance falls as points are gained but stops at 0.15, so an occupied cave does not look
    /// cleared too early. With 5 of 20 points it is 0.75.
    /// </summary>
    public override float GetMinimapHealth() => isOccupied ? Resistance : health;

    /// <summary>Shows that soldiers are at work in the cave.</summary>
    public void ShowClearing()
    {
        statusSprite?.Node.Active = true;
        PulseStatusSprite();
    }

    /// <summary>
    /// The model is part of the landscape, so up close it is visible even before the cave is discovered.
    /// </summary>
    public override void ToggleTokenHandleVisibility(bool doShow)
    {
        base.ToggleTokenHandleVisibility(doShow);
        if (!doShow && !discovered && tokenHandle.Exists())
            meshToken3d?.ShowMeshes();
    }

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        Log.Info("Cave spawned in {0}", zone);
        fillObject.fill = 0;
        lockMovement = true;
        // Only a new cave is hidden here. A loaded one keeps the flag it already has.
        if (!wasLoaded)
            discovered = false;
    }

    // Replaces the base method, because soldiers, garrisons and drones do not discover a cave, and it is never removed.
    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        if (!discovered && local.full_intel && isOccupied)
        {
            Log.Info("Cave is discovered in {0}", zone);
            discovered = true;
        }
        if (local.num_soldiers == 0)
            LetInsurgentsReturn(zone);

        // Read after LetInsurgentsReturn, because that call may bring insurgents out of hiding.
        int hidden = local.rebel_rebel_hiding;
        // The count is squared: 4 hidden insurgents, a support of 0.5 and a cave_limit of 0 need
        // 10 + 1.5 * 16 = 34 points.
        clearing_points_needed = 10 + (local.hostile_support_perc + 1) * hidden * hidden + global.cave_limit;
        if (clearing_points >= clearing_points_needed)
            Clear(zone);

        fillObject.fill = isOccupied ? Resistance : 0;
        string state = isOccupied ? "TokenFadeIn" : "TokenFade";
        // Playing only on a change keeps the animation from restarting every turn.
        if (discovered && helper.currentState != state)
            helper.Play(state);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref clearing_points);
    }

    protected override void WhenCreated()
    {
        // If no handle is spawned, fillObject falls back to fillSprite. HideClearing comes last
        // because the status sprite may be replaced here.
        if (SpawnTokenHandle<FillStatusHandle>(HandleTemplate) is { } handle)
            (fillObject, statusSprite) = (handle.fillObject, handle.statusSprite);
        base.WhenCreated();
        HideClearing();
    }

    void LetInsurgentsReturn(ZoneController zone)
    {
        if (clearing_points > 0)
            clearing_points -= 1;
        int hidden = zone.simulation.rebel_rebel_hiding;
        bool mayComeOut = zone.simulation.local_soldier_preparedness <= 0 && hidden >= 1;
        // Points that remain from the soldiers' work hold the insurgents back: 5 hidden and 10
        // points give 0.65 - 0.2, a chance of 0.45.
        if (mayComeOut && Utils.Chance(hidden * 0.13f - clearing_points * 0.02f))
            world.dotsystem.Unhide(zone, hidden, DotSystem.rebel_pop);
        HideClearing();
    }

    void Clear(ZoneController zone)
    {
        world.gameEvents.Trigger("cave_cleared", zone);
        world.dotsystem.KillHiddenRebels(zone, zone.simulation.rebel_rebel_hiding, DotSystem.rebel_pop);
        SoundController.Play("audio/Cave_kill_rebels_2");
        // Without this reset, the old points could reach the threshold again next turn and repeat
        // the event.
        clearing_points = 0;
        HideClearing();
    }

    void HideClearing()
    {
        statusSprite?.SwitchState("none");
        statusSprite?.Node.Active = false;
    }
}
