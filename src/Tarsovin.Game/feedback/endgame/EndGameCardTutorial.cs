/*
 * Shows the result of a finished tutorial and sends the player on from it. InitWithScoreCard
 * records the completed mode, decides whether training is over, and shows either the Next or the
 * Main Game button beside Exit. The three click handlers all go through Leave, which loads the
 * menu with the ExitData that names the next place. Completed modes are kept by Tutorial, not by
 * this card, so the order of calls in InitWithScoreCard matters.
 */
namespace vantor.ui;

/// <summary>
/// The page after a tutorial. Records the tutorial as completed, and offers the next one or a main game.
/// </summary>
public class EndGameCardTutorial : Card<GameOverWindow>
{
    public readonly Label result = Theme.Title().AlignCenter();
    public readonly Label endMessage = Theme.Paragraph().FontSize(Theme.Large).AlignCenter();
    public readonly Button nextButton;

    readonly Label firstStep = Theme
        .Paragraph("Start with a Main Game. Winning it opens Campaign.")
        .Muted()
        .AlignCenter();
    /// <summary>
    /// Takes the place of nextButton once training is over; InitWithScoreCard leaves exactly one of
    /// the two active.
    /// </summary>
    readonly Button mainGameButton;

    public EndGameCardTutorial() =>
        Theme
            .Panel(
                Row(Theme.Icon(MaterialIconKind.School, 128).Color(Tone.Accent)).AlignCenter(),
                result,
                endMessage,
                firstStep,
                Theme
                    .Actions(
                        Theme.QuietButton("Exit", OnClickExit),
                        nextButton = Theme.OkButton("Next", OnClickNext),
                        mainGameButton = Theme.OkButton("Main Game", OnClickMainGame)
                    )
                    .AlignCenter()
                    .Margin(0, 16, 0, 0)
            )
            .Named("EndGameCardTutorial")
            .Color(Theme.Dark)
            .Pad(64, 48)
            .Gap(16)
            .Width(Theme.DesktopOrTouch(880, 1360))
            .Anchor(Anchor.Center)
            .With(this);

    public void InitWithScoreCard(ScoreCard card)
    {
        // The tutorial mode comes from the parent's world, so the card must have a parent by now
        // or this throws.
        var mode = (parent ?? throw Unset.Link()).world.tutorial.mode;
        result.Text = Locale.Text("Congratulations!");
        // Must come before HasCompletedAllModes, which would otherwise not count the tutorial just
        // finished.
        Tutorial.CompleteMode(mode);
        App.sharedSettings.Save();
        Analytics.Kibana("tutorial_finished", [mode.ToString()]);

        // The Advanced tutorial ends the training by itself, whichever others are done.
        bool isTrained = Tutorial.HasCompletedAllModes() || mode == Tutorial.Mode.Advanced;
        nextButton.Active = !isTrained;
        mainGameButton.Active = isTrained;
        // In the touch menu, Campaign is always open.
        firstStep.Active = isTrained && App.IsNewPlayer && !FrontEnd.IsTouch;
        // Forget which are completed, so that this card offers the other tutorial again if the player repeats one.
        if (isTrained)
            Tutorial.ResetCompletedModes();
        // NextLesson is called only when the modes were not reset above, so GetNextMode still sees
        // what was completed.
        endMessage.Text = Praise(mode) + (isTrained ? CompletionText(mode) : NextLesson());
    }

    public void OnClickNext() => Leave(new ExitData(Tutorial.GetNextMode()));

    public void OnClickExit() => Leave(new ExitData(ExitData.Command.ShowHowToPlay));

    /// <summary>
    /// Opens the map selection. If there is a saved game, opens the Play page instead, which asks before overwriting
    /// it.
    /// </summary>
    public void OnClickMainGame() =>
        Leave(
            new ExitData(
                App.HasSavedGame(Constants.QuickSaveFilename)
                    ? ExitData.Command.ShowPlay
                    : ExitData.Command.ShowMapSelectScreen
            )
        );

    static void Leave(ExitData exit)
    {
        SoundController.Click();
        // Releases the pause before the menu loads, as EndStatsCard.Quit does.
        GlobalState.ForcedPause.Release();
        App.LoadMenu(exit);
    }

    static string Praise(Tutorial.Mode mode) =>
        mode switch
        {
            Tutorial.Mode.Civilian => Locale.Text(
                "Congratulations, you have successfully completed the Civilian tutorial."
            ),
            Tutorial.Mode.Military => Locale.Text(
                "Congratulations, you have successfully completed the Military tutorial."
            ),
            Tutorial.Mode.Advanced => Locale.Text("You're now ready to take on your first campaign!"),
            _ => "",
        };

    /// <summary>
    /// Praise already tells an Advanced player that they are ready, so nothing is added. The
    /// leading line break sets the text apart from Praise's.
    /// </summary>
    static string CompletionText(Tutorial.Mode mode) =>
        mode == Tutorial.Mode.Advanced ? "" : Locale.Text("\nYou are now ready for a full campaign.");

    static string NextLesson()
    {
        switch (Tutorial.GetNextMode())
        {
            case Tutorial.Mode.Civilian:
                return Locale.Text("\nComplete your training by taking the Civilian Tutorial next.");
            case Tutorial.Mode.Military:
                return Locale.Text("\nComplete your training by taking the Military Tutorial next.");
            default:
                // The page still shows the praise, only without a hint.
                Log.Warning("Unexpected tutorial mode returned from GetNextMode()!");
                return "";
        }
    }
}
