/*
 * Chooses the next screen while a new game is being set up, and shows the help pop-ups about
 * cheats, governors and maps. The route is not stored anywhere: FirstOpenStep works it out afresh
 * from the launcher's scenario, so a screen whose choice the scenario has already fixed is passed
 * over. Its cases are tried from top to bottom, and a step beyond a case's limit falls through to
 * the cases below. When no choice is left, a blank opname leads to the name screen, and any other
 * to the preloader, which starts the game.
 */
using Step = vantor.menu.WizardTrail.Step;

namespace vantor.menu;

public partial class DoZOR2d
{
    /// <summary>In the first game there are no advisers to choose from, so that step is skipped.</summary>
    public bool OffersAdvisers =>
        App.sharedSettings.cloud.games_started > 0 || UnlockManager.HasAdvisor() || UnlockManager.HasMapUnlock();

    public static void OnCheatInfo() =>
        MenuPopup.ShowScroll(
            Locale.Text("About Cheats"),
            WithSignature(
                Locale.Text(
                    "Here you'll find highly classified cheats which completely change the game and how you play it. Warning: no progress can be made whilst cheats are enabled."
                ),
                Locale.Text(
                    "These are just for fun, with some making the game much easier, and others increasing the challenge. The ideal way to keep playing with the maps once you’ve ‘beaten’ them in the standard game modes."
                ),
                Locale.Text(
                    "We've got lots of plans to add more content in the future. Get in touch and let us know what you would like to see!"
                )
            )
        );

    public static void OnPartnerInfo() =>
        Inform(
            Locale.Text("About Governors"),
            Locale.Text(
                "On this screen you can choose a unique governor to help your operation stabilise the region. Each governor offers a new way to play, with new Initiatives and game mechanics."
            ),
            Locale.Text(
                "Some may prove particularly challenging! We’ve got loads of ideas for new governors in the future. Get in touch and let us know what you would like to see."
            )
        );

    public static void OnMapInfo() =>
        Inform(
            Locale.Text("About Maps"),
            Locale.Text(
                "Each unique and intricately modelled map in Tarsovin offers its own strategic challenges, so be sure to carefully consider your options as you attempt to bring stability to each region."
            ),
            Locale.Text(
                "We've got loads of ideas for new maps in the future. Get in touch and let us know what you would like to see."
            )
        );

    /// <summary>
    /// The search starts at Region, so every choice is tested in turn. A scenario with map 4, a
    /// fixed governor and difficulty 0 therefore lands on the difficulty screen, and one without an
    /// overview lands on the map screen.
    /// </summary>
    public override void GoNextScenarioScreen()
    {
        if (launcher.scenario == null)
            Log.Warning("Cannot go to next scenario screen, launcher has no scenario!");
        else
            GoForward(FirstOpenStep(Step.Region));
    }

    /// <summary>
    /// Returns the screen of a step, or of the first one after it that the scenario has not already decided.
    /// </summary>
    public MenuScreen FirstOpenStep(Step from) =>
        (from, launcher.scenario?.overview) switch
        {
            (Step.Region, null or { scenario_map_selection: 0 }) => mapSelect,
            (<= Step.Governor, null or { scenario_governor_selection: Governor.Type.Any }) => partnerSelect,
            (<= Step.Difficulty, null or { difficulty: 0 } or { enable_cheats: true }) => difficulty,
            (<= Step.Advisers, null or { enable_advisors: true }) => staff,
            (_, var scenario) => string.IsNullOrWhiteSpace(scenario?.opname) ? pickName : preloader,
        };

    /// <summary>
    /// Clicks once when the pop-up opens and again through closeAction when it closes. Each
    /// paragraph must already be translated, because the text is passed on as it is.
    /// </summary>
    static void Inform(string title, params string[] paragraphs)
    {
        SoundController.Click();
        MenuPopup.ShowScroll(title, WithSignature(paragraphs), closeAction: _ => SoundController.Click());
    }
}
