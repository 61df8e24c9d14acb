namespace vantor.game;

/// <summary>
/// Something that crosses the map, such as a flock of birds. It moves by itself after Dispatch, and destroys its node
/// at the end.
/// </summary>
public abstract class IWidget : Component
{
    /// <param name="target">The zone to fly to or over. Goats ignore it, because they follow a path.</param>
    public abstract void Dispatch(WorldController world, ZoneController? target);
}
