/*
 * Writes a scenario's scripts and variable groups to a folder and gathers what went wrong. Save
 * stamps the time and makes sure of an icon on the calling thread, then WriteGroups runs in the
 * background and its errors go to the callback. Both early steps change scenario.meta, so they
 * must finish before the writing starts. The icon methods are static and hold no state, but they
 * change the preview name of the scenario they are given.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// Saves a scenario to a folder on a background thread. Do not change the scenario until the callback.
/// </summary>
public class ScenarioSaver(Scenario scenario)
{
    public const string FolderName = "scenarios";
    const string FallbackIcon = "icons/tarsovin";

    public readonly Scenario scenario = scenario;

    public static string GetScenarioSaveRoot() => Path.Combine(Application.DataFolder, FolderName);

    /// <param name="onCompleted">Called on the main thread with all errors except those of the icon.</param>
    public void Save(string path, Action<List<Error>> onCompleted)
    {
        // Kept so that a failed save can put the old time back.
        long previousTicks = scenario.meta.ticksLastSaved;
        scenario.meta.ticksLastSaved = Time.UtcNow.Ticks;

        var icon = EnsureIconExists(scenario, path);
        // An icon failure is only logged: it does not stop the save or reach onCompleted.
        if (icon.HasError())
            Log.Error("{0}", icon.GetLocalisedError());

        AsyncTools.ExecuteThreadedReturnMainThread(
            () =>
            {
                var errors = WriteGroups(path);
                if (errors.Count > 0)
                    scenario.meta.ticksLastSaved = previousTicks;
                return errors;
            },
            onCompleted
        );
    }

    /// <summary>Always <see cref="Error.none"/>, because every scenario can be saved.</summary>
    public Error HasErrors() => Error.none;

    /// <summary>
    /// An exception ends the loop, so later groups are not written, but the results gathered before
    /// it are still returned.
    /// </summary>
    List<Error> WriteGroups(string path)
    {
        List<Error> results = [];
        try
        {
            results.Add(ScenarioScripts.SaveFrom(scenario, path));
            foreach (var group in scenario.GetAllVariables(includeMetaVariables: true))
                results.Add(ScenarioVariables.Run(group.Save(path)));
        }
        catch (AggregateException e)
        {
            results.AddRange(e.InnerExceptions.Select(inner => new Error(inner)));
        }
        catch (Exception e)
        {
            // The cause is listed before the exception that wraps it, so one failure can give two
            // entries.
            if (e.InnerException != null)
                results.Add(new Error(e.InnerException));
            results.Add(new Error(e));
        }
        // Successful steps add a result too. Without this filter, Save would see a count above
        // zero and restore the old time after every save.
        return results.FindAll(result => result.HasError());
    }

    /// <summary>Creates the scenario's icon file if it is missing, because publishing needs one.</summary>
    /// <param name="folder">Where to look for the file. It is created in the scenario's own folder.</param>
    public static Error EnsureIconExists(Scenario scenario, string folder)
    {
        string images = Path.Combine(folder, Scenario.ImagesFolderName);
        if (SafePath.TryResolve(images, scenario.meta.preview, out var file) && File.Exists(file))
            return Error.none;

        // A preview that names a built-in picture has no file above, so it is copied here.
        var copied = CopyBuiltInTexture(scenario, Resources.Find<Picture>(scenario.meta.preview));
        if (!copied.HasError())
            return copied;

        Log.Warning("Defaulting scenario icon due to error: {0}", copied.GetLocalisedError());
        scenario.meta.preview = FallbackIcon;
        return CopyBuiltInTexture(scenario, Resources.Find<Picture>(FallbackIcon));
    }

    public static Error CopyBuiltInTexture(Scenario scenario, Picture? picture)
    {
        try
        {
            // The catch below turns this exception into an Error, which makes EnsureIconExists try
            // the fallback.
            ArgumentNullException.ThrowIfNull(picture);
            var image = picture.ImageAt(picture.Width, picture.Height);
            if (image.IsTextureBacked)
                return new Error(Locale.Text<Tags.ErrorBox>("Failed to read built-in image."));

            using var png = image.Encode();
            // Matches null as well as empty data.
            if (png is not { IsEmpty: false })
            {
                Log.Warning("Failed to encode built-in texture to PNG. Maybe it's compressed?");
                return new Error(Locale.Text<Tags.ErrorBox>("Failed to encode built-in image to PNG."));
            }

            AtomicFile.Write(Path.Combine(scenario.GetImagesDirectory(), Scenario.PreviewFileName), png.ToArray());
            // Changed only after the write succeeds, so a failed copy leaves the old name.
            scenario.meta.preview = Scenario.PreviewFileName;
            return Error.none;
        }
        catch (Exception e)
        {
            return new Error(e);
        }
    }
}
