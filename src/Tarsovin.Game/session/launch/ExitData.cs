namespace vantor.game;

/// <summary>An instruction or a message that a game leaves for the next start of the menu.</summary>
[Serializable]
public class ExitData
{
    public enum Command
    {
        DoNothing = 0,
        ShowMapSelectScreen = 1,
        ShowHowToPlay = 2,
        ShowSpecialMapSelectScreen = 4,
        ShowEndGameScreen,
        ShowCampaignOverview,
        ShowCampaignLoad,
        ShowMultiplayerModeSelectScreen,
        ShowMultiplayerLobbyScreen,
        ShowMultiplayerDisconnect,
        ShowChallengeSelect,
        ShowChallengeNotificationPopup,
        ShowScenarioBrowser,
        ShowScenarioRating,
        ShowPlay,
    }

    const int NoAdviser = -1;

    /// <summary>The records that the menu will handle at its next start.</summary>
    public static List<ExitData> setup
    {
        get => ProgramRun.Current.exitData;
        set => ProgramRun.Current.exitData = value;
    }

    public Tutorial.Mode autoStartTutorial;
    public LaunchData? launchData;
    public Unlockable unlockable;
    public bool fromCampaign;
    public int adviser = NoAdviser;
    public Command command;
    public ScoreCard? scoreCard;
    public string? popupTitle;
    public string? popupDescription;
    public string? popupImage;
    public Command popupCommand;
    public string? popupButton;
    public ulong scenarioPublishID;
    public MetaVariables.OfficialScenario officialScenario;
    public string scenarioTitle = "";

    public Staff? staffMember => adviser == NoAdviser ? null : Staff.FindByOrdinal(adviser);

    /// <summary>Whether this is a message that the player must not miss, even if the program is closed first.</summary>
    public bool IsNews => adviser != NoAdviser || popupTitle != null;

    public ExitData(Tutorial.Mode tutorial) => autoStartTutorial = tutorial;

    public ExitData(Command command, bool fromCampaign = false) =>
        (this.command, this.fromCampaign) = (command, fromCampaign);

    /// <summary>
    /// Starts the last game again, without the perks that its initiatives had added, or starts a new scenario.
    /// </summary>
    public ExitData(LaunchData launchData)
    {
        this.launchData = launchData;
        launchData.perks.RemoveAll(perk => perk.ComesWithInitiative);
        launchData.ReadScenarioAgain();
    }

    public ExitData(ScoreCard scoreCard) => this.scoreCard = scoreCard;

    public ExitData(LaunchData launchData, ScoreCard scoreCard, Command command)
    {
        this.launchData = launchData;
        this.scoreCard = scoreCard;
        this.command = command;
    }

    public ExitData(Unlockable unlockable) => this.unlockable = unlockable;

    public ExitData(Staff staffMember) => adviser = staffMember.ordinal;

    public ExitData(
        string title,
        string description,
        string button,
        string? image = null,
        Command command = Command.DoNothing
    )
    {
        popupTitle = title;
        popupDescription = description;
        popupButton = button;
        popupImage = image;
        popupCommand = command;
    }
}
