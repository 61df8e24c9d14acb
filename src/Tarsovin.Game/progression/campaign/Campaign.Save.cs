/*
 * Writes a campaign to its file and reads it back. Serialize works in both directions: it visits
 * the fields in one fixed order and either stores or replaces each of them, so both directions
 * must keep the same order. If Save fails, it keeps the campaign in Unwritten, and LoadFromSave
 * then returns that instance instead of reading the file, until a later Save succeeds or
 * DeleteSave clears it. Data that older files lack needs a version check, as the removed perks
 * have.
 */
namespace vantor.game;

public partial class Campaign
{
    /// <summary>The campaign whose latest state is only in memory, because it could not be written.</summary>
    public static Campaign? Unwritten
    {
        get => ProgramRun.Current.unwrittenCampaign;
        private set => ProgramRun.Current.unwrittenCampaign = value;
    }

    /// <summary>
    /// A campaign that is only in memory counts as saved, whatever the filename, because
    /// LoadFromSave can return it.
    /// </summary>
    public static bool HasSavedGame(string filename) => Unwritten != null || App.HasSavedGame(filename);

    /// <summary>
    /// Returns null if there is no campaign or it cannot be read. Keeps a copy of an unreadable file, because
    /// <see cref="ShowCorruptionError"/> may delete it.
    /// </summary>
    public static Campaign? LoadFromSave(string filename)
    {
        if (Unwritten is { } latest)
        {
            // Serialize does not store these flags, but the instance in memory still has those of
            // its last game, so they are cleared here.
            latest.justWon = latest.justLost = false;
            return latest;
        }
        if (!HasSavedGame(filename))
            return null;
        try
        {
            // If the constructor throws, the loader is disposed before the catch block runs, so it
            // is no longer open when the file is backed up.
            using var loader = new LoadContext(filename);
            return new Campaign(filename, loader);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Could not load the campaign: {0}", exception.Message);
            App.BackUpUnreadableFile(filename);
            return null;
        }
    }

    /// <summary>Also deletes the quick save of the current game.</summary>
    public static bool DeleteSave(string savefile)
    {
        // Without this, HasSavedGame and LoadFromSave would still offer the deleted campaign from
        // memory.
        Unwritten = null;
        // The result is about the campaign's file only. Whether there was a quick save is not
        // reported.
        bool existed = App.DeleteSavedGame(savefile);
        App.DeleteSavedGame(Constants.QuickSaveCampaignFilename);
        return existed;
    }

    /// <param name="canDelete">Whether to delete the campaign and return to the main menu.</param>
    public static void ShowCorruptionError(DoZOR mainMenu, bool canDelete)
    {
        MenuPopup.Show(
            Locale.Text("Loading failure"),
            Locale.Text("The saved game is corrupted. Sorry about that - it shouldn't happen again :("),
            Locale.Text(canDelete ? "Okay" : "Close")
        );
        if (!canDelete)
            return;
        DeleteSave(Constants.CampaignFilename);
        mainMenu.GoBackToRoot();
    }

    public bool Delete() => DeleteSave(savefile);

    /// <summary>
    /// Before the first map is completed, a quick save is enough to count.
    /// </summary>
    public bool CampaignHasSaveOrCompletedGauntlet() => GetNumCompleted() > 0 || CampaignQuickSave.Exists;

    /// <summary>Shows an error message if it fails.</summary>
    public bool Save()
    {
        bool isWritten = Write();
        if (!isWritten && hasLost)
        {
            // A lost campaign must not continue after a restart. Deleting its file works on a full disk, and may free
            // enough space.
            Delete();
            isWritten = Write();
        }
        // Must follow the retry, because Delete clears Unwritten. If the second write fails too,
        // the campaign is put back here.
        Unwritten = isWritten ? null : this;
        if (!isWritten)
            ProgressAlerts.ReportWriteFailure(isGame: true);
        else if (CampaignQuickSave.IsOfFinishedMap(this))
            CampaignQuickSave.Delete(); // It was kept in case the result could not be written.
        return isWritten;
    }

    bool Write() => App.WriteSave(savefile, isQuitting: false, () => [this]);

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("campaign");
        context.Serialize(ref guid);
        context.Serialize(ref needPlayerPerkMinor);
        context.Serialize(ref needPlayerPerkMajor);
        context.Serialize(ref needRebelPerk);
        context.Serialize(ref campaignName);
        context.Serialize(seenPlayerPerks);
        context.Serialize(ref hasLost);
        context.Serialize(ref perkOdds);
        // The array from the file has just replaced perkOdds, and may be too short for the idents
        // of the present perks.
        if (phase == Phase.Loading)
            MakeRoomForNewPerks();
        context.Serialize(ref difficulty);
        SerializeNarratives(context);
        context.Serialize(ref only_halvesk);
        context.Serialize(ref the_art_of_war);
        context.Serialize(ref honesty_is_the_best_policy);
        context.Serialize(ref arbitrary_deadline);
        context.IfTrueDuringSave(minimapPreset != null, () => SerializeMinimap(context));

        // The stages must come before the selection, which is stored as a guid and looked up among
        // the loaded gauntlets.
        SerializeStages(context, phase);
        SerializeSelection(context);
        Perk.Serialize(context, version, phase, playerPerkPool);
        Perk.Serialize(context, version, phase, rebelUnlockedPerks);
        Perk.Serialize(context, version, phase, playerUnlockedPerks);
        // Older files do not contain these two lists. Reading them anyway would consume the data
        // that belongs to partnersPlayed and the fields after it.
        if (version >= SerializationVersion.V16)
        {
            Perk.Serialize(context, version, phase, removedPlayerPerks);
            Perk.Serialize(context, version, phase, removedRebelPerks);
        }
        context.Serialize(partnersPlayed);
        context.Serialize(staffPlayed);
        context.Serialize(staffSelected);
        hasUnseenRebelPerk = context.OptionalChapter("UnseenRebelPerk", isNeeded: hasUnseenRebelPerk);
    }

    void MakeRoomForNewPerks()
    {
        // The array is indexed by ident, so a highest ident of 40 needs 41 entries.
        int needed = Perk.ComputeMaxIdent() + 1;
        if (perkOdds.Length >= needed)
            return;
        Log.Info(
            "Increasing the size of perkOdds from {0} to {1}. This happens if new perks are added into the game and an older campaign save is loaded.",
            perkOdds.Length,
            needed
        );
        // Keeps the weights from the file. The added entries are 0.
        Array.Resize(ref perkOdds, needed);
    }

    void SerializeNarratives(Context context)
    {
        // The enums pass through int locals. On loading, the locals receive the stored numbers and
        // are cast back below; on saving, the same values are assigned again.
        var (decision, story) = ((int)d_narrative_enabled, (int)e_narrative_enabled);
        context.Serialize(ref d_narrative_size);
        context.Serialize(ref d_narrative_turn);
        context.Serialize(ref d_narrative_map);
        context.Serialize(ref decision);
        context.Serialize(ref e_narrative_map);
        context.Serialize(ref e_narrative_turn);
        context.Serialize(ref story);
        d_narrative_enabled = (DecisionNarrative)decision;
        e_narrative_enabled = (EventNarrative)story;
    }

    void SerializeMinimap(Context context)
    {
        string name = minimapPreset ?? "";
        context.Serialize(ref name);
        minimapPreset = name;
    }

    void SerializeStages(Context context, Phase phase)
    {
        // On saving, the count is the list's own; on loading, it comes from the file, and an empty
        // item is added before each read. The list must be empty when loading starts, or
        // presets[i] would not be the item just added.
        for (int i = 0, count = context.SerializeCount(presets.Count); i < count; i++)
        {
            if (phase == Phase.Loading)
                presets.Add(new());
            context.Serialize(presets[i]);
        }
        for (int i = 0, count = context.SerializeCount(gauntlets.Count); i < count; i++)
        {
            if (phase == Phase.Loading)
            {
                Log.Debug(
                    "Restoring gauntlet {0} of {1}. There are now {2} gauntlets loaded.",
                    i + 1,
                    count,
                    gauntlets.Count + 1
                );
                gauntlets.Add(new(this));
            }
            context.Serialize(gauntlets[i]);
        }
    }

    void SerializeSelection(Context context)
    {
        // On loading, the stored guid replaces this value.
        var selected = gauntlet?.guid ?? Guid.Empty;
        if (!context.IfTrueDuringSave(gauntlet != null, () => context.Serialize(ref selected)))
            Log.Error("Saving or loading campign without a selected gauntlet. Using first instead.");
        else if (FindGauntlet(selected) == null)
            Log.Warning("Could not find gauntlet with guid '{0}'. Using first instead.", selected);
        // Runs on saving too, so a campaign without a selection gets its first gauntlet then. The
        // result is null only if there are no gauntlets.
        gauntlet = FindGauntlet(selected) ?? gauntlets.FirstOrDefault();
    }
}
