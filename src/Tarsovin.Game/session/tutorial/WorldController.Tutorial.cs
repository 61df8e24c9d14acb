using static vantor.game.Tutorial.Module;

namespace vantor.game;

// Starts most modules of the tutorials. Only one runs at a time, so the order of the checks matters.
public partial class WorldController
{
    /// <summary>Asks the player to open the Operation window, which continues the tutorial.</summary>
    public TutorialPopup TutorialHQButton(string message) =>
        AskToClick(gameView.bottomBar.hqButton, message).Until(() => gameView.commandWindow.Node.Active);

    void OpenTutorial()
    {
        if (tutorial.TryStart(INTRODUCTION))
            TutorialWelcomeChain();
        if (tutorial.IsMode(Tutorial.Mode.Military))
            PrepareMilitaryTutorial();
    }

    void AdvanceTutorial()
    {
        if (tutorial.IsMode(Tutorial.Mode.Civilian))
            StartDueCivilianLesson();
        else if (tutorial.IsMode(Tutorial.Mode.Military))
            StartDueMilitaryLesson();
        if (tutorial.HasFinished())
            playerScoreCard ??= new ScoreCard(gameWin: true, simulation, this, 0, ScoreCard.CustomReason.TutorialEnd);
    }

    void StartDueCivilianLesson()
    {
        if (tutorial.turnsSinceModuleChange > 1 && tutorial.TryStart(ZONE_INTRO))
            TutorialZoneIntro();
        if (tutorial.turnsSinceModuleChange > 1 && tutorial.CanStart(INTEL_AND_GOV_INITIATIVES))
        {
            // The next step starts when the console changes to a zone without intel. So deselect such a zone.
            if (selected?.simulation.SelectBottomBar() == "nointel")
                SetZoneSelected(null);
            tutorial.StartModule(INTEL_AND_GOV_INITIATIVES);
            TutorialIntelGovChainRandomZone();
        }
        if (
            tutorial.turnsSinceModuleChange > 2
            && !gameView.commandWindow.Node.Active
            && tutorial.HasCompleted(INTEL_AND_GOV_INITIATIVES)
        )
        {
            simulation.corruption_max = 0.3f;
            simulation.corruption = 0.5f;
            if (tutorial.turnsSinceModuleChange > 3 && tutorial.TryStart(CORRUPTION))
                TutorialHQButton("")
                    .Write(() =>
                        Locale.Text(
                            "Funding {emph}Initiatives{/emph} causes {emph}Corruption{/emph}, which will become a huge problem if you don't address it. Take a look in the {emph}Operation{/emph} screen."
                        )
                        + "\n"
                        + Locale.Text(
                            "For this lesson, Corruption Risk is set to {0}.",
                            Locale.Percent(simulation.corruption_max)
                        )
                    );
        }
        if (
            tutorial.turnsSinceModuleChange > 1
            && tutorial.HasCompletedMostCivPhase()
            && tutorial.HasCompleted(FIRST_GREEN_ZONE)
            && tutorial.TryStart(CIV_END)
        )
            TutorialCivEnd();
    }

    void StartDueMilitaryLesson()
    {
        if (tutorial.TryStart(MILITARY_START))
            TutorialMilitaryIntro();
        if (tutorial.HasCompleted(MILITARY_START) && tutorial.TryStart(COMBAT_101))
            TutorialCombatOne();
        if (tutorial.HasCompleted(MILITARY_INIT_AND_TRAINING_1) && tutorial.TryStart(MILITARY_INIT_AND_TRAINING_2))
            TutorialMilitaryInitAndTraining();
        if (tutorial.HasCompleted(TALIBAN_FLEE) && tutorial.TryStart(COMBAT_103))
            TutorialCombatThree();
        if (tutorial.turnsSinceModuleChange > 1 && tutorial.TryStart(MILITARY_END))
            TutorialMilitaryEnd();
    }

    /// <summary>Shows a bubble that asks the player to click a target. It has no button.</summary>
    TutorialPopup AskToClick(Node? target, string message) =>
        tutorial.Say(
            new(message)
            {
                cloakTarget = target,
                arrowTarget = target,
                ignoreClickEvents = true,
            }
        );

    /// <summary>
    /// Pauses the game and shows a bubble with an OK button, about a target that the player can see but not click.
    /// </summary>
    TutorialPopup Explain(Node target, params string[] pages) =>
        tutorial.Say(
            new(pages)
            {
                cloakTarget = target,
                blockClickEvents = true,
                // Despite its name, this shows the OK button.
                forceNoButton = true,
            }
        );

    ZoneController? LessonZone(string ident)
    {
        var zone = FindZone(ident);
        if (zone == null)
            Log.Warning("Unable to find zone {0}", ident);
        return zone;
    }

    /// <summary>Shows a bubble about a zone. The game is not paused.</summary>
    TutorialPopup Narrate(ZoneController zone, params string[] pages) =>
        tutorial.Say(
            new(pages)
            {
                cloakTarget = zone,
                blockClickEvents = true,
                autopause = false,
            }
        );

    /// <summary>
    /// Like <see cref="Narrate"/>, but without a button. The caller closes the bubble with <see
    /// cref="TutorialPopup.Until"/>.
    /// </summary>
    TutorialPopup Watch(ZoneController zone, string message) =>
        tutorial.Say(
            new(message)
            {
                cloakTarget = zone,
                blockClickEvents = true,
                autopause = false,
                ignoreClickEvents = true,
            }
        );

    void Proceed(Tutorial.Module finished, Tutorial.Module next, Action chain)
    {
        tutorial.EndModule(finished);
        if (tutorial.TryStart(next))
            chain();
    }

    // Do not select it again in every frame, because that would restart the fade of the console.
    static void KeepSelected(ZoneController zone)
    {
        if (!zone.isSelected)
            zone.OnSelect(null, UIToken.FailReason.None);
    }

    static void PauseGame()
    {
        if (GlobalState.ForcedPause.Available())
            GlobalState.ForcedPause.Retain();
    }

    static void ResumeGame() => GlobalState.ForcedPause.Release();
}
