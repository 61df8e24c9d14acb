/*
 * Fills the score card from a finished game and handles its buttons. Init has to run first: it
 * stores the launch data and the score that the sharing and replay methods read later, and writes
 * the results into the controls. The three share buttons meet in Share, which builds the message
 * and the URL. The other two lead on to the map selection or, with the stored launch data, back
 * into the same game.
 */
namespace vantor.menu;

/// <summary>The score card of a finished game, with buttons to share it and to continue.</summary>
public partial class MenuEndGame3d : MenuScreen3d
{
    /// <summary>
    /// Null until Init. It is needed after the results are shown, for the share URL and for Play
    /// Again.
    /// </summary>
    public LaunchData? launchData;
    public ScoreCard? scoreCard;

    public void Init(LaunchData launch, ScoreCard card)
    {
        launchData = launch;
        scoreCard = card;
        verdict.Need<Label>().English = card.gameWin ? "STABILISED" : "FAILED";
        verdict.Dye(card.gameWin ? Theme.InkOnPaper.Good : Theme.InkOnPaper.Bad);
        scoreTitle.Text = Locale.Text("Operation {operation}");
        // The message is drawn once here, so after a defeat the quoted sentence stays the same
        // until the next Init.
        socialDescription.Text = $"\"{GetEndGameMessage(withHashtags: false)}\"";
        negotiationPeacePerc.Text = Locale.Percent(card.negotiation_peace_perc);
        govSupporterPerc.Text = Locale.Percent(card.gov_supporter_perc);
        stabilityPerc.Text = Locale.Percent(card.stability_perc);
        turns.Text = Locale.Number(card.gameturn, 0);
        turnsLine.GetInChildren<Label>()?.Text = EndStatsCard.TurnsInMonths(card.gameturn);
        authority.Text = Locale.Number(card.authority, 0);
        // If cheats were used, this notice takes the place of the difficulty's name.
        difficulty.Text = Locale.Text(card.cheats ? "Cheats active" : Difficulty.ByName(card.difficulty));
        totalScore.Text = Locale.Text("Total Points: {0}", Locale.Number(card.score, 0));
        // Only a lost game can be replayed from here; Next Level stays in both cases.
        replayButton.Active = !card.gameWin;
        ShowStars(card);

        // Icons are appended below, so without this a second Init would leave those of the
        // previous game in the row.
        staffIcons.DestroyChildren();
        // Filters the full staff list and sorts by ordinal, so the order inside launch.staff does
        // not affect the icons.
        var hired = Staff.All.Where(adviser => launch.staff.Contains(adviser)).OrderBy(adviser => adviser.ordinal);
        foreach (var adviser in hired)
            staffIcons.Add(
                Theme
                    .Hexagon(64, Theme.Picture(adviser.image).Size(40).Anchor(Anchor.Center))
                    .Color(Staff.GetColor(adviser))
            );
        governor.ShowAtOnce(launch.partner ?? Partner.Default);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => playbackControls.Active = true;

    /// <summary>After a defeat, the text is chosen at random on every call.</summary>
    public string GetEndGameMessage(bool withHashtags)
    {
        if (scoreCard == null)
        {
            Log.Error("Score card is not initialised!");
            return "SCORECARD ERROR";
        }
        string suffix = withHashtags ? " " + Addresses.Hashtag : "";
        return (scoreCard.gameWin ? VictoryText(scoreCard.authority) : DefeatText()) + suffix;
    }

    public string GetShareUrl() => DovrexUtils.GetShareUrl(launchData, GetEndGameMessage(withHashtags: false));

    public void GoFacebook() => Share(DovrexUtils.FacebookShare, withHashtags: false);

    public void GoTwitter() => Share(DovrexUtils.TwitterShare, withHashtags: true);

    public void GoGeneric() => Share(DovrexUtils.ShareGeneric, withHashtags: true);

    public void GoNextLevel() => mainMenu.GoForwardWithSound(mainMenu.mapSelect);

    /// <summary>
    /// Sets the launcher before opening the preloader, so that the stored launch data is in place
    /// when that screen opens. Without launch data it logs a warning and stays on the score card.
    /// </summary>
    public void GoPlayAgain()
    {
        if (launchData == null)
        {
            Log.Warning("ExitData is not initialised, cannot replay game!");
            return;
        }
        mainMenu.launcher = launchData;
        mainMenu.GoForwardWithSound(mainMenu.preloader);
    }

    static string VictoryText(float reputation) =>
        Locale.Text("My operation, {operation} defeated the Insurgency and stabilised the region.")
        + " "
        + Locale.Text(SocialShareCard.Verdict(reputation));

    /// <summary>
    /// The second draw happens only if the first fails. The chances are thus 30% for fleeing, 0.7 ×
    /// 0.5 = 35% for hiding and the remaining 35% for being locked up.
    /// </summary>
    static string DefeatText() =>
        Locale.Text(
            Utils.Chance(0.3f)
                ? "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've had to flee the country."
            : Utils.Chance(0.5f)
                ? "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've had to go into hiding."
            : "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've been been locked up."
        );

    void Share(Action<string, string> share, bool withHashtags)
    {
        SoundController.Click();
        share(GetEndGameMessage(withHashtags), GetShareUrl());
    }

    /// <summary>
    /// Places count from 0, so with 2 stars earned, places 0 and 1 are filled and the rest are
    /// outlines. The tone depends on victory alone, not on the number earned.
    /// </summary>
    void ShowStars(ScoreCard card)
    {
        int earned = EndStatsCard.StarsEarned(card.gameWin, card.score, card.difficulty);
        foreach (var (place, star) in stars.Index())
        {
            star.Picture = Theme.Glyph(place < earned ? MaterialIconKind.Star : MaterialIconKind.StarOutline);
            star.Tone = card.gameWin ? Tone.Accent : Tone.Track;
        }
    }
}
