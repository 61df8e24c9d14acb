/*
 * Links a saved game to its scenario, which is stored apart from it. Load finds the scenario by
 * the save's data and hands it to OnScenarioLoadComplete, which checks the result and the version
 * before it calls onReady. TitleOf reads only the metadata, for display in the list. Both use
 * FolderOf to find a scenario that is not official.
 */
namespace vantor.menu;

/// <summary>Loads the scenario to which a saved game belongs.</summary>
public static class SavedScenario
{
    /// <summary>
    /// Calls <paramref name="onReady"/> with the scenario. If it is missing or damaged, tells the player instead. If it
    /// has changed since the game was saved, asks the player first.
    /// </summary>
    public static void Load(SaveMeta meta, Action<Scenario> onReady)
    {
        string folder = FolderOf(meta);
        // Official scenarios are loaded by name, so only the others need a folder that exists.
        if (meta.isOfficialScenario)
            App.LoadOfficialScenario(meta.scenarioDir, result => OnScenarioLoadComplete(result, meta, onReady));
        else if (Directory.Exists(folder))
            App.LoadScenario(folder, result => OnScenarioLoadComplete(result, meta, onReady));
        else
        {
            string reason = Locale.Text("Cannot load save game - failed to locate the associated scenario.");
            MenuPopup.Show(Locale.Text("Error"), $"{reason}\n{folder}");
            Log.Error("Failed to load scenario from path {0} (publish id: {1})", folder, meta.scenarioWorkshopID);
        }
    }

    /// <summary>Returns the untranslated title, or "Scenario" if there is none.</summary>
    public static string TitleOf(SaveMeta save)
    {
        // This instance is filled by Load in the last branch, while an official scenario replaces
        // it with its own metadata.
        var meta = new MetaVariables(save.scenarioDir);
        if (save.isOfficialScenario)
            meta = OfficialScenarios.ReadMeta(save.scenarioDir);
        else if (ScenarioVariables.Run(meta.Load(FolderOf(save))).HasError())
            meta = null;
        // Covers both missing metadata and an empty title.
        return meta?.title is { Length: > 0 } title ? title : "Scenario";
    }

    /// <summary>
    /// An ID other than 0 means that the scenario is in the workshop's folder for that ID. With 0,
    /// it is looked up by its directory name among the linked scenarios.
    /// </summary>
    static string FolderOf(SaveMeta meta) =>
        meta.scenarioWorkshopID != 0
            ? VantorUGC.FolderOf(meta.scenarioWorkshopID)
            : LinkedScenarios.FolderNamed(meta.scenarioDir);

    /// <summary>
    /// Calls onReady at most once per answer: at once if the versions match, after the player
    /// agrees if they differ, and not at all if loading failed or the player cancels.
    /// </summary>
    static void OnScenarioLoadComplete(Error<Scenario> result, SaveMeta meta, Action<Scenario> onReady)
    {
        if (!result.TryGet(out var scenario))
        {
            Log.Warning("{0}", result.GetLocalisedError());
            MenuPopup.Show(
                Locale.Text("Error"),
                Locale.Text("Failed to load the scenario associated with this save.\n{0}", result.GetLocalisedError())
            );
            return;
        }

        // Set before onReady, so the game starts with it. An ID of 0 becomes an empty text, and 42
        // becomes "42".
        scenario.ingamePublishId = meta.scenarioWorkshopID == 0 ? "" : $"{meta.scenarioWorkshopID}";
        // Any difference counts, so a scenario older than the save's version leads to the question
        // too.
        if (meta.scenarioVersion == scenario.meta.ticksLastSaved)
            onReady(scenario);
        else
            Ask.Choose(
                "Scenario version mismatch",
                "<b>Warning:</b>\nThe scenario version associated with this save game does not match the current scenario version. This may cause issues when the game is loaded. Are you sure you wish to continue?",
                ("Continue Anyway", () => onReady(scenario)),
                ("Cancel", null)
            );
    }
}
