using System.Security.Cryptography;
using System.Text;

namespace com.vantorstudios.foundation;

// Where a scenario's files lie. Names that the scenario itself supplies are never trusted to stay inside it.
public partial class Scenario
{
    public const string ImagesFolderName = "images";
    public const string PreviewFileName = "preview.png";

    static readonly string[] ImageExtensions = [".png", ".jpg", ".jpeg"];

    public string GetDirectory() => path;

    public string GetImagesDirectory() => Path.Combine(path, ImagesFolderName);

    /// <summary>The path of a user image; false when the name leads out of the images folder.</summary>
    public bool TryGetImagePath(string? name, [NotNullWhen(true)] out string? file) =>
        SafePath.TryResolve(GetImagesDirectory(), name, out file);

    /// <summary>Whether this names a user's image file, as opposed to a built-in picture.</summary>
    public static bool IsCustomImage([NotNullWhen(true)] string? resource) =>
        resource != null
        && ImageExtensions.Any(ending => resource.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    /// <summary>The name of a picture's variant, such as "_off". A user image keeps its extension last.</summary>
    public static string AddSuffix(string resource, string suffix) =>
        IsCustomImage(resource)
            ? Path.GetFileNameWithoutExtension(resource) + suffix + Path.GetExtension(resource)
            : resource + suffix;

    /// <summary>The path of a script file; false when it would lie outside the scenario's directory.</summary>
    /// <param name="scenarioPath">A directory to use in place of the scenario's own.</param>
    public bool TryGetScriptPath(SCPath script, string? scenarioPath, [NotNullWhen(true)] out string? file)
    {
        file = null;
        string folder = string.IsNullOrEmpty(scenarioPath) ? path : scenarioPath;
        if (string.IsNullOrWhiteSpace(folder))
            return false;
        if (Path.EndsInDirectorySeparator(folder))
            return SafePath.TryResolve(folder, script.filename.TrimStart('/', '\\'), out file);
        // The name is appended as it stands, so without a separator of its own it would name a neighbour of the folder.
        return script.filename is ['/' or '\\', .. var name] && SafePath.TryResolve(folder, name, out file);
    }

    /// <summary>Whether a script file is inside the scenario and has the digest that it should.</summary>
    public bool ValidateChecksum(SCPath path, string? scenarioPath = null)
    {
        if (!TryGetScriptPath(path, scenarioPath, out var file))
            return false;
        try
        {
            return ComputeChecksum(File.ReadAllText(file)) == path.hash;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("File not found: {0}", e.Message);
            return false;
        }
    }

    /// <summary>The digest that an <see cref="SCPath"/> must carry for a script file with this text.</summary>
    public static string ComputeChecksum(string text) =>
        Convert.ToHexStringLower(
            HMACMD5.HashData(Encoding.UTF8.GetBytes(DataKeys.ScenarioKey), Encoding.UTF8.GetBytes(text))
        );

    /// <summary>Writes down which scripts and translations lie in the directory, and the scripts' digests.</summary>
    public Error SignScripts()
    {
        (events, decisions) = ReadSignatures();
        languages = [.. languages.Where(sheet => File.Exists(Path.Join(path, sheet.filename)))];
        return ScenarioScripts.SaveFrom(this, path);
    }

    /// <summary>Whether a script was added or changed since they were signed, and so would not be used.</summary>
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

    /// <summary>A place for the scenario in the application's private files, which here are the data folder.</summary>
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

    // Resource paths have forward slashes on every system.
    public static string GetOfficialScenarioResourceLocation(string scenarioDir, string name) =>
        $"{scenarioDir.TrimEnd('/')}/{name}";
}
