namespace com.vantorstudios.foundation;

/// <summary>Something on the map that follows when the map is stretched to fit the screen.</summary>
public interface Stretchable
{
    void Stretch(Vector2 stretch);
}
