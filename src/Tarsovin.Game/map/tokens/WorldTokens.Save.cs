/*
 * Writes the tokens to a saved game and spawns them again from it. Serialize handles both phases,
 * and LoadToken must read the fields in the order in which Save writes them. Growth and duties
 * follow the tokens in both phases, so on loading the tokens already exist when these are read.
 */
namespace vantor.game;

public partial class WorldTokens
{
    /// <exception cref="InvalidDataException">
    /// The save names something that is not one of the game's tokens.
    /// </exception>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("TokenSystem");
        if (phase == Phase.Saving)
            Save(context);
        else
            Load(context, version);
        RebelBase.SerializeGrowth(context, this);
        Soldier.SerializeDuties(context, this);
    }

    void Save(Context context)
    {
        var saved = GetTokens(token => token.IsSerializable);
        // The count tells Load how many records to read, so it is taken from the filtered list,
        // not from all tokens.
        context.Write(saved.Count);
        foreach (var token in saved)
        {
            context.Write(token.prefabname);
            context.Write(world.ToSavedPoint(token.position).ToVector3(token.Node.WorldPosition.Z));
            context.Write(token.zone?.ident ?? Token.NoZoneIdent);
            context.Serialize(token);
        }
    }

    void Load(Context context, SerializationVersion version)
    {
        int count = context.SerializeCount(0);
        if (Count > 0)
            Log.Warning("The game has {0} token(s) prior to loading the save data. That's odd.", Count);
        for (int i = 0; i < count; i++)
            LoadToken(context, version);
    }

    void LoadToken(Context context, SerializationVersion version)
    {
        string templatePath = context.ReadString();
        var position = world.FromSavedPoint(context.ReadVector3().XY());
        // Saves before V4 hold no zone ident. Reading one there would consume the start of the
        // token's own data.
        var zone = version >= SerializationVersion.V4 ? world.FindZone(context.ReadString()) : null;
        if (zone == null)
        {
            Log.Warning("Token is without zone. Picking zone at position.");
            // SpawnToken needs a zone, so a point that lies in none falls back to the first zone,
            // and PlaceInside then moves the token into it.
            zone = world.GetZoneAt(position, relaxed: true) ?? world.zones[0];
        }

        // Records have no length, so after one that cannot be read, the rest cannot be read either.
        if (SpawnToken(zone, position, templatePath, optimalPosition: true) is not { } token)
        {
            Log.Error("Could not load token with prefab name '{0}'. Things will now break.", templatePath);
            throw new InvalidDataException($"The saved game holds an unknown token, '{templatePath}'.");
        }
        // The token reads its own state only after it has been spawned, when its world, zone and
        // node are set.
        context.Serialize(token);
        Log.Debug("Spawned '{0}' token in '{1}'", templatePath, zone);
    }
}
