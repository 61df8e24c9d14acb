namespace vantor.game;

/// <summary>
/// An aircraft. It is not one of its zone's tokens and cannot be touched. The <see cref="VehicleSystem"/> runs and
/// saves it.
/// </summary>
public abstract class IVehicle : Component, ISimulateQ0, Serializable
{
    /// <summary>The aircraft's template, which is saved in order to create it again.</summary>
    public string prefabName = "";

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>The aircraft's target.</summary>
    public ZoneController zone
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Whether the aircraft has finished, and must be removed in the next turn.</summary>
    public bool destroy { get; set; }

    public virtual bool IsSerializable => true;

    public virtual void SimulateQ0(WorldSimulation global, WorldController world) { }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase) { }

    public virtual void OnLoad(WorldController world) { }

    protected Vector2 Spot
    {
        get => Node.Position.XY();
        set => Node.Position = value.ToVector3(Node.Position.Z);
    }
}
