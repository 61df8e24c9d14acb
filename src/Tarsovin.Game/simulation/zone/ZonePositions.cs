namespace vantor.game;

/// <summary>
/// The points of a zone where an insurgent base, a garrison, a cave, the map's large project (Lip) and an opium field
/// can stand.
/// </summary>
public sealed class ZonePositions(ZoneController zone) : Component, Stretchable
{
    public enum Type
    {
        RebelBase,
        Fort,
        Cave,
        Lip,
        OpiumField,
    }

    /// <summary>
    /// A point on the unstretched map. If it is not enabled, a free point of the zone is used instead.
    /// </summary>
    public sealed class Position(Type type)
    {
        public readonly Type type = type;
        public Vector2 position;
        public bool enabled;
    }

    public ZoneController zone = zone;

    readonly Position[] points = Enum.GetValues<Type>().Map(type => new Position(type));
    Vector2 stretch = Vector2.One;

    public bool didStretch { get; private set; }

    /// <summary>Sets and enables a point.</summary>
    public void Place(Type type, Vector2 position)
    {
        points[(int)type].position = position;
        points[(int)type].enabled = true;
    }

    public Position[] GetAll(bool enabledOnly) => points.Filter(point => point.enabled || !enabledOnly);

    public Vector2 GetPosition(Type type)
    {
        if (Enum.IsDefined(type))
            return PositionOrRandom(points[(int)type]);
        Log.Error("Unknown position for type '{0}'. Returning random instead.", type);
        return zone.RandomPosition(8);
    }

    public void Stretch(Vector2 stretch)
    {
        this.stretch = stretch;
        didStretch = true;
    }

    /// <summary>Moves the points to random places, and then imports the marker nodes of older maps.</summary>
    public void Reset()
    {
        zone = GetInParents<ZoneController>() ?? zone;
        foreach (var point in points)
            point.position = zone.polygon.RandomPoint();
        ImportMarker("Cave", Type.Cave, "Legacy import cave position");
        ImportMarker("Dam", Type.Lip, "Legacy import dam (lip) position");
    }

    void ImportMarker(string name, Type type, string message)
    {
        if (Node.Find(name) is not { } marker)
            return;
        Log.Debug(message);
        Place(type, marker.WorldPosition.XY());
        marker.Destroy();
    }

    Vector2 PositionOrRandom(Position pos) => pos.enabled ? pos.position * stretch : zone.RandomPosition(8);
}
