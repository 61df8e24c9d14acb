namespace com.vantorstudios.foundation;

/// <summary>
/// An object on the map that is adjusted when the map is mirrored, or stretched to the screen's shape.
/// </summary>
public interface Stretchable
{
    /// <param name="stretch">The factors for x and y. A negative x mirrors the map.</param>
    void Stretch(Vector2 stretch);
}
