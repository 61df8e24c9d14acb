namespace com.vantorstudios.foundation;

/// <summary>An option of a dropdown.</summary>
/// <param name="image">A resource path; empty for none.</param>
public abstract class DataOption(string? title, string image)
{
    public string? title = title;
    public string image = image;

    /// <summary>The text and the picture that the dropdown shows.</summary>
    public virtual (string? text, Picture? image) GetUiOption() =>
        (title, string.IsNullOrEmpty(image) ? null : ImageLoader.Load(image));

    /// <summary>The value that is stored if this option is selected.</summary>
    public abstract object GetIdent();
}

public class GenDataOption<T>(T ident, string? title, string image) : DataOption(title, image)
    where T : notnull
{
    public T ident = ident;

    public override object GetIdent() => ident;
}
