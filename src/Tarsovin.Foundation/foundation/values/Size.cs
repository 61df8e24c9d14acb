namespace com.vantorstudios.foundation;

/// <summary>A whole width and height, of a picture or a grid.</summary>
[Serializable]
public struct Size(int w, int h)
{
    public int width = w;
    public int height = h;

    public Size(Picture texture)
        : this(texture.Width, texture.Height) { }

    public readonly int area => width * height;
}
