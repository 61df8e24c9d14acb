/*
 * Leads from the menu's first page to the other screens, and asks before it opens a web link or
 * exits. Multiplayer takes several steps: GoMultiplayer has the sign-in pop-up run CheckAccount,
 * which shows a loading pop-up, connects to the hub and then starts the ban request. That request
 * ends in OnMultiplayerBanListResponse or OnMultiplayerBanListError, and the player moves on only
 * if not banned. The pop-up and the routine are kept in fields so that a cancelled check can be
 * stopped at either stage.
 */
namespace vantor.menu;

/// <summary>The first screen of the desktop's menu.</summary>
public partial class MenuHome3d : MenuScreen3d
{
    /// <summary>
    /// Set only after the hub has connected, so it does not yet stand for this check while the
    /// connection is being made.
    /// </summary>
    Routine? banCheckCoroutine;
    /// <summary>
    /// Also serves as the mark of the current check: a hub reply that belongs to another pop-up is
    /// dropped.
    /// </summary>
    MenuPopup? multiplayerBanCheckPopup;

    public override void WillShowFirstTime() => LoadFlags();

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Clears the active campaign on each return here, because the difficulty screen takes a
        // non-null campaign to mean that one is being created.
        mainMenu.activeCampaign = null;
        loadGameButton.Interactable = SavedGames.HasAnyToLoad() || Campaign.HasSavedGame(Constants.CampaignFilename);
    }

    public void GoSinglePlayer() => mainMenu.GoForwardWithSound(mainMenu.singlePlayer);

    public void GoLoad() => mainMenu.GoForwardWithSound(mainMenu.load);

    public void GoSettings() => mainMenu.GoForwardWithSound(mainMenu.settings);

    public void GoHelpAndInfo() => mainMenu.GoForwardWithSound(mainMenu.helpInfo);

    public void GoStatsAndLeaderboards() => mainMenu.GoForwardWithSound(mainMenu.highScore);

    public static void GoFacebook() => ConfirmLink(Addresses.FacebookURL);

    public static void GoTwitter() => ConfirmLink(Addresses.TwitterURL);

    public static void GoDiscord() => ConfirmLink(Addresses.DiscordInviteURL);

    public static void GoCampaignFeedback() => ConfirmLink(Addresses.CampaignFeedbackURL);

    public static void GoExit() =>
        Ask.Choose("Exiting game", "Are you sure?", ("No", null), ("Yes", ProgressAlerts.Exit));

    public void GoMultiplayer() => SignInPopup.Require(CheckAccount);

    public void OnMultiplayerBanListResponse(bool banned)
    {
        CloseBanCheckPopup();
        if (banned)
            MenuPopup.Show(
                Locale.Text("Player banned"),
                Locale.Text("You have been banned.") + "\n" + SteamManager.Profile.AddressInUse,
                Locale.Text("Close")
            );
        else
            mainMenu.GoForwardWithSound(mainMenu.multiGameModeSelect);
    }

    public void OnMultiplayerBanListError(string message)
    {
        CloseBanCheckPopup();
        Ask.Tell(
            "Failed to retrieve player data",
            "Unable to validate account permissions. Please try again later.",
            "Close"
        );
        Log.Error("{0}", message);
    }

    /// <summary>
    /// Covers both stages of the check. Closing the pop-up clears its field, so a pending hub reply
    /// is ignored, and stopping the routine ends a ban request that is already running.
    /// </summary>
    public void CancelMultiplayerBanCheck()
    {
        CloseBanCheckPopup();
        StopRoutine(banCheckCoroutine);
        banCheckCoroutine = null;
    }

    static void ConfirmLink(string address)
    {
        SoundController.Click();
        Ask.Tell(
            "Do you want to continue?",
            "This will minimise the game and open your web browser. Click 'Yes' to continue.",
            "Yes",
            () => Utils.OpenUrl(address)
        );
    }

    void CheckAccount()
    {
        var popup = multiplayerBanCheckPopup = MenuPopup.Show(
            MenuPopup.FindRoot(),
            null,
            Locale.Text("Validating account permissions"),
            Locale.Text("Cancel"),
            closeAction: _ => CancelMultiplayerBanCheck(),
            template: MenuPopup.LoadingTemplate
        );
        SteamManager.Hub.Connect(fault =>
        {
            // A reply can arrive after the player has cancelled, when the field is null, or has
            // started a second check, when it holds a newer pop-up. Going on would start a request
            // that nobody waits for.
            if (IsGone || popup != multiplayerBanCheckPopup)
                return;
            if (fault == HubFault.None)
            {
                banCheckCoroutine = StartRoutine(
                    BanListRequestHandler.GetBanStatus(
                        Lobbies.LocalUser,
                        OnMultiplayerBanListResponse,
                        OnMultiplayerBanListError
                    )
                );
                return;
            }
            CloseBanCheckPopup();
            MenuPopup.Show(
                Locale.Text("Cannot connect to multiplayer"),
                string.Join(
                    '\n',
                    Locale.Text("You are currently offline."),
                    Locale.Text("{0}", SteamManager.Profile.AddressInUse),
                    fault.Explain()
                ),
                Locale.Text("Change hub"),
                Locale.Text("Close"),
                _ => SignInPopup.Show(CheckAccount)
            );
        });
    }

    void CloseBanCheckPopup()
    {
        if (multiplayerBanCheckPopup.Exists())
        {
            // Otherwise, closing the pop-up would cancel the check.
            multiplayerBanCheckPopup.ConfigureCloseButton(null);
            multiplayerBanCheckPopup.Close();
        }
        // Cleared even if the pop-up no longer exists, since CheckAccount compares against this
        // field.
        multiplayerBanCheckPopup = null;
    }
}
