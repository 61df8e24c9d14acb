using System.Reflection;

namespace com.vantorstudios.foundation;

/// <summary>An editor row that selects a built-in or an uploaded picture.</summary>
public class ImageUploadAttribute(
    string title,
    string[] allowedPaths,
    string initial = "icons/tarsovin",
    string filter = ".*",
    int size = ImageUploadAttribute.defaultSize,
    bool allowUserUploaded = true,
    string? overwriteFileName = null
) : InputPropertyAttribute(WidgetType.ImageUpload, title)
{
    public const int defaultSize = 128;
    public static readonly IReadOnlyList<string> SupportedExtensions = ["*.png", "*.jpg", "*.jpeg"];

    public readonly string initial = initial;
    public readonly string[] allowedPaths = allowedPaths;

    /// <summary>A regular expression for the names of the built-in pictures that can be selected.</summary>
    public readonly string filter = filter;

    /// <summary>In pixels.</summary>
    public readonly int size = size;
    public readonly bool allowUserUploaded = allowUserUploaded;

    /// <summary>The name to store an uploaded image under; null keeps its own name.</summary>
    public readonly string? overwriteFileName = overwriteFileName;

    public override Dictionary<string, string> GetSymbols() => SymbolsWith(("{size}", size));

    public Error Validate(string? filename) =>
        string.IsNullOrEmpty(filename) ? Refusal("Empty string supplied") : Error.none;

    public override void AssignInitialValue(FieldInfo info, object record) => info.SetValue(record, initial);
}

/// <summary>
/// Selects the pictures for each layer of an initiative's tile. Leaves out their greyed variants, which end in "_off".
/// </summary>
static class ImageFilters
{
    public const string Icons = "(.*)(?<!_off)$|^blank_(.*)";
    public const string Overlays = "^full_(.*)(?<!_off)$|^blank_(.*)";
    public const string Corners = "^corner_(.*)(?<!_off)$|^blank_(.*)";
}
