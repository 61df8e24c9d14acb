using System.Security.Cryptography;
using System.Text;

namespace com.vantorstudios.foundation;

// The paths of a scenario's files. File names inside a scenario are untrusted, and must not lead out of its folder.
public partial class Scenario
{
    public const string ImagesFolderName = "images";
    public const string PreviewFileName = "preview.png";

    static readonly string[] ImageExtensions = [".png", ".jpg", ".jpeg"];

    public string GetDirectory() => path;

    public string GetImagesDirectory() => Path.Combine(path, ImagesFolderName);

    /// <summary>Returns the path of a user image. Returns false if the name leads out of the images folder.</summary>
    public bool TryGetImagePath(string? name, [NotNullWhen(true)] out string? file) =>
        SafePath.TryResolve(GetImagesDirectory(), name, out file);

    /// <summary>Whether this is the name of a user's image file, not of a built-in picture.</summary>
    public static bool IsCustomImage([NotNullWhen(true)] string? resource) =>
        resource != null
        && ImageExtensions.Any(ending => resource.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Adds a suffix such as "_off" to the name of a picture. For a user image, it goes before the file extension, and
    /// a folder in the name is dropped.
    /// </summary>
    public static string AddSuffix(string resource, string suffix) =>
        IsCustomImage(resource)
            ? Path.GetFileNameWithoutExtension(resource) + suffix + Path.GetExtension(resource)
            : resource + suffix;

    /// <summary>Returns the path of a script file. Returns false if it is outside the scenario's folder.</summary>
    /// <param name="scenarioPath">The folder to use instead of <see cref="path"/>.</param>
    public bool TryGetScriptPath(SCPath script, string? scenarioPath, [NotNullWhen(true)] out string? file)
    {
        file = null;
        string folder = string.IsNullOrEmpty(scenarioPath) ? path : scenarioPath;
        if (string.IsNullOrWhiteSpace(folder))
            return false;
        if (Path.EndsInDirectorySeparator(folder))
            return SafePath.TryResolve(folder, script.filename.TrimStart('/', '\\'), out file);
        // Scenarios expect the name to be appended to the folder's path as it is. Without a separator between them, the
        // result would be outside: "folder" and "-2/events.json" make "folder-2/events.json".
        return script.filename is ['/' or '\\', .. var name] && SafePath.TryResolve(folder, name, out file);
    }

    /// <summary>Whether a script file is inside the scenario's folder and matches its checksum.</summary>
    public bool ValidateChecksum(SCPath script, string? scenarioPath = null)
    {
        if (!TryGetScriptPath(script, scenarioPath, out var file))
            return false;
        try
        {
            return ComputeChecksum(File.ReadAllText(file)) == script.hash;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("File not found: {0}", e.Message);
            return false;
        }
    }

    /// <summary>The checksum that <see cref="SCPath.hash"/> must have for a script file with this text.</summary>
    public static string ComputeChecksum(string text) =>
        Convert.ToHexStringLower(
            HMACMD5.HashData(Encoding.UTF8.GetBytes(DataKeys.ScenarioKey), Encoding.UTF8.GetBytes(text))
        );

    /// <summary>
    /// Updates the list of script and translation files, with the checksums of the scripts, and saves it.
    /// </summary>
    public Error SignScripts()
    {
        (events, decisions) = ReadSignatures();
        languages = [.. languages.Where(sheet => File.Exists(Path.Join(path, sheet.filename)))];
        return ScenarioScripts.SaveFrom(this, path);
    }

    /// <summary>
    /// Whether a script file was added, changed or removed after <see cref="SignScripts"/>. The game ignores new and
    /// changed ones.
    /// </summary>
    public bool HasUnsignedScripts()
    {
        var current = ReadSignatures();
        return (current.events?.hash ?? "") != (events?.hash ?? "")
            || (current.decisions?.hash ?? "") != (decisions?.hash ?? "");
    }

    (SCPath? events, SCPath? decisions) ReadSignatures() =>
        (
            Signed(events ?? new() { filename = "/events.json" }),
            Signed(decisions ?? new() { filename = "/decisions.json" })
        );

    SCPath? Signed(SCPath script) =>
        TryGetScriptPath(script, null, out var file) && File.Exists(file)
            ? new() { filename = script.filename, hash = ComputeChecksum(File.ReadAllText(file)) }
            : null;

    /// <summary>The scenario's folder inside the application's private files, which are in the data folder.</summary>
    public string GetTemporarySaveDirectoryAndroid()
    {
        string files = Application.DataFolder;
        if (string.IsNullOrEmpty(files))
        {
            Log.Info("Using fallback path");
            files = "/data/data/*** YOUR PACKAGE NAME ***/files";
        }
        else
            Log.Info("Got internal path: {0}", files);
        return Path.Combine(files, ScenarioSaver.FolderName, meta.uniqueDir);
    }

    public static string GetOfficialScenarioMetaFilepath(string scenarioDir) =>
        GetOfficialScenarioResourceLocation(scenarioDir, "meta");

    public static string GetOfficialScenarioTechsFilepath(string scenarioDir) =>
        GetOfficialScenarioResourceLocation(scenarioDir, "techs");

    public static string GetOfficialScenarioActionsFilepath(string scenarioDir) =>
        GetOfficialScenarioResourceLocation(scenarioDir, "actions");

    public static string GetOfficialScenarioPreviewFilepath(string scenarioDir, string previewFilename) =>
        GetOfficialScenarioResourceLocation(
            scenarioDir,
            $"{ImagesFolderName}/{Path.GetFileNameWithoutExtension(previewFilename)}"
        );

    // Resource paths use forward slashes on every system.
    public static string GetOfficialScenarioResourceLocation(string scenarioDir, string name) =>
        $"{scenarioDir.TrimEnd('/')}/{name}";
}
