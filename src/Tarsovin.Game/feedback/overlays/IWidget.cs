namespace vantor.game;

/// <summary>
/// Something that crosses the map by itself once it is dispatched, and destroys its node when it is done.
/// </summary>
public abstract class IWidget : Component
{
    public abstract void Dispatch(WorldController world, ZoneController? target);
}
