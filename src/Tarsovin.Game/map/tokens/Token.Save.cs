namespace vantor.game;

public partial class Token
{
    /// <summary>Saved instead of a zone's ident when the token has no zone.</summary>
    public const string NoZoneIdent = Constants.NullZoneIdent;

    /// <summary>
    /// Whether the token comes from a saved game. Its saved values are read before <see cref="OnSpawn"/> runs.
    /// </summary>
    public bool wasLoaded { get; private set; }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        wasLoaded |= phase == Phase.Loading;
        context.Serialize(ref _forceDiscovered);
        context.Serialize(ref hasStarted);
        if (version <= SerializationVersion.V1)
        {
            // No longer used, like the float below.
            context.ReadFloat();
            context.ReadFloat();
            context.ReadFloat();
        }
        context.Serialize(ref certainty);
        context.Serialize(ref stored_intel);
        context.Serialize(ref token_intel_mod);
        context.Serialize(ref to_be_destroyed);
        if (version <= SerializationVersion.V1)
            context.ReadFloat();
        context.Serialize(ref health);
        SerializeZone(context, phase);
        if (version >= SerializationVersion.V3)
            context.SerializeEnum(ref attachment, ignoreCase: true);
        if (version >= SerializationVersion.V39)
            SerializeDiscovery(context, phase);
    }

    void SerializeZone(Context context, Phase phase)
    {
        if (phase == Phase.Saving)
        {
            if (zone == null)
                Log.Warning("A token with NULL zone got saved. Loading may crash.");
            context.Write(zone?.ident ?? NoZoneIdent);
            return;
        }

        string ident = context.ReadString();
        var saved = world.FindZone(ident);
        if (saved == null)
            Log.Warning("Could not add zone '{0}' to token - it's not found.", ident);
        saved ??= world.zones[0];
        if (saved != zone)
            ChangeZone(saved);
    }

    // Reveals a discovered token again, because that makes it visible on the map.
    void SerializeDiscovery(Context context, Phase phase)
    {
        bool revealed = _discovered;
        context.Serialize(ref revealed);
        if (phase == Phase.Saving)
            return;
        _discovered = false;
        discovered = revealed;
    }
}
