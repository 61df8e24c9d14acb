/*
 * Ties cards to challenges by position: card i shows weeklyChallenges[i], and clicking it passes i
 * to SelectChallenge. Reinitialise fills the cards when the screen is about to appear and again
 * when the countdown reports new challenges. A click selects the challenge and then opens the
 * overview. The two subclasses supply the kind of card and the layout, and the touch one also
 * fills the extra widgets of its cards.
 */
namespace vantor.menu;

/// <summary>Shows the week's two challenges, and how much time is left to play them.</summary>
public abstract class MenuChallengeDifficultySelect : MenuScreen
{
    public readonly ChallengeDifficultySelectPanel[] difficultySelectPanels;
    public readonly ChallengeModeInfo countdown;

    protected MenuChallengeDifficultySelect(DoZOR doZOR, Func<int, ChallengeDifficultySelectPanel> newPanel)
        : base(doZOR)
    {
        // The order must match that of weeklyChallenges. A card gets its difficulty name and
        // emblem here but its challenge by position, so a swap would put the wrong title on both.
        difficultySelectPanels = [newPanel(Difficulty.Normal), newPanel(Difficulty.Brutal)];
        foreach (var panel in difficultySelectPanels)
            panel.button.OnClick(() => SelectDifficultyPanel(panel));
        countdown = new ChallengeModeInfo(this);
        countdown.OnChallengeSeedUpdated += Reinitialise;
    }

    protected Widget Header => Row(Theme.Title("Weekly Challenge").Grow(), countdown).Gap(24).AlignMiddle();

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Cancels an earlier DisableFowardAnimation, which thus lasts until the screen is next
        // shown.
        animateForward = true;
        Reinitialise();
    }

    public void Reinitialise()
    {
        // Without any challenges this logs the mismatch and leaves the cards unchanged.
        var challenges = doZOR.challengeManager.weeklyChallenges ?? [];
        if (challenges.Length != difficultySelectPanels.Length)
            Log.Error(
                "Challenge difficulty panel count ({0}) not equal to number of weekly challenges ({1})",
                difficultySelectPanels.Length,
                challenges.Length
            );
        // Zip pairs only as far as both go: with one challenge, the first card is filled and the
        // second is left alone.
        foreach (var (panel, launch) in difficultySelectPanels.Zip(challenges))
        {
            panel.Reset();
            InitialisePanel(panel, launch);
        }
    }

    public virtual void InitialisePanel(ChallengeDifficultySelectPanel panel, LaunchData launch)
    {
        panel.levelPreview.Picture = Resources.Load<Picture>(launch.meta.preview_image);
        panel.adviserPreview.Picture = launch.partner?.GetImage();
        panel.levelPreview.Mirror(launch.flipMap);
        // Stays hidden when the launch data has no challenge, as well as when the challenge is not
        // completed.
        panel.trophyIcon.Active = launch.challenge is { isCompleted: true };
        panel.operationName.Text = Locale.Text(launch.operationName).ToUpperInvariant();
        var wins = settings.cloud;
        panel.timesCompletedText.Text =
            $"x{(launch.difficulty == Difficulty.Normal ? wins.challenges_won_normal : wins.challenges_won_brutal)}";
    }

    public void SelectDifficultyPanel(ChallengeDifficultySelectPanel panel)
    {
        // The selection must come first, because the overview reads it as it becomes visible and
        // throws if there is none.
        doZOR.challengeManager.SelectChallenge(Array.IndexOf(difficultySelectPanels, panel));
        doZOR.GoForwardWithSound(doZOR.challengeOverviewScreen);
    }

    public void GoBack() => doZOR.GoBackwardWithSound();

    public void DisableFowardAnimation() => animateForward = false;
}

/// <summary>
/// Places the cards side by side at a fixed size and uses the shared InitialisePanel as it is.
/// </summary>
public class MenuChallengeDifficultySelect3d : MenuChallengeDifficultySelect
{
    public MenuChallengeDifficultySelect3d(DoZOR3d mainMenu)
        : base(mainMenu, difficulty => new(difficulty)) =>
        Theme
            .Page(
                Header,
                GoBack,
                Row(difficultySelectPanels.Select(panel => panel.button.Size(800, 640))).Gap(64).Centered().Grow(),
                Theme
                    .Text("Everyone plays the same two operations this week. Choose one to read its orders.")
                    .AlignCenter()
            )
            .With(this);
}

public class MenuChallengeDifficulty2D : MenuChallengeDifficultySelect
{
    public MenuChallengeDifficulty2D(DoZOR2d mainMenu)
        : base(mainMenu, difficulty => new ChallengeDifficultySelectPanel2d(difficulty)) =>
        Stack(Theme.TouchPage(Header, GoBack, TouchLook.Tiles(difficultySelectPanels.Select(panel => panel.button))))
            .Fill()
            .With(this);

    public override void InitialisePanel(ChallengeDifficultySelectPanel panel, LaunchData launch)
    {
        base.InitialisePanel(panel, launch);
        // The cast holds because the constructor passes a function that makes only this kind of
        // card.
        var card = (ChallengeDifficultySelectPanel2d)panel;
        // A missing challenge counts as 0, and any score below 1 leaves the record blank instead
        // of showing a zero.
        int best = launch.challenge?.GetHighScore().score ?? 0;
        // The base call has just set trophyIcon, so exactly one of the two trophies is visible.
        card.trophyIconIncomplete.Active = !card.trophyIcon.Active;
        card.highScoreText.Text = Locale.Text("Your Record: {0}", best >= 1 ? Locale.Number(best) : "");
    }
}
