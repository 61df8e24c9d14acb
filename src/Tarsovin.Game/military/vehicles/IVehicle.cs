namespace vantor.game;

/// <summary>
/// An aircraft. It belongs to no zone's tokens and takes no touches; the vehicle system keeps and saves it.
/// </summary>
public abstract class IVehicle : Component, ISimulateQ0, Serializable
{
    /// <summary>The template it was made from, by which a save brings it back.</summary>
    public string prefabName = "";

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Its target.</summary>
    public ZoneController zone
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>It has finished, and is removed in the next turn.</summary>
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
