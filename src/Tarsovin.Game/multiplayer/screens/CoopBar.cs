/*
 * Shows the progress of a co-op campaign as a row of diamonds. The bar stays hidden until
 * PopulateAndShow, which hands the record and the number of wins to ChangePopulatedData; that
 * gives each diamond either a fixed look or the role of current stage. A current diamond holds a
 * timer, and EachFrame uses it to blink until SetDifficulty removes it.
 */
namespace vantor.ui;

/// <summary>The nine stages of a co-op campaign, each with the difficulty on which it was won.</summary>
public class CoopBar : Component
{
    /// <summary>
    /// Stages are labelled from 1 but stored from 0, so the number of wins is also the index of the
    /// next stage to play.
    /// </summary>
    public readonly CoopDiamond[] diamonds =
    [
        .. Enumerable.Range(1, CoopCampaignManager.Stages).Select(stage => new CoopDiamond(stage)),
    ];

    public CoopBar() => Row(diamonds.Select(diamond => diamond.Node)).Gap(4).AlignMiddle().Inactive().With(this);

    public void PopulateAndShow(GameSettings.CoopProgress record, int wins)
    {
        Node.Active = true;
        ChangePopulatedData(record, wins);
    }

    public void ChangePopulatedData(GameSettings.CoopProgress record, int wins)
    {
        // A record of another length leaves the diamonds as they were. Beyond this point, every
        // diamond has an entry.
        if (record.difficulties.Length != diamonds.Length)
            return;
        // With nine stages, this needs 8 wins and a last stage that has been won. An earlier
        // current stage blinks its outline even if the record has a difficulty for it. With 9
        // wins, no diamond is current.
        bool isReplayingLast = wins == diamonds.Length - 1 && record.difficulties[^1] != Difficulty.NeverWonGame;
        foreach (var (stage, diamond) in diamonds.Index())
            if (stage != wins)
                diamond.SetDifficulty(record.difficulties[stage]);
            else if (isReplayingLast)
                diamond.MakeCurrentLevelWithDifficulty(record.difficulties[stage]);
            else
                diamond.MakeCurrentLevel();
    }

    public void Hide() => Node.Active = false;
}

/// <summary>One stage. The current one blinks.</summary>
public class CoopDiamond : Component
{
    const float Size = 48;

    public readonly StateSprite diamondState = new(Theme.Picture().Fill());

    readonly Image currentCanvas = Theme.Icon(MaterialIconKind.RhombusOutline, Size).Color(Theme.Gold);
    readonly Widget frame;
    Timer? flashTimer;

    /// <summary>
    /// Whether the current stage has been won before. Then its picture blinks, and otherwise its outline.
    /// </summary>
    bool isCurrentDifficulty;

    public CoopDiamond(int stage)
    {
        // The state names are the difficulty numbers as text, and SetDifficulty must build the
        // same text to find them.
        for (int difficulty = Difficulty.Casual; difficulty <= Difficulty.MegaBrutal; difficulty++)
            diamondState.State($"{difficulty}", Resources.Load<Picture>(Insignia.OfStage(difficulty)));
        frame = Stack(
                Theme.Icon(MaterialIconKind.Rhombus, Size).Color(Tone.Track),
                Theme.Figure($"{stage}").FontSize(Theme.Small).Muted().Centered(),
                diamondState,
                currentCanvas
            )
            .Size(Size)
            .With(this);
        // Must follow the assignment of frame, because it sets the tooltip there.
        SetDifficulty(Difficulty.NeverWonGame);
    }

    public bool isCurrent => flashTimer != null;

    /// <summary>
    /// Also ends the role of current stage by dropping the timer and hiding the outline.
    /// </summary>
    public void SetDifficulty(int difficulty)
    {
        (flashTimer, currentCanvas.Opacity) = (null, 0);
        bool isWon = diamondState.Node.Active = difficulty != Difficulty.NeverWonGame;
        frame.Tooltip(isWon ? Difficulty.ByName(difficulty) : null);
        if (isWon)
            diamondState.SwitchState($"{difficulty}");
    }

    public void MakeCurrentLevel()
    {
        MakeCurrentLevelWithDifficulty(Difficulty.NeverWonGame);
        // Has to come after the call, which sets the opacity to 0 through SetDifficulty.
        currentCanvas.Opacity = 1;
    }

    public void MakeCurrentLevelWithDifficulty(int difficulty)
    {
        // Must run before the timer is created, because it clears the timer.
        SetDifficulty(difficulty);
        isCurrentDifficulty = difficulty != Difficulty.NeverWonGame;
        flashTimer = new(1, TimerType.GUI, autostart: true);
    }

    protected override void EachFrame()
    {
        // Also returns for a diamond without a timer, since null is not true.
        if (flashTimer?.Elapsed() != true)
            return;
        flashTimer.Restart();
        if (isCurrentDifficulty)
            diamondState.Node.Active = !diamondState.Node.Active;
        else
            currentCanvas.Opacity = currentCanvas.Opacity == 1 ? 0 : 1;
    }
}
