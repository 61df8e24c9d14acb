using static vantor.game.Simulator;
using static vantor.game.Tutorial.Module;

namespace vantor.game;

public partial class WorldController
{
    const float FullIntel = 1.1f;

    public void TutorialMilitaryIntro()
    {
        const int TurnsToPause = 8;
        if (
            LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.SoldierStartZone) is not { } soldierZone
        )
            return;

        rebelZone.simulation.intel = rebelZone.simulation.secondary_intel = FullIntel;
        dotsystem.Add(rebelZone, 6, 0);
        dotsystem.Reveal(rebelZone, 0, 10);
        int startTurn = simulation.gameturn;
        tutorial
            .Say(
                new(
                    Locale.Tutorial(
                        "To {emph}100% stabilise{/emph} the region, you will need to effectively deal with the threat of {emph}Insurgents{/emph}."
                    )
                )
                {
                    autopause = false,
                }
            )
            .Meanwhile(PauseForSlowReader)
            .Then(ShowInsurgents);

        void PauseForSlowReader()
        {
            if (simulation.gameturn - startTurn >= TurnsToPause)
                HoldClock();
        }

        void ShowInsurgents() =>
            Narrate(
                    rebelZone,
                    Locale.Tutorial(
                        "{emph}Insurgents{/emph} have been detected in this zone. They are represented by red diamonds."
                    ),
                    Locale.Tutorial(
                        "{emph}Insurgents{/emph} prevent the zone being stabilised and if you don't do something, they will take control of the zone."
                    )
                )
                .Meanwhile(PauseForSlowReader)
                .Then(LoseTheZone);

        void LoseTheZone()
        {
            if (App.sharedSettings.audio.SFXVol)
                SoundController.sharedInstance.SFXChannel.UnMute();
            rebelZone.simulation.security_level = 0;
            startTurn = simulation.gameturn;
            ReleaseClock();
            simulator.SetSpeedInterval(GameSpeed.Fast);
            Narrate(
                    rebelZone,
                    Locale.Tutorial(
                        "The {emph}Insurgents{/emph} now control the zone, reducing your {emph}Reputation{/emph}. You will need to use {emph}Soldiers{/emph} to force them out and take back control."
                    )
                )
                .Meanwhile(PauseForSlowReader)
                .Then(ShowSoldier);
        }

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
                        Locale.Tutorial(
                            "We have a {emph}Soldier unit{/emph} already deployed here. It can help us deal with the {emph}Insurgents{/emph} to the north."
                        )
                    )
                    {
                        cloakTarget = soldierZone,
                        arrowTarget = soldier.GetInteractiveObject(),
                        blockClickEvents = true,
                        autopause = false,
                        y = 0.8f,
                    }
                )
                .Meanwhile(PauseForSlowReader)
                .Then(() => SendSoldier(soldier));
        }

        void SendSoldier(Soldier soldier)
        {
            rebelZone.zonerenderer.ShowScanner();
            tutorial
                .Say(
                    new(
                        Locale.Tutorial(
                            "Drag this {emph}Soldier unit{/emph} up to the zone with {emph}Insurgents{/emph}."
                        )
                    )
                    {
                        ignoreClickEvents = true,
                        autopause = false,
                        x = 0.75f,
                        y = 0.55f,
                    }
                )
                .EncaseFully(rebelZone, soldierZone, rebelZone)
                .Alternate(
                    1,
                    arrow => arrow.PointAt(rebelZone),
                    arrow => arrow.PointAt(soldier.GetInteractiveObject(), Tutorial.ObjectMargin)
                )
                .Meanwhile(PauseForSlowReader)
                .Meanwhile(() => KeepMarked(rebelZone))
                .Until(() => soldier.zone == rebelZone)
                .Then(() =>
                    Narrate(
                            rebelZone,
                            Locale.Tutorial("Good. The {emph}Soldier unit{/emph} will now travel to the zone.")
                        )
                        .Then(() => AwaitArrival(soldier))
                );
        }

        void AwaitArrival(Soldier soldier)
        {
            rebelZone.zonerenderer.HideScanner();
            ReleaseClock();
            Watch(rebelZone, Locale.Tutorial("Wait until the {emph}Soldier unit{/emph} arrives in the zone."))
                .Until(() => soldier.has_arrived)
                .Then(() =>
                    Explain(rebelZone, Locale.Tutorial("Good. Now let’s see how this battle unfolds."))
                        .Then(() => Proceed(MILITARY_START, COMBAT_101, TutorialCombatOne))
                );
        }
    }

    public void TutorialCombatOne()
    {
        const int TurnsToWatch = 5;
        if (LessonZone(Tutorial.RebelStartZone) is not { } zone)
            return;
        if (zone.tokens.GetToken<Soldier>() == null)
            Log.Debug("Unable to find soldier in zone {0}", zone.ident);

        int startTurn = simulation.gameturn;
        Watch(
                zone,
                Locale.Tutorial(
                    "Your {emph}Soldiers{/emph} have begun fighting the {emph}Insurgents{/emph}. The {emph}Combat Bar{/emph} shows how they are progressing."
                )
            )
            .Meanwhile(() => zone.simulation.local_soldier_preparedness = 0.01f)
            .Until(() => simulation.gameturn - startTurn >= TurnsToWatch)
            .Then(ExplainStalemate);

        void ExplainStalemate() =>
            Explain(
                    zone,
                    Locale.Tutorial(
                        "The {emph}Insurgents{/emph} have dug in and your {emph}Soldier unit{/emph} will struggle to win the fight."
                    ),
                    Locale.Tutorial("Fortunately it is possible to provide combat support.")
                )
                .Then(ReleaseClock)
                .Then(() =>
                    Proceed(
                        COMBAT_101,
                        MILITARY_INIT_AND_TRAINING_1,
                        () => TutorialHQButton(Locale.Tutorial("Head to the {emph}Operation{/emph} screen."))
                    )
                );
    }

    public void TutorialMilitaryInitAndTraining()
    {
        const float DraggedUnitSize = 112;
        if (
            LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.SoldierSupportZone) is not { } supportZone
        )
            return;
        supportZone.simulation.intel = FullIntel;
        supportZone.simulation.full_intel = true;
        var rebelZoneSoldier = rebelZone.tokens.GetToken<Soldier>();
        Node queue = gameView.bottomBar.soldierTrainingProgressFill;

        var popup = tutorial.Say(
            new(
                Locale.Tutorial(
                    "This is your {emph}Soldier unit{/emph} in {emph}training{/emph}. It takes a little time for your {emph}{int_partner} Soldiers{/emph} to prepare. Once they are ready, drag them onto this zone to engage with the {emph}Insurgents{/emph}."
                )
            )
            {
                ignoreClickEvents = true,
                autopause = false,
                x = 0.65f,
            }
        );
        popup
            .SplitEncase(supportZone, queue, queue)
            .Alternate(
                0.75f,
                arrow => arrow.PointAt(deployment.activeSoldier?.Node ?? queue, DraggedUnitSize),
                arrow => arrow.PointAt(supportZone)
            )
            .Meanwhile(KeepFightGoing)
            .Until(() => supportZone.tokens.GetToken<Soldier>() != null && rebelZoneSoldier.Exists())
            .Then(Finish);

        void KeepFightGoing()
        {
            if (deployment.NumSoldiersTraining() > 0)
                supportZone.zonerenderer.ShowScanner();
            rebelZone.simulation.local_soldier_preparedness = 0.1f;
            rebelZone.OnDeselect(null);
            KeepMarked(supportZone);
        }

        void Finish()
        {
            supportZone.OnDeselect(null);
            supportZone.zonerenderer.HideScanner();
            Proceed(MILITARY_INIT_AND_TRAINING_2, COMBAT_102, TutorialCombatTwo);
        }
    }

    public void TutorialCombatTwo()
    {
        if (
            LessonZone(Tutorial.SoldierSupportZone) is not { } supportZone
            || LessonZone(Tutorial.RebelStartZone) is not { } rebelZone
            || LessonZone(Tutorial.RebelFleeZone) is not { } fleeZone
        )
            return;
        supportZone.simulation.intel = FullIntel;
        simulator.SetSpeedInterval(GameSpeed.Fast);
        Soldier? token = null;

        Watch(rebelZone, Locale.Tutorial("Let's watch how the combat goes."))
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
        string look = Locale.Tutorial(
            "Look, the {emph}Insurgents{/emph} are fleeing away from combat and into a neighbouring zone."
        );
        Watch(fleeZone, look)
            .EncaseFully(fleeZone, soldierZone, fleeZone, blockClickEvents: true)
            .Until(() => fleeZone.simulation.rebel_rebel > 0)
            .Then(PauseOnIt);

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
                        Locale.Tutorial(
                            "{emph}Insurgents{/emph} will always try to flee when defeated. In order to destroy them you must {emph}surround them{/emph} to cut off all escape routes."
                        )
                    )
                )
                .EncaseFully(fleeZone, soldierZone, target: null)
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
        tutorial
            .Say(
                new(
                    Locale.Tutorial(
                        "The {emph}Insurgents{/emph} have fled, but you have trapped them! The river prevents them fleeing further south and two {emph}Garrisons{/emph} have been built in this tutorial to stop insurgents escaping into the mountains."
                    )
                )
            )
            .EncaseFully(fleeZone, supportZone, target: null, blockClickEvents: true)
            .Then(SendSoldier);

        void SendSoldier()
        {
            if (supportZone.tokens.GetToken<Soldier>() is not { } soldier)
            {
                Log.Debug("Unable to find Soldier in {0}", supportZone.ident);
                return;
            }
            HoldClock();
            fleeZone.zonerenderer.ShowScanner();
            tutorial
                .Say(
                    new(
                        Locale.Tutorial(
                            "Move this {emph}Soldier unit{/emph} into the zone to initiate combat again. Mountains and other difficult terrain make combat more difficult, but with support from your other units you should succeed."
                        )
                    )
                    {
                        ignoreClickEvents = true,
                        autopause = false,
                        y = 0.45f,
                    }
                )
                .SplitEncase(supportZone, fleeZone, fleeZone)
                .Alternate(
                    1,
                    arrow => arrow.PointAt(soldier.GetInteractiveObject(), Tutorial.ObjectMargin),
                    arrow => arrow.PointAt(fleeZone)
                )
                .Meanwhile(() => KeepMarked(fleeZone))
                .Until(() => soldier.zone == fleeZone)
                .Then(WatchTheTrap);
        }

        void WatchTheTrap()
        {
            Vector2 SizeOf(string ident) => FindZone(ident)?.polygon.absBounds.Size ?? Vector2.Zero;
            simulator.SetSpeedInterval(GameSpeed.Fast);
            ReleaseClock();
            fleeZone.zonerenderer.HideScanner();
            tutorial
                .Say(
                    new(Locale.Tutorial("Let’s watch how the combat goes."))
                    {
                        cloakTarget = fleeZone,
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

        void Praise()
        {
            simulator.SetSpeedInterval(GameSpeed.Play);
            Explain(
                    fleeZone,
                    Locale.Tutorial(
                        "Well done. The {emph}Insurgents{/emph} in this zone have been defeated as they couldn't escape to another zone."
                    )
                )
                .Then(WarnOfReputation);
        }

        void WarnOfReputation() =>
            Explain(
                    gameView.bottomBar.authorityBar,
                    Locale.Tutorial(
                        "{emph}Insurgent{/emph} activity can significantly damage your {emph}Reputation{/emph}, especially if they capture high population areas. Be careful, if your {emph}Reputation{/emph} falls to zero, you will lose the game."
                    )
                )
                .Then(() => tutorial.EndModule(COMBAT_103));
    }

    public void TutorialMilitaryEnd() =>
        tutorial
            .Say(
                new(
                    Locale.Tutorial(
                        "Important note: Remember to surround Insurgents to defeat them - otherwise they will keep escaping!"
                    ),
                    Locale.Tutorial(
                        "{emph}Congratulations{/emph}.\nYou have successfully completed the {emph}Military{/emph} tutorial."
                    )
                )
            )
            .Then(() => tutorial.EndModule(MILITARY_END));

    void PrepareMilitaryTutorial()
    {
        SoundController.sharedInstance.SFXChannel.Mute();
        if (LessonZone(Tutorial.MilitaryStartZone) is { } home)
        {
            home.simulation.n2g += home.simulation.neutral_supporter;
            tokens.SpawnToken(home, home.position.ToVector3(), Headquarter.Template, true);
        }
        if (LessonZone(Tutorial.SoldierStartZone) is { } barracks)
            tokens.SpawnToken(barracks, barracks.position.ToVector3(), IntSoldier.Template, true);
        foreach (var ident in new[] { Tutorial.GarrisonStartZoneOne, Tutorial.GarrisonStartZoneTwo })
            if (LessonZone(ident) is { } zone)
                tokens.SpawnToken(zone, zone.positions.GetPosition(ZonePositions.Type.Fort), Fort.Template, false);
    }

    /// <summary>A bubble about a zone that lets the war go on behind it.</summary>
    TutorialPopup Narrate(ZoneController zone, params string[] pages) =>
        tutorial.Say(
            new(pages)
            {
                cloakTarget = zone,
                blockClickEvents = true,
                autopause = false,
            }
        );

    /// <summary>Like <see cref="Narrate"/>, but without a button: it waits for something to happen.</summary>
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

    // Selecting it anew in every frame would never let the console finish fading in.
    static void KeepMarked(ZoneController zone)
    {
        if (!zone.isSelected)
            zone.OnSelect(null, UIToken.FailReason.None);
    }

    static void HoldClock()
    {
        if (GlobalState.ForcedPause.Available())
            GlobalState.ForcedPause.Retain();
    }

    static void ReleaseClock() => GlobalState.ForcedPause.Release();
}
