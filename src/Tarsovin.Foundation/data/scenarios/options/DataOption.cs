namespace com.vantorstudios.foundation;

/// <summary>One choice of a dropdown.</summary>
/// <param name="image">A resource path, or empty.</param>
public abstract class DataOption(string? title, string image)
{
    public string? title = title;
    public string image = image;

    /// <summary>What a dropdown widget shows for it.</summary>
    public virtual (string? text, Picture? image) GetUiOption() =>
        (title, string.IsNullOrEmpty(image) ? null : ImageLoader.Load(image));

    /// <summary>The value that choosing it stores.</summary>
    public abstract object GetIdent();
}

public class GenDataOption<T>(T ident, string? title, string image) : DataOption(title, image)
    where T : notnull
{
    public T ident = ident;

    public override object GetIdent() => ident;
}
