/*
 * Controls the list of saves in two modes, each described by a Bundle. A caller sets backaction,
 * then opens the panel through OnWillShowToLoad or OnWillShowToSave, which rebuild the rows and
 * select the first one. A click on a row goes to EntrySelected, which updates the buttons and the
 * preview, and the main button runs the mode's action on the selected row. The fields entries,
 * selected and saveAs must stay in step, so rows are added through CreateNewEntry and taken out
 * through Remove.
 */
namespace vantor.menu;

/// <summary>
/// Lists the saved games, to load one or to save the running game. The quick save is only listed for loading. Whoever
/// hides this panel must clear its rows.
/// </summary>
public partial class LoadSavePanel3d : Component
{
    /// <summary>
    /// The ident is both the panel's title and the main button's label. With displayNewSave, the
    /// list starts with a row for a new save and leaves out the quick save.
    /// </summary>
    public record Bundle(string ident, Action<LoadSavePanel3d> action, bool displayNewSave);

    public static readonly Bundle LoadBundle = new(
        Locale.T("Load Game"),
        panel => panel.OnLoad(),
        displayNewSave: false
    );
    public static readonly Bundle SaveBundle = new(
        Locale.T("Save Game"),
        panel => panel.OnSave(),
        displayNewSave: true
    );

    public readonly List<LoadSaveEntry> entries = [];
    public LoadSaveEntry? selected;

    /// <summary>The row for creating a new save.</summary>
    public LoadSaveEntry? saveAs;
    public Action? backaction;
    /// <summary>
    /// The game to be saved. It stays set after saving, but loading ignores it because that mode
    /// has no row for a new save.
    /// </summary>
    public WorldController? world;

    Bundle mode = LoadBundle;

    /// <summary>
    /// The world must be set before OnWillShow, which needs it to create the row for a new save.
    /// </summary>
    public void OnWillShowToSave(WorldController world)
    {
        this.world = world;
        OnWillShow(SaveBundle);
    }

    public void OnWillShowToLoad() => OnWillShow(LoadBundle);

    public void OnWillShow(Bundle bundle)
    {
        mode = bundle;
        titleText.English = action.Label.English = bundle.ident;
        ClearEntries();
        if (bundle.displayNewSave && world != null)
        {
            // Created before the other rows, so it is at the top and SelectFirst picks it.
            saveAs = CreateNewEntry(new SaveMeta(world, autosave: false));
            SetupNewSave();
        }
        foreach (var meta in SavedGames.List(withQuickSave: !bundle.displayNewSave))
            CreateNewEntry(meta);
        SelectFirst();
    }

    /// <summary>
    /// Gives the row for a new save the current state of the world under a generic name. This is
    /// for display only, as OnSave builds its own SaveMeta. Does nothing when there is no such row.
    /// </summary>
    public void SetupNewSave()
    {
        if (saveAs == null || world == null)
            return;
        saveAs.Init(new SaveMeta(world, autosave: false) { operationName = Locale.Text("New Save") });
    }

    public LoadSaveEntry CreateNewEntry(SaveMeta meta)
    {
        var entry = content.Add(new LoadSaveEntry(meta));
        // The comparison runs at the click, so it also works for the new save's row, which is
        // assigned to saveAs only after this method returns.
        entry.tab.Clicked += () => EntrySelected(entry, entry == saveAs);
        entries.Add(entry);
        return entry;
    }

    public void ClearEntries()
    {
        // Goes through a copy, because Remove changes entries and that would break the loop.
        foreach (var entry in entries.ToArray())
            Remove(entry);
        selected = null;
        saveAs = null;
    }

    public void EmptyEntry()
    {
        var labels = new[] { saveName, map, govenor, difficulty, reputation, stability, peaceProgress, gamedate };
        foreach (var label in labels)
            label.Text = "";
    }

    public void ReloadGUI()
    {
        noContent.Active = entries.Count == 0;
        content.Active = previewParent.Active = action.Interactable = entries.Count > 0;
        // The row for a new save has no file behind it, so there is nothing to delete.
        deleteSave.Active = selected != null && selected != saveAs;
    }

    /// <summary>
    /// Moves the selection to the entry. The field selected must change before ReloadGUI and
    /// Preview, which both read it.
    /// </summary>
    public void EntrySelected(LoadSaveEntry entry, bool isNewSave)
    {
        SoundController.Click();
        selected?.tab.Selected = false;
        selected = entry;
        entry.tab.Selected = true;
        ReloadGUI();
        Preview(entry.meta, entry.preview.Picture);
        deleteSave.Active = !isNewSave;
    }

    public void Delete()
    {
        SoundController.Click();
        // If the file is still there after a failed deletion, DeleteFile has already told the
        // player, and the row stays.
        if (selected == null || !DeleteFile(selected.meta))
            return;
        // It may have been the running game's only save, so the player is asked again before leaving.
        App.GetWorld()?.lastTurnGameSaved = -1;
        Remove(selected);
        SelectFirst();
        // Hidden until the player selects a game. Otherwise, a second click would delete the next one too.
        deleteSave.Active = false;
    }

    // Write the new file before deleting the old one, so that the old save survives if this fails.
    public void OnSave()
    {
        SoundController.Click();
        if (selected == null || world is not { } game)
            return;
        // Null means that a new save is added and nothing is replaced.
        var overwritten = selected == saveAs ? null : selected;
        // An overwritten autosave gets an ordinary file name, but is still listed as an autosave.
        var meta = new SaveMeta(game, autosave: false) { autosave = overwritten?.meta.autosave ?? false };
        if (!App.SaveGameWithMeta(meta, game))
        {
            Ask.Tell("Save failed", "Unable to save the current game. Check that there is room on the disk.");
            return;
        }

        // With equal file names, the save has just written over the old file, and deleting it
        // would destroy the new save. If the old file has another name and can't be deleted, its
        // row stays beside the new one.
        if (overwritten != null && (overwritten.meta.filename == meta.filename || DeleteFile(overwritten.meta)))
            Remove(overwritten);
        var entry = CreateNewEntry(meta);
        // Below the row for a new save.
        entry.Node.SiblingIndex = 1;
        EntrySelected(entry, isNewSave: false);
        // Brings the top row up to date, since it still shows the state from when the panel was
        // opened.
        SetupNewSave();
        App.sharedSettings.Save();
    }

    public void OnBack()
    {
        SoundController.Clack();
        ClearEntries();
        backaction?.Invoke();
    }

    /// <summary>
    /// Returns true when the file is gone, even if the deletion itself reported failure, for
    /// example because the file had already been removed. Otherwise tells the player and returns
    /// false.
    /// </summary>
    static bool DeleteFile(SaveMeta meta)
    {
        if (App.DeleteSavedGameWithMeta(meta) || !App.HasSavedGame(meta.filename))
            return true;
        Ask.Tell("Error", "The saved game could not be deleted.");
        return false;
    }

    /// <summary>
    /// Takes the row out of the list and the scene but leaves selected and saveAs alone, so the
    /// caller must update them.
    /// </summary>
    void Remove(LoadSaveEntry entry)
    {
        entries.Remove(entry);
        entry.Node.SetParent(null);
        entry.Node.Destroy();
    }

    void SelectFirst()
    {
        // The row selected before may have been removed, so EntrySelected must not try to deselect
        // it.
        selected = null;
        if (entries is [var first, ..])
            EntrySelected(first, first == saveAs);
        else
            EmptyEntry();
        // Needed for an empty list, where EntrySelected, which also does this, was not called.
        ReloadGUI();
    }

    /// <summary>
    /// Fills the preview from the save's summary alone. It depends on mode and selected, so both
    /// must be up to date.
    /// </summary>
    void Preview(SaveMeta meta, Picture? picture)
    {
        bool replacesGame = mode == SaveBundle && selected != saveAs;
        replaced.Text = replacesGame
            ? Locale.Text(
                "Replaces {0} of {1}",
                DovrexUtils.SanitizeRemoveChars(meta.operationName),
                $"{meta.SavedAt:g}"
            )
            : "";
        details.Active = !meta.isDamaged;
        // Only the name and picture are shown for a damaged save, and the method ends before it
        // reads the other values.
        if (meta.isDamaged)
        {
            (previewImage.Picture, saveName.Text) = (picture, meta.operationName);
            return;
        }
        var region = Launcher.GetByIdent(meta.mapIdent);
        var governor = Array.Find(Partner.All, partner => partner.ident == meta.partnerIdent);
        map.Text = Locale.Text(meta.RegionName);
        // A custom name comes first, then the title of the partner with the saved ident, then
        // "Unknown" if no partner matches.
        govenor.Text = Locale.Text(
            meta.custom_partner_name != "" ? meta.custom_partner_name : governor?.title ?? "Unknown"
        );
        previewImage.Picture = picture;
        saveName.Text = meta.autosave ? Locale.Text("Autosave") : DovrexUtils.SanitizeRemoveChars(meta.operationName);

        difficultyParent.Active = !meta.isSpeedrun;
        difficulty.Text = Locale.Text(Difficulty.ByName(meta.difficulty));
        reputation.Text = Locale.Number(meta.reputation, 0);
        stability.Text = Figures.Stability(meta.stability / 100);
        peaceProgress.Text = Locale.Percent(meta.peaceProgress);
        gameDateHeader.English = meta.isSpeedrun ? "Turn" : "Date";
        gamedate.Text = meta.isSpeedrun ? Locale.Number(meta.turn) : meta.DescribeDate();

        // Stays -1 if the region or the governor is not found. The line below then hides the
        // score, as it does for a best score of 0.
        int best = region != null && governor != null ? governor.GetBestSpeedrunForLevel(region) : -1;
        speedToBeat.Active = meta.isSpeedrun && best > 0;
        speedToBeat.Text = Locale.Text("Score to Beat: {0}", Locale.Number(best));
    }
}
