/*
 * Runs the tutorial lessons that take place in the initiatives window. The two StartLesson methods
 * and IntroduceGovernmentTab choose a lesson from the tutorial's current module. A lesson is a
 * chain of popups: Say shows one, Until ends it once a condition holds, and Then starts the next
 * step. The introduction passes from WelcomChainTutorial through FundServices, FundWater,
 * ExplainSupport and ExplainMoney, while the corruption lesson ends with FundAntiCorruption. Both
 * close their module in the last step, after the player has been asked to leave the window.
 */
using static vantor.game.Tutorial.Module;

namespace vantor.ui;

public partial class CommandWindow
{
    Tutorial tutorial => world.tutorial;

    public void WelcomChainTutorial()
    {
        Tutorial.IPopup invitation = new("Let's head to the {emph}Civilian Initiatives{/emph} screen.")
        {
            cloakTarget = tabCivilian,
            arrowTarget = tabCivilian,
            hideOkButton = true,
        };
        tutorial.Say(invitation).Until(IsShowingTechs).Then(ExplainInitiatives);

        void ExplainInitiatives()
        {
            // The player can skip the bubble without opening the tab, but the next step needs it.
            if (!IsShowingTechs())
                tabCivilian.Select();
            tutorial
                .Say(
                    new(
                        "Here you choose to fund {emph}Initiatives{/emph} that increase your {emph}Support Level{/emph}."
                    )
                )
                .Then(FundServices);
        }
    }

    public void IntelAndGovTutorial() =>
        AskForTab(tabGovernment, "View {emph}Government Initiatives{/emph} here.")
            .Until(() => techs is { currentTab: TechVariables.Tab.Government, Enabled: true, Node.IsLive: true });

    public void MilitaryInitAndTrainingTutorial() =>
        AskForTab(tabMilitary, "Now tap here to explore {emph}Military Initiatives{/emph}.").Until(IsShowingTechs);

    public void CorruptionTutorial()
    {
        Explain(
                "When you fund an {emph}Initiative{/emph} the risk of {emph}Corruption{/emph} increases.",
                corruptionIndicatorBox,
                x: 0.7f
            )
            .Then(ExplainCost);

        void ExplainCost() =>
            Explain(
                    "As {emph}Corruption{/emph} increases over time, it reduces your {emph}Support Level{/emph}.",
                    corruptionBox.Children[^1],
                    x: 0.35f
                )
                .Then(LeadToGovernment);

        void LeadToGovernment() =>
            AskForTab(tabGovernment, "View {emph}Government Initiatives{/emph} here.", withArrow: false)
                .Until(IsShowingTechs)
                .Then(FundAntiCorruption);

        TutorialPopup Explain(string text, Node subject, float x) =>
            tutorial.Say(
                new(text)
                {
                    cloakTarget = subject,
                    arrowTarget = subject,
                    x = x,
                }
            );
    }

    public void TutorialCorruptionEnd() => tutorial.EndModule(CORRUPTION);

    /// <summary>
    /// Has no OK button, so callers add an Until that notices the window closing.
    /// </summary>
    internal TutorialPopup AskToClose(string text) =>
        tutorial.Say(new(text) { cloakTarget = closeButton.Icon, hideOkButton = true });

    /// <summary>
    /// Checks only that the tech card is the current one, not which tab's initiatives it shows.
    /// </summary>
    bool IsShowingTechs() => layout.Current(TechsCard);

    /// <summary>
    /// The popup ignores clicks and has no OK button, so each caller supplies an Until that
    /// recognises the opened tab.
    /// </summary>
    TutorialPopup AskForTab(Tab tab, string text, bool withArrow = true) =>
        tutorial.Say(
            new(text)
            {
                cloakTarget = tab,
                arrowTarget = withArrow ? tab : null,
                ignoreClickEvents = true,
                hideOkButton = true,
            }
        );

    void StartLessonWhileOpening()
    {
        if (!tutorial.isEnabled)
            return;
        // The popups point at tabs, so the layout is computed first to give those tabs their
        // positions.
        Interface.Layout();
        if (tutorial.IsModule(INTRODUCTION))
            WelcomChainTutorial();
        else if (tutorial.IsModule(MILITARY_INIT_AND_TRAINING_1))
            MilitaryInitAndTrainingTutorial();
    }

    void StartLessonOnceOpen()
    {
        if (tutorial.IsModule(INTEL_AND_GOV_INITIATIVES))
            IntelAndGovTutorial();
        else if (tutorial.IsModule(CORRUPTION))
            CorruptionTutorial();
    }

    /// <summary>
    /// Handles two cases. In civilian mode the introduction to this screen can run as a module of
    /// its own. If the intel and government module is active, its lesson starts directly when that
    /// introduction has been completed, and otherwise follows it.
    /// </summary>
    void IntroduceGovernmentTab()
    {
        if (
            tutorial.IsMode(Tutorial.Mode.Civilian)
            && !tutorial.HasCompleted(INTEL_AND_GOV_INITIATIVES)
            && tutorial.TryStart(GOV_SCREEN_INTRO)
        )
            techs.GovernmentIntro().Then(() => tutorial.EndModule(GOV_SCREEN_INTRO)).Show();

        if (!tutorial.IsModule(INTEL_AND_GOV_INITIATIVES))
            return;
        if (tutorial.HasCompleted(GOV_SCREEN_INTRO))
            techs.IntelAndGovTutorial();
        else
            techs.GovernmentIntro().Then(techs.IntelAndGovTutorial).Show();
    }

    void FundServices()
    {
        // Without a tile and tech for the lesson, the chain stops here and no further popup
        // appears. FundWater and FundAntiCorruption do the same.
        if (techs.OpenForLesson(Tutorial.CivilianInitiativeStart) is not var (tile, tech))
            return;
        // Names both initiatives of this lesson, since FundWater asks for the second purchase
        // right after the first.
        techs.RigMoney(Tutorial.CivilianInitiativeContinued, tech.ident);
        // The request to fund is created inside the lambda, so it appears only after the tile has
        // been selected.
        techs
            .AskToSelect(tile, "Tap here to access different types of {emph}Services Initiatives{/emph}.", x: 0.65f)
            .Then(() => techs.AskToFund(tech, techs.buyOngoing, x: 0.4f).Then(FundWater));
    }

    void FundWater()
    {
        if (techs.OpenForLesson(Tutorial.CivilianInitiativeContinued) is not var (tile, tech))
            return;
        // The first purchase has raised the prices, and there is no income during the lesson.
        techs.RigMoney(tech.ident);
        techs
            .AskToSelect(tile, "Now you can access the {emph}Water Supplies Initiative{/emph}.", y: 0.2f)
            .Then(() => techs.AskToFund(tech, techs.buyOngoing).Then(ExplainSupport));
    }

    void ExplainSupport()
    {
        string text =
            "Here you can see your {emph}Support Level{/emph} has slightly increased. \n{emph}Initiatives{/emph} apply to the whole region - but are rolled out over time zone-by-zone.";
        tutorial
            .Say(
                new(text)
                {
                    cloakTarget = govSupportBox,
                    forceNoButton = true,
                    x = 0.35f,
                }
            )
            .Then(ExplainMoney);
    }

    void ExplainMoney()
    {
        string text = "You can see how much {emph}money{/emph} you have here. Every month you will receive more funds.";
        // Frame places the amount in a row with the cash icon and the bar, so the parent encloses
        // all three. The label alone is the fallback if it has no parent.
        tutorial
            .Say(new(text) { cloakCutout = true })
            .Encase(teamCapacity.ParentWidget ?? teamCapacity, blockClickEvents: true, margins: [10, 10, 10, 10])
            .Then(() =>
                AskToClose("Tap the X button to head back to the main map.")
                    .Until(() => !IsOpen())
                    .Then(() => tutorial.EndModule(INTRODUCTION))
            );
    }

    void FundAntiCorruption()
    {
        if (techs.OpenForLesson(Tutorial.CorruptionModuleHex) is not var (tile, tech))
            return;
        techs.RigMoney(tech.ident);
        techs
            .AskToSelect(
                tile,
                "{emph}Anti-Corruption Initiatives{/emph} will help reduce the risk of {emph}Corruption{/emph} over time."
            )
            .Then(() => techs.AskToFund(tech, techs.buyOngoing).Then(Conclude));

        // Waits until the window has faded out completely before ending the module, whereas the
        // introduction ends as soon as the window is no longer open.
        void Conclude() =>
            AskToClose(
                    "Great work. {emph}Corruption Risk{/emph} will now reduce over time. Tap the X button in the corner when you're ready to continue."
                )
                .Until(() => HasFadedOut)
                .Then(TutorialCorruptionEnd);
    }
}
