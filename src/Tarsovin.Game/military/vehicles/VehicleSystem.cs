namespace vantor.game;

/// <summary>Creates, runs, removes and saves the game's aircraft.</summary>
public class VehicleSystem : Component, ISimulateQ0, Serializable
{
    /// <summary>In the order of their creation.</summary>
    public readonly LinkedList<IVehicle> vehicles = [];

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Creates a vehicle from its template. The caller must dispatch it.</summary>
    public T? Spawn<T>(string resourcePath)
        where T : IVehicle
    {
        var vehicle = Create<T>(resourcePath);
        if (vehicle == null)
            Log.Error("Unable to load vehicle {0}, resource is null", resourcePath);
        return vehicle;
    }

    /// <summary>The vehicles of exactly this class, without those of derived classes.</summary>
    public new List<T> Get<T>()
        where T : IVehicle => [.. vehicles.Where(vehicle => vehicle.GetType() == typeof(T)).Cast<T>()];

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        for (var entry = vehicles.First; entry != null; )
        {
            entry.Value.SimulateQ0(global, world);
            var next = entry.Next;
            if (entry.Value.destroy)
            {
                entry.Value.Node.Destroy();
                vehicles.Remove(entry);
            }
            entry = next;
        }
    }

    /// <exception cref="InvalidDataException">
    /// The save names something that is not one of the game's vehicles.
    /// </exception>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("VehicleSystem");
        List<IVehicle> saved = phase == Phase.Saving ? [.. vehicles.Where(vehicle => vehicle.IsSerializable)] : [];
        int count = context.SerializeCount(saved.Count);
        for (int i = 0; i < count; i++)
        {
            if (phase == Phase.Saving)
                context.Write(saved[i].prefabName).Write(saved[i].zone.ident);
            else
                saved.Add(Restore(context.ReadString(), context.ReadString(), i));

            // A vehicle may use its node's name for a chapter, and the names of chapters must be unique.
            saved[i].Node.Name = $"{saved[i].GetType().Name} {i}";
            context.Serialize(saved[i]);
            if (phase == Phase.Loading)
                saved[i].OnLoad(world);
        }
        Drone.SerializeWatches(context, [.. saved.OfType<Drone>()]);
    }

    T? Create<T>(string templatePath)
        where T : IVehicle
    {
        if (!Templates.Has(templatePath) || Templates.Build(templatePath)?.Get<T>() is not { } vehicle)
            return null;
        Node.Add(vehicle.Node);
        vehicle.prefabName = templatePath;
        vehicles.AddLast(vehicle);
        return vehicle;
    }

    IVehicle Restore(string templatePath, string zoneIdent, int index)
    {
        // Records have no length, so after one that cannot be read, the rest cannot be read either.
        if (Create<IVehicle>(templatePath) is not { } vehicle)
        {
            Log.Error(
                "Unable to load serialized Vehicle prefab '{0}' at index {1} for zone '{2}'.",
                templatePath,
                index,
                zoneIdent
            );
            throw new InvalidDataException($"The saved game holds an unknown vehicle, '{templatePath}'.");
        }

        var target = zoneIdent == "" ? null : world.FindZone(zoneIdent);
        if (target == null)
            Log.Warning("Vehicle '{0}' without a zone. Assigning some random zone now.", templatePath);
        vehicle.zone = target ?? world.zones[0];
        vehicle.world = world;
        return vehicle;
    }
}
