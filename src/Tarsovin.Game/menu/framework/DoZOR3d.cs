/*
 * Runs the desktop menu from start-up until a game is launched. On start it shows the home screen
 * first and then works through the pending exit data, which can lead straight on to another
 * screen. While a game is being set up, GoNextScenarioScreen and GoOnTo both ask FirstOpenStep
 * which choice is still open. The answer comes from the scenario in the shared launcher, so that
 * must be set before GoNextScenarioScreen is called. When no choice is left, the preloader is
 * shown, which starts the game once it is visible.
 */
namespace vantor.menu;

/// <summary>The desktop's menu: starting it, its keys and its pop-ups.</summary>
public partial class DoZOR3d : DoZOR
{
    /// <summary>
    /// Registered in WhenStarted and blanked in WhenDestroyed, so both must use the same key.
    /// </summary>
    const string GameModeSymbol = "{gameMode}";

    /// <summary>The steps of setting up a game, in order.</summary>
    public enum Step
    {
        /// <summary>
        /// FirstOpenStep compares steps with &lt;=, so the order of declaration decides which
        /// screens can still follow. A new step belongs at its place in the sequence, with a
        /// matching check there.
        /// </summary>
        Map,
        Governor,
        Advisers,
        Difficulty,
        Name,
    }

    protected override MenuScreen TutorialScreen => tutorialSelect;

    public override MenuScreen? GetScenarioRootScreen() => MenuScenariosBrowser;

    public override void GoNextScenarioScreen()
    {
        if (launcher.scenario == null)
        {
            Log.Warning("Cannot go to next scenario screen, launcher has no scenario!");
            return;
        }
        // With advisers disabled, FirstOpenStep passes over the staff screen, so the player gets
        // no chance to change an earlier selection there.
        if (!launcher.scenario.overview.enable_advisors)
            staffSelect.ForceWipePolaroids();
        GoForward(FirstOpenStep(Step.Map));
    }

    /// <summary>
    /// Opens a step. Steps that the scenario has already decided are skipped; if that leads to the name, no click is
    /// played.
    /// </summary>
    public void GoOnTo(Step step)
    {
        // May be a later screen than the one asked for, or the preloader if the scenario has
        // settled everything, including the name.
        var next = FirstOpenStep(step);
        if (next != nameSelect || step == Step.Name)
            SoundController.Click();
        GoForward(next);
    }

    public void GoCoopManual() => GoForwardWithSound(coopManual);

    public void GoVersusManual() => GoForwardWithSound(versusManual);

    public bool OnBackButton(ButtonEvents.Key key)
    {
        Log.Debug("Going back with sound");
        // Returning false leaves the key unhandled. The opacity test rejects presses while the top
        // screen is still fading in, so a quick second press cannot start another move during the
        // transition.
        if (!CanGoBack() || Top is not { allowBack: true, isOpen: true, canvasGroup.Opacity: >= 1 })
            return false;
        // Open settings take the key first, and the screen below stays where it is.
        if (settings.isOpen)
            settings.CloseWithPopup();
        else
            GoBackwardWithSound();
        return true;
    }

    public void GoScenarioCreator()
    {
        SoundController.Click();
        MenuPopup.Show(
            Locale.Text("Scenario Creator"),
            Locale.Text(
                "A scenario is a folder of text files. docs/scenarios.md in the game's folder shows how to write one. To have it listed under Local, put it in\n\n{0}",
                ScenarioSaver.GetScenarioSaveRoot()
            ),
            Locale.Text("Browse Local Files"),
            Locale.Text("OK"),
            _ => BrowseLocalFiles()
        );
    }

    public void GoComingSoon()
    {
        SoundController.Click();
        Ask.Choose(
            "Coming Soon",
            "<b>More Regions and Governors</b>\nRebuild a vast dam to prevent catastrophic floods in Azure Dam, deploy heavy tanks with the Tank Commander and more...\n\n"
                + "<b>Campaign Mode</b>\nConduct large - scale operations across multiple regions. Carefully manage resources and choose unique upgrades in a persistent world with all new conditions and threats.\n\n"
                + "<b>Co - Op and VS Multiplayer</b>\nTeam up to efficiently stabilise the region with friends or compete in the shadows to promote your own cause.\n\n"
                + "<b>Custom Scenario Creator</b>\nDevelop your own custom scenarios and share them with other players via Steam Workshop. Who said Nation Building was hard?\n\n"
                + "<b>And much more</b>\nIncluding daily challenges, speed runs, Mega-Brutal difficulty and Mac support.",
            ("Close", null),
            ("Send us feedback", () => GoForwardWithSound(contact))
        );
    }

    public static void checkDeprecatedCampaign()
    {
        // The pop-up depends on this result alone. Deleting the quick save as well does not affect
        // it.
        bool hadCampaign = App.DeleteSavedGame(Constants.CampaignFilename_deprecated);
        App.DeleteSavedGame(Constants.QuickSaveCampaignFilename_deprecated);
        if (hadCampaign)
            MenuPopup.Show(
                "Warning",
                "A Campaign save game from beta has been detected, unfortunately we had to delete it. This shouldn't happen again - sorry :("
            );
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
        buttonEvents.RegisterKeyDown(ButtonEvent.chat_interact, OnChatButton);
        Interface.WidthOrHeight = VantorResolution.ScalingFromCurrent();
        checkDeprecatedCampaign();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        ComputeAnimationPositions();
        // The root has to be in place before the exit data runs, because its handlers go forward
        // from here.
        ShowRoot(home);

        var records = TakeExitData();
        // One campaign record marks the whole batch. With two records of which only the second is
        // from a campaign, both end up marked, so a score card in the first does not offer the
        // tutorial either. This must happen before RunExitData.
        if (records.Exists(record => record.fromCampaign))
        {
            records.ForEach(record => record.fromCampaign = true);
            Log.Info("Exiting from a Campaign. Setting all ExitData to be Campaign ExitData");
        }
        SoundController.sharedInstance.ApplySettings(App.sharedSettings.audio);
        FindReturnedMatch(records);
        RunExitData(records);

        SoundController.sharedInstance.PlayMusic(Resources.Load<SoundClip>(SoundLibrary.MenuMusic), 0.5f);
        // Given as a function, so the text follows the launcher's current match. Without
        // multiplayer metadata it is empty.
        Locale.AddSymbol(
            GameModeSymbol,
            () => launcher.multiplayerMetadata is { } match ? Locale.Text(match.isCoop ? "Co-Op" : "Versus") : ""
        );
        ConnectToPlatform();
        ReturnFromMatch();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // Replaces the function that holds on to this menu, so that texts shown later do not read
        // the launcher of a destroyed menu.
        Locale.AddSymbol(GameModeSymbol, "");
    }

    // The player makes each choice that the scenario leaves open. In its settings, 0 means any map or difficulty. The
    // difficulty screen also has the cheats.
    MenuScreen FirstOpenStep(Step from)
    {
        // Null without a scenario, and then every step from the given one onwards counts as open.
        var scenario = launcher.scenario?.overview;
        if (from <= Step.Map && scenario is null or { scenario_map_selection: 0 })
            return mapSelect;
        if (from <= Step.Governor && scenario is null or { scenario_governor_selection: Governor.Type.Any })
            return partnerSelect;
        if (from <= Step.Advisers && scenario is null or { enable_advisors: true })
            return staffSelect;
        if (from <= Step.Difficulty && scenario is null or { difficulty: 0 } or { enable_cheats: true })
            return difficultySelect;
        // Reached when nothing earlier is open. For example, a scenario with map 3, any governor,
        // no advisers, difficulty 2, no cheats and a name gives partnerSelect from Step.Map, but
        // preloader from Step.Advisers. If its name were blank, the latter would be nameSelect.
        return string.IsNullOrWhiteSpace(scenario?.opname) ? nameSelect : preloader;
    }

    void BrowseLocalFiles()
    {
        Log.Debug("Browsing Local Files");
        // The flag is set only while GoForward runs, so the browser must read it during that call.
        // Later visits open normally.
        MenuScenariosBrowser.localTabOverride = true;
        GoForward(MenuScenariosBrowser);
        MenuScenariosBrowser.localTabOverride = false;
    }
}
