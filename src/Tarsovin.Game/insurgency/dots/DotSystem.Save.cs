/*
 * Carries each zone's population figures into and out of a saved game. Serialize walks the zones
 * and calls SaveZone or LoadZone according to the phase; both must handle the same values in the
 * same order, under the same version checks. Loading hands the head counts to Add, and
 * GetZoneOrNull turns stored idents back into zones. ShowKnownInsurgents is for afterwards, once
 * the dots exist.
 */
namespace vantor.game;

public partial class DotSystem
{
    /// <summary>
    /// Saves how many people are in each zone and where they came from, but no dots. Loading creates new dots in new
    /// groups.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version > SerializationVersion.V21)
            context.Chapter("dotsystem");
        // Loading takes one record for each zone of the current world, so the saved game must hold
        // as many. Their order may differ, because each record names its zone.
        foreach (var zone in world.zones)
        {
            if (phase == Phase.Saving)
                SaveZone(context, version, zone);
            else
                LoadZone(context, version);
        }
        Log.Verbose("Journeys are not serialized yet.");
    }

    /// <summary>Reads a zone's ident and finds the zone.</summary>
    public ZoneController? GetZoneOrNull(Context context) =>
        context.ReadString() is var ident and not Token.NoZoneIdent ? world.FindZone(ident) : null;

    /// <summary>
    /// After loading, immediately shows the insurgents that the player knew of, even in a paused game.
    /// </summary>
    public void ShowKnownInsurgents()
    {
        foreach (var zone in world.zones)
            if (
                zone.simulation is { force_rebels_hidden: false } local
                && (local.full_intel || local.force_rebels_visible)
            )
                foreach (var dot in perzone[zone.index].dots[rebel_pop])
                    dot.SkipFade();
    }

    void SaveZone(Context context, SerializationVersion version, ZoneController zone)
    {
        // Travellers are written only if ReleaseButDontDrop has added them to num_rebels
        // beforehand, as the traveling counts are not saved.
        var record = perzone[zone.index];
        context.Write(zone.ident);
        for (int type = 0; type < numPopTypes; type++)
        {
            context.Write(record.num_rebels[type]);
            // A null origin still writes a string, so that the values after it keep their places.
            context.Write(record.lastAdvanceOrigin[type]?.ident ?? Token.NoZoneIdent);
            context.Write(record.lastRetreatOrigin[type]?.ident ?? Token.NoZoneIdent);
            context.Write(record.lastAdvanceGameTurn[type]);
            context.Write(record.lastRetreatGameTurn[type]);
            if (version > SerializationVersion.V2)
                context.Write(record.hiding[type]);
        }
    }

    void LoadZone(Context context, SerializationVersion version)
    {
        string ident = context.ReadString();
        var zone = world.FindZone(ident);
        if (zone == null)
            Log.Error(
                "Could not restore dots for zone '{0}', as the zone is not found in the game. Dumping them into the first zone instead.",
                ident
            );
        // Even a record without a zone has to be read to its end, or the next one would start in
        // the middle of it.
        zone ??= world.zones[0];

        // Setup must have run before this, since it replaces the records with empty ones.
        var record = perzone[zone.index];
        for (int type = 0; type < numPopTypes; type++)
        {
            Add(zone, context.ReadInt(), type);
            record.lastAdvanceOrigin[type] = GetZoneOrNull(context);
            record.lastRetreatOrigin[type] = GetZoneOrNull(context);
            record.lastAdvanceGameTurn[type] = context.ReadInt();
            record.lastRetreatGameTurn[type] = context.ReadInt();
            if (version > SerializationVersion.V2)
                record.hiding[type] = context.ReadInt();
        }
    }
}
