/*
 * Prepares the military tutorial and runs its lessons outside the battles. PrepareMilitaryTutorial
 * places the units and structures by zone ident, and the lessons later look for them in the same
 * zones. TutorialMilitaryIntro leads from the first insurgents to the arrival of the soldiers and
 * hands over to TutorialCombatOne. TutorialMilitaryInitAndTraining adds a second unit and hands
 * over to TutorialCombatTwo. Steps may leave the game in a forced pause, so one that needs turns
 * to pass must call ResumeGame first.
 */
using static vantor.game.Simulator;
using static vantor.game.Tutorial.Module;

namespace vantor.game;

public partial class WorldController
{
    /// <summary>A zone is known from 1 on. The rest makes up for the intel that fades during the lesson.</summary>
    const float FullIntel = 1.1f;

    public void TutorialMilitaryIntro()
    {
        const int TurnsUntilPause = 8;
        if (
            LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.SoldierStartZone) is not { } soldierZone
        )
            return;

        // The intel is raised before the six insurgents are added and revealed, so that the zone
        // already counts as known when the bubbles speak of them.
        rebelZone.simulation.intel = rebelZone.simulation.secondary_intel = FullIntel;
        dotsystem.Add(rebelZone, amount: 6, DotSystem.rebel_pop);
        dotsystem.Reveal(rebelZone, DotSystem.rebel_pop, duration: 10);
        // Shared by the steps below through PauseForSlowReader. LoseTheZone sets it anew.
        int startTurn = simulation.gameturn;
        tutorial
            .Say(
                new(
                    "To {emph}100% stabilise{/emph} the region, you will need to effectively deal with the threat of {emph}Insurgents{/emph}."
                )
                {
                    autopause = false,
                }
            )
            .OnEachFrame(PauseForSlowReader)
            .Then(ShowInsurgents);

        // Lets the game run behind the text for 8 turns at most. With a start at turn 3 it pauses
        // from turn 11 on. It runs in every frame, and PauseGame checks that the pause is
        // available before it retains it.
        void PauseForSlowReader()
        {
            if (simulation.gameturn - startTurn >= TurnsUntilPause)
                PauseGame();
        }

        void ShowInsurgents() =>
            Narrate(
                    rebelZone,
                    "{emph}Insurgents{/emph} have been detected in this zone. They are represented by red diamonds.",
                    "{emph}Insurgents{/emph} prevent the zone being stabilised and if you don't do something, they will take control of the zone."
                )
                .OnEachFrame(PauseForSlowReader)
                .Then(LoseTheZone);

        void LoseTheZone()
        {
            // Ends the silence begun in PrepareMilitaryTutorial, but only if the player's settings
            // allow sound effects.
            if (App.sharedSettings.audio.SFXVol)
                SoundController.sharedInstance.SFXChannel.UnMute();
            rebelZone.simulation.security_level = 0;
            // Must be reset before the game resumes. With the old value the limit could already be
            // reached, and the next bubble would pause the game again in its first frame. A reset
            // at turn 11 allows play until turn 19.
            startTurn = simulation.gameturn;
            ResumeGame();
            simulator.SetSpeedInterval(GameSpeed.Fast);
            // Called directly, so the bubble about the loss does not wait for the simulation to
            // show it.
            ExplainTheLoss();
        }

        void ExplainTheLoss()
        {
            gameView.bottomBar.authorityBar.Node.Active = gameView.bottomBar.stabilityBar.Node.Active = true;
            Narrate(
                    rebelZone,
                    "The {emph}Insurgents{/emph} now control the zone, reducing your {emph}Reputation{/emph}. You will need to use {emph}Soldiers{/emph} to force them out and take back control."
                )
                .OnEachFrame(PauseForSlowReader)
                .Then(ShowSoldier);
        }

        // Sets the speed back from the Fast of LoseTheZone. The unit found here is handed on to
        // the later steps, so they all follow the same one. If there is none, the chain stops with
        // a warning.
        void ShowSoldier()
        {
            simulator.SetSpeedInterval(GameSpeed.Play);
            if (soldierZone.tokens.GetToken<Soldier>() is not { } soldier)
            {
                Log.Warning("Unable to find soldier in {0}", soldierZone.ident);
                return;
            }
            tutorial
                .Say(
                    new(
                        "We have a {emph}Soldier unit{/emph} already deployed here. It can help us deal with the {emph}Insurgents{/emph} to the north."
                    )
                    {
                        cloakTarget = soldierZone,
                        arrowTarget = soldier.GetInteractiveObject(),
                        blockClickEvents = true,
                        autopause = false,
                        y = 0.8f,
                    }
                )
                .OnEachFrame(PauseForSlowReader)
                .Then(() => SendSoldier(soldier));
        }

        void SendSoldier(Soldier soldier)
        {
            rebelZone.zonerenderer.ShowScanner();
            // The condition is met when the unit's zone changes, which is when the order is given
            // and not when the unit arrives. It also ends the actions of each frame, so the zone
            // is no longer selected again and no further pause is made.
            tutorial
                .Say(
                    new("Drag this {emph}Soldier unit{/emph} up to the zone with {emph}Insurgents{/emph}.")
                    {
                        ignoreClickEvents = true,
                        autopause = false,
                        x = 0.75f,
                        y = 0.55f,
                    }
                )
                .EncaseFully(rebelZone, soldierZone, arrowTarget: rebelZone)
                .Alternate(
                    1,
                    arrow => arrow.PointAt(rebelZone),
                    arrow => arrow.PointAt(soldier.GetInteractiveObject(), Tutorial.ObjectMargin)
                )
                .OnEachFrame(PauseForSlowReader)
                .OnEachFrame(() => KeepSelected(rebelZone))
                .Until(() => soldier.zone == rebelZone)
                .Then(() =>
                    Narrate(rebelZone, "Good. The {emph}Soldier unit{/emph} will now travel to the zone.")
                        .Then(() => AwaitArrival(soldier))
                );
        }

        // The game may still be paused from the steps before, and the unit needs it to run to
        // arrive. For the same reason PauseForSlowReader is not used here.
        void AwaitArrival(Soldier soldier)
        {
            rebelZone.zonerenderer.HideScanner();
            ResumeGame();
            Watch(rebelZone, "Wait until the {emph}Soldier unit{/emph} arrives in the zone.")
                .Until(() => soldier.has_arrived)
                .Then(() =>
                    Explain(rebelZone, "Good. Now let’s see how this battle unfolds.")
                        .Then(() => Proceed(MILITARY_START, COMBAT_101, TutorialCombatOne))
                );
        }
    }

    public void TutorialMilitaryInitAndTraining()
    {
        // Margin of the arrow, in place of Tutorial.ObjectMargin. It also applies to the training
        // queue, which is the target while no soldier is active.
        const float DraggedUnitSize = 112;
        if (
            LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.SoldierSupportZone) is not { } supportZone
        )
            return;
        supportZone.simulation.intel = FullIntel;
        supportZone.simulation.full_intel = true;
        // Looked up once, so the condition below asks about this very unit. The lesson ends only
        // if it still exists when a second unit is in supportZone.
        var rebelZoneSoldier = rebelZone.tokens.GetToken<Soldier>();
        Node queue = gameView.bottomBar.soldierTrainingProgressFill;

        var popup = tutorial.Say(
            new(
                "This is your {emph}Soldier unit{/emph} in {emph}training{/emph}. It takes a little time for your {emph}{int_partner} Soldiers{/emph} to prepare. Once they are ready, drag them onto this zone to engage with the {emph}Insurgents{/emph}."
            )
            {
                ignoreClickEvents = true,
                autopause = false,
                x = 0.65f,
            }
        );
        popup
            .EncaseFully(rebelZone, queue, arrowTarget: queue)
            .Alternate(
                0.75f,
                arrow => arrow.PointAt(deployment.activeSoldier?.Node ?? queue, DraggedUnitSize),
                arrow => arrow.PointAt(supportZone)
            )
            .OnEachFrame(KeepFightGoing)
            .Until(() => supportZone.tokens.GetToken<Soldier>() != null && rebelZoneSoldier.Exists())
            .Then(Finish);

        // Holds the first fight open while the player trains and places the new unit. The scanner
        // is turned on only while soldiers train, and stays on until Finish hides it. The rebel
        // zone is deselected first, so that supportZone is the one left selected.
        void KeepFightGoing()
        {
            if (deployment.NumSoldiersTraining() > 0)
                supportZone.zonerenderer.ShowScanner();
            rebelZone.simulation.local_soldier_preparedness = 0.1f;
            rebelZone.OnDeselect(null);
            KeepSelected(supportZone);
        }

        // KeepFightGoing has stopped by now, because Until cleared it. Otherwise it would select
        // the zone again in the next frame.
        void Finish()
        {
            supportZone.OnDeselect(null);
            supportZone.zonerenderer.HideScanner();
            Proceed(MILITARY_INIT_AND_TRAINING_2, COMBAT_102, TutorialCombatTwo);
        }
    }

    /// <summary>
    /// Has no condition, so the player clicks through both pages, and the module ends after the
    /// second has faded out.
    /// </summary>
    public void TutorialMilitaryEnd() =>
        tutorial
            .Say(
                new(
                    "Important note: Remember to surround Insurgents to defeat them - otherwise they will keep escaping!",
                    "{emph}Congratulations{/emph}.\nYou have successfully completed the {emph}Military{/emph} tutorial."
                )
            )
            .Then(() => tutorial.EndModule(MILITARY_END));

    void PrepareMilitaryTutorial()
    {
        // The lesson turns the sounds on again. Placing these units and structures should not be heard.
        SoundController.sharedInstance.SFXChannel.Mute();
        // Each placement stands alone: a missing zone is logged and skipped, and the rest are
        // still placed. The lesson that needs that zone then returns early.
        if (LessonZone(Tutorial.StartZone) is { } home)
        {
            // Adds all of neutral_supporter to n2g, where the civilian tutorial adds only 2.5% of
            // it.
            home.simulation.n2g += home.simulation.neutral_supporter;
            tokens.SpawnToken(home, home.position, Headquarter.Template, optimalPosition: true);
        }
        if (LessonZone(Tutorial.SoldierStartZone) is { } barracks)
            tokens.SpawnToken(barracks, barracks.position, IntSoldier.Template, optimalPosition: true);
        // The forts stand exactly on the fort position of their zones, while the headquarters and
        // the soldiers are spawned with optimalPosition on.
        foreach (var ident in new[] { Tutorial.GarrisonStartZoneOne, Tutorial.GarrisonStartZoneTwo })
            if (LessonZone(ident) is { } zone)
                tokens.SpawnToken(
                    zone,
                    zone.positions.GetPosition(ZonePositions.Type.Fort),
                    Fort.Template,
                    optimalPosition: false
                );
    }
}
