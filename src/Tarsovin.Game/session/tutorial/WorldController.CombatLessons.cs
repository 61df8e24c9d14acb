/*
 * Runs the battles of the military tutorial, each started when the module before it has ended.
 * TutorialCombatOne holds a fight undecided and then sends the player to train more soldiers.
 * TutorialCombatTwo waits for that fight to end and passes on to TutorialTalibanFlee through
 * Proceed, while StartDueMilitaryLesson starts TutorialCombatThree once TALIBAN_FLEE is completed.
 * The lessons share the game speed and the forced pause: a step that sets the speed to Fast relies
 * on a later one to set it back to Play.
 */
using static vantor.game.Simulator;
using static vantor.game.Tutorial.Module;

namespace vantor.game;

// The fights of the military tutorial: a stalemate, a victory with support, insurgents who flee, and insurgents who are
// surrounded.
public partial class WorldController
{
    public void TutorialCombatOne()
    {
        // Counted from the turn in which the lesson starts. If that is turn 12, the bubble closes
        // at turn 17.
        const int TurnsToWatch = 5;
        if (LessonZone(Tutorial.RebelStartZone) is not { } zone)
            return;
        // A missing unit is only logged. The lesson can still go on, because its bubble waits for
        // turns and not for the soldier.
        if (zone.tokens.GetToken<Soldier>() == null)
            Log.Debug("Unable to find soldier in zone {0}", zone.ident);

        int startTurn = simulation.gameturn;
        Watch(
                zone,
                "Your {emph}Soldiers{/emph} have begun fighting the {emph}Insurgents{/emph}. The {emph}Combat Bar{/emph} shows how they are progressing."
            )
            .OnEachFrame(KeepFightUndecided)
            .Until(() => simulation.gameturn - startTurn >= TurnsToWatch)
            .Then(ExplainStalemate);

        // Written in every frame, so that a change made by the simulation does not last. Until
        // clears the actions of each frame when its last condition is met, so this stops as the
        // bubble starts to fade.
        void KeepFightUndecided() => zone.simulation.local_soldier_preparedness = 0.01f;

        // The Then actions run in the order in which they were added, so the game is resumed
        // before the module changes. Proceed shows the button for the Operation screen only if the
        // next module can start.
        void ExplainStalemate() =>
            Explain(
                    zone,
                    "The {emph}Insurgents{/emph} have dug in and your {emph}Soldier unit{/emph} will struggle to win the fight.",
                    "Fortunately it is possible to provide combat support."
                )
                .Then(ResumeGame)
                .Then(() =>
                    Proceed(
                        COMBAT_101,
                        MILITARY_INIT_AND_TRAINING_1,
                        () => TutorialHQButton("Head to the {emph}Operation{/emph} screen.")
                    )
                );
    }

    public void TutorialCombatTwo()
    {
        // The checks stop at the first zone that is missing, so only that one is logged. The
        // lesson then returns without a bubble and without ending its module.
        if (
            LessonZone(Tutorial.SoldierSupportZone) is not { } supportZone
            || LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.RebelFleeZone) is not { } fleeZone
        )
            return;
        supportZone.simulation.intel = FullIntel;
        simulator.SetSpeedInterval(GameSpeed.Fast);
        // Looked up in every frame until it is found, then kept, so that the check follows the
        // same unit even if it leaves the zone.
        Soldier? token = null;

        // Closes when the unit no longer fights, or when no insurgents are left here and more than
        // 5 are in fleeZone: 6 there is enough, 5 is not. The speed must return to Play before
        // Proceed, because TutorialTalibanFlee sets it to Fast and would otherwise be overruled.
        Watch(rebelZone, "Let's watch how the combat goes.")
            .EncaseFully(supportZone, rebelZone, rebelZone, blockClickEvents: true)
            .Until(() =>
                (token ??= rebelZone.tokens.GetToken<Soldier>()) is { isFighting: false }
                || (rebelZone.simulation.rebel_rebel == 0 && fleeZone.simulation.rebel_rebel > 5)
            )
            .Then(() => simulator.SetSpeedInterval(GameSpeed.Play))
            .Then(() => Proceed(COMBAT_102, TALIBAN_FLEE, TutorialTalibanFlee));
    }

    public void TutorialTalibanFlee()
    {
        if (
            LessonZone(Tutorial.RebelFleeZone) is not { } fleeZone
            || LessonZone(Tutorial.RebelStartZone) is not { } soldierZone
        )
            return;
        simulator.SetSpeedInterval(GameSpeed.Fast);
        string look = "Look, the {emph}Insurgents{/emph} are fleeing away from combat and into a neighbouring zone.";
        // This bubble has no button and closes as soon as any insurgents are in fleeZone. If
        // TutorialCombatTwo ended because more than 5 had fled, that is already so in the first
        // frame.
        Watch(fleeZone, look)
            .EncaseFully(fleeZone, soldierZone, fleeZone, blockClickEvents: true)
            .Until(() => fleeZone.simulation.rebel_rebel > 0)
            .Then(PauseOnIt);

        // Shows the same text again, but now without a condition, so the player decides when to go
        // on.
        void PauseOnIt()
        {
            simulator.SetSpeedInterval(GameSpeed.Play);
            tutorial
                .Say(new(look))
                .EncaseFully(fleeZone, soldierZone, fleeZone, blockClickEvents: true)
                .Then(ExplainSurrounding);
        }

        void ExplainSurrounding() =>
            tutorial
                .Say(
                    new(
                        "{emph}Insurgents{/emph} will always try to flee when defeated. In order to destroy them you must {emph}surround them{/emph} to cut off all escape routes."
                    )
                )
                .EncaseFully(fleeZone, soldierZone, arrowTarget: null)
                .Then(() => tutorial.EndModule(TALIBAN_FLEE));
    }

    public void TutorialCombatThree()
    {
        if (
            LessonZone(Tutorial.SoldierSupportZone) is not { } supportZone
            || LessonZone(Tutorial.RebelFleeZone) is not { } fleeZone
        )
            return;
        fleeZone.simulation.intel = fleeZone.simulation.secondary_intel = FullIntel;
        fleeZone.simulation.full_intel = true;
        dotsystem.SkipFade(fleeZone, DotSystem.rebel_pop);
        tutorial
            .Say(
                new(
                    "The {emph}Insurgents{/emph} have fled, but you have trapped them! The river prevents them fleeing further south and two {emph}Garrisons{/emph} have been built in this tutorial to stop insurgents escaping into the mountains."
                )
            )
            .EncaseFully(fleeZone, supportZone, arrowTarget: null, blockClickEvents: true)
            .Then(SendSoldier);

        // Takes a unit whose zone is not RebelStartZone, which leaves the one fighting there
        // alone. A unit without a zone also passes this test.
        void SendSoldier()
        {
            // The player may have moved the supporting unit since the last step.
            if (tokens.GetToken<Soldier>(unit => unit.zone?.ident != Tutorial.RebelStartZone) is not { } soldier)
            {
                Log.Debug("Unable to find Soldier in {0}", supportZone.ident);
                return;
            }
            // Comes after the search, so that a missing unit does not leave the game paused.
            // WatchTheTrap resumes it. The unit's zone changes when the player gives the order, so
            // the condition below can be met during the pause.
            PauseGame();
            fleeZone.zonerenderer.ShowScanner();
            tutorial
                .Say(
                    new(
                        "Move this {emph}Soldier unit{/emph} into the zone to initiate combat again. Mountains and other difficult terrain make combat more difficult, but with support from your other units you should succeed."
                    )
                    {
                        ignoreClickEvents = true,
                        autopause = false,
                        y = 0.45f,
                    }
                )
                .SplitEncase(soldier.boundZone, fleeZone, fleeZone)
                .Alternate(
                    1,
                    arrow => arrow.PointAt(soldier.GetInteractiveObject(), Tutorial.ObjectMargin),
                    arrow => arrow.PointAt(fleeZone)
                )
                .OnEachFrame(() => KeepSelected(fleeZone))
                .Until(() => soldier.zone == fleeZone)
                .Then(WatchTheTrap);
        }

        void WatchTheTrap()
        {
            // Gives the width and height of a zone's bounds, or zero if the zone is missing, which
            // then adds no padding. A neighbour 120 wide and 80 high gives 120 where X is used and
            // 80 where Y is used.
            Vector2 SizeOf(string ident) => FindZone(ident)?.polygon.absBounds.Size ?? Vector2.Zero;
            simulator.SetSpeedInterval(GameSpeed.Fast);
            ResumeGame();
            fleeZone.zonerenderer.HideScanner();
            tutorial
                .Say(
                    new("Let’s watch how the combat goes.")
                    {
                        cloakTarget = fleeZone,
                        // Also shows the neighbours that cut off the insurgents' escape.
                        cloakPadding =
                        [
                            0,
                            SizeOf(Tutorial.GarrisonStartZoneTwo).X,
                            SizeOf(Tutorial.GarrisonStartZoneOne).Y,
                            SizeOf(Tutorial.RebelStartZone).X,
                        ],
                        blockClickEvents = true,
                        ignoreClickEvents = true,
                        autopause = false,
                        y = 0.35f,
                    }
                )
                .Until(() => fleeZone.simulation.rebel_rebel == 0)
                .Then(Praise);
        }

        // Reached only when rebel_rebel in the zone is 0, since the bubble before it ignores
        // clicks. Sets the speed back from the Fast of WatchTheTrap.
        void Praise()
        {
            simulator.SetSpeedInterval(GameSpeed.Play);
            Explain(
                    fleeZone,
                    "Well done. The {emph}Insurgents{/emph} in this zone have been defeated as they couldn't escape to another zone."
                )
                .Then(WarnOfReputation);
        }

        void WarnOfReputation() =>
            Explain(
                    gameView.bottomBar.authorityBar,
                    "{emph}Insurgent{/emph} activity can significantly damage your {emph}Reputation{/emph}, especially if they capture high population areas. Be careful, if your {emph}Reputation{/emph} falls to zero, you will lose the game."
                )
                .Then(() => tutorial.EndModule(COMBAT_103));
    }
}
