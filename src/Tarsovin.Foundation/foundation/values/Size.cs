namespace com.vantorstudios.foundation;

/// <summary>An integer width and height.</summary>
[Serializable]
public struct Size(int w, int h)
{
    public int width = w;
    public int height = h;

    public Size(Picture texture)
        : this(texture.Width, texture.Height) { }

    public readonly int area => width * height;
}
