/*
 * Composes a message about the finished game and passes it, with a link, to a native share
 * function. GetEndGameMessage picks the text by kind of game and result, and GetShareUrl picks the
 * link. The three Go methods join the two through Share. The result is read from
 * world.playerScoreCard, which must be set before a message is asked for.
 */
namespace vantor.ui;

/// <summary>A short message about the result, written from the player's point of view, to post online.</summary>
public partial class SocialShareCard : GameOverCard
{
    /// <summary>
    /// {0} takes the game's name, {1} the message and {2} the region. GetShareUrl escapes each
    /// value before it goes in, because a raw space or ampersand would break the query.
    /// </summary>
    const string SharePath = "/tarsovin/share/generic?title={0}&description={1}&region={2}";

    /// <summary>
    /// Returns true with or without a layout; without one it only logs a warning, so a key press
    /// before initialisation does not throw.
    /// </summary>
    public override bool OnBackButton(ButtonEvents.Key key)
    {
        if (layout == null)
            Log.Warning("OnBackButton invoked on SocialShareCard which was never initialised.");
        else
            layout.Switch(GameOverWindow.EndPage);
        return true;
    }

    /// <summary>
    /// Throws if world.playerScoreCard is not set yet, because GetEndGameMessage takes the result
    /// from there.
    /// </summary>
    public void InitWithScoreCard(ScoreCard card) => description.Text = $"\"{GetEndGameMessage(hashtags: false)}\"";

    /// <summary>After an ordinary defeat, the text is chosen at random on every call.</summary>
    /// <param name="hashtags">Whether to add the game's hashtag. The message about a challenge always has it.</param>
    public string GetEndGameMessage(bool hashtags)
    {
        var card = world.playerScoreCard ?? throw Unset.Link();
        // Challenges are tested first, so a launch that is both a challenge and a scenario gets
        // the challenge text. After that come scenarios, then defeats, then victories.
        if (launch.isChallenge)
            return Locale.Text(ChallengeText(card.gameWin)) + " " + Addresses.Hashtag;

        string text;
        // The scenario's translated title, in the quotation marks of the current language, fills
        // {0}. Named placeholders such as {operation} are not supplied here; they are left in the
        // text for Locale.Text.
        if (launch.scenario is { } scenario)
            text = Locale.Text(
                ScenarioText(card.gameWin),
                Locale.SingleQuoteStart() + Locale.Text(scenario.meta.title) + Locale.SingleQuoteEnd()
            );
        else if (!card.gameWin)
            text = Locale.Text(DefeatText());
        else
            text =
                Locale.Text(VictoryText(card)) + " " + (launch.isSpeedrun ? "" : Locale.Text(Verdict(card.authority)));
        return hashtags ? text + " " + Addresses.Hashtag : text;
    }

    /// <summary>
    /// A custom scenario links to the Scenario Creator page, which matches the invitation in
    /// ScenarioText, and carries no message. Other games put the message and region in the query.
    /// The region is lowered with the invariant culture so that the player's language, Turkish for
    /// example, cannot change its letters.
    /// </summary>
    public string GetShareUrl() =>
        launch.isCustomScenario
            ? Addresses.ScenarioCreatorURL
            : Addresses.ShareRootURL
                + string.Format(
                    SharePath,
                    Utils.EscapeUrlParameters("Tarsovin"),
                    Utils.EscapeUrlParameters(GetEndGameMessage(hashtags: false)),
                    Utils.EscapeUrlParameters(launch.meta.ident.ToLowerInvariant())
                );

    public void GoFacebook() => Share(NativeTools.FacebookShare, hashtags: false);

    public void GoTwitter() => Share(NativeTools.TwitterShare, hashtags: true);

    public void GoGeneric() => Share(NativeTools.GenericShare, hashtags: true);

    /// <summary>
    /// The limits are tested from the top and are exclusive: 60.5 gives the President line, exactly
    /// 60 gives the film, and exactly 10 falls through to the arrest.
    /// </summary>
    internal static string Verdict(float reputation) =>
        reputation switch
        {
            > 60 => "Next step - I'm running for President!",
            > 40 => "Now someone is making a film about me!",
            > 15 => "Now someone is writing a book about me!",
            > 10 => "Unfortunately, no one likes me",
            _ => "Unfortunately, everyone hates me and I've been arrested!",
        };

    static string ChallengeText(bool won) =>
        won
            ? "Operation {operation} was a glorious success. My score was {SCORE} for this week's {challenge_type}"
            : "Operation {operation} was a deeply humiliating failure. I failed this week's {challenge_type}";

    /// <summary>
    /// Fleeing has a chance of 0.3. The second draw splits the remaining 0.7 evenly, so hiding and
    /// prison get 0.35 each.
    /// </summary>
    static string DefeatText()
    {
        if (Utils.Chance(0.3f))
            return "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've had to flee the country.";
        return Utils.Chance(0.5f)
            ? "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've had to go into hiding."
            : "My operation, {operation} failed to defeat the Insurgency. My reputation is destroyed and I've been locked up.";
    }

    /// <summary>
    /// The record flag counts only in a speed run; the first arm ignores it. GetEndGameMessage adds
    /// a verdict on the player's reputation only when the game was not a speed run.
    /// </summary>
    string VictoryText(ScoreCard card) =>
        (launch.isSpeedrun, card.new_best_speed) switch
        {
            (false, _) => "My operation, {operation} defeated the Insurgency and stabilised the region.",
            (true, true) =>
                "I've beaten my Speed Run record in Tarsovin with My Operation, {operation}, in {region} in {turns} turns.",
            (true, false) =>
                "I failed by {negturns} turns to beat my Speed Run record in Tarsovin. My Operation, {operation}, stabilised {region} in {turns} turns.",
        };

    /// <summary>
    /// The four arms cover every pair of result and scenario kind, and each needs {0} for the
    /// title. Only custom scenarios invite the reader to make one.
    /// </summary>
    string ScenarioText(bool won) =>
        (won, launch.isCustomScenario) switch
        {
            (true, true) =>
                "My operation, {operation} succeeded in the {0} scenario in Tarsovin. Make your own, in the Scenario Creator!",
            (true, false) => "My operation, {operation} succeeded in the {0} scenario in Tarsovin.",
            (false, true) =>
                "My operation, {operation} failed the {0} scenario in Tarsovin. Make your own, in the Scenario Creator!",
            (false, false) => "My operation, {operation} failed the {0} scenario in Tarsovin.",
        };

    /// <summary>
    /// Passes the text first and the link second, and ignores the int that comes back. The message
    /// is composed at the click, not taken from the label.
    /// </summary>
    void Share(Func<string, string, int> through, bool hashtags)
    {
        SoundController.Click();
        through(GetEndGameMessage(hashtags), GetShareUrl());
    }
}
