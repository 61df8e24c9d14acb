namespace vantor.game;

/// <summary>What soldiers, experts and trainees share when the player drags them over the map.</summary>
static class UnitDrag
{
    /// <summary>Creates the picture that follows the pointer.</summary>
    public static UITokenZone Create(WorldController world, Vector2 screen, Picture? picture, Partisan party) =>
        UIToken.Spawn<UITokenZone>(world, screen, picture, UnitGlyphs.ColorOf(party));

    public static void Hover(Token unit, ZoneController? current, ZoneController? previous)
    {
        if (!unit.Exists() || unit.destroyAndDissipate)
            return;
        if (!unit.isHovering)
        {
            unit.isHovering = true;
            unit.OnHoverBegin();
        }
        unit.OnHoverChange(previous, current);
    }

    /// <summary>
    /// Plays the sound of a refused drop. Once zones have refused units twice for the same reason, a tip explains it.
    /// This is not called for a unit that is dragged by its badge: that one returns silently.
    /// </summary>
    public static void Refuse(WorldController world, ZoneController? zone)
    {
        const string UnreachableTip = "generic_unreachable_zone_tip";
        if (zone != null)
        {
            if (zone.IsTaken)
                world.counters["one_soldier_per_zone"]++; // The event soldier_per_zone_tip checks it.
            else if (++world.counters[UnreachableTip] > 1)
                world.gameEvents.Trigger(UnreachableTip, zone);
        }
        SoundController.Play("audio/Solder_cant_move-v2");
    }
}
