namespace com.vantorstudios.foundation;

/// <summary>An object on the map that is adjusted when the map is stretched to the screen's shape.</summary>
public interface Stretchable
{
    void Stretch(Vector2 stretch);
}
