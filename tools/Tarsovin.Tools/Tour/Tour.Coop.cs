/*
 * Plays one match for two from both sides and pictures what the partners show, send and ask each
 * other. Coop sets the order, and As names the player that a step is for. Later steps build on
 * earlier ones: Pings opens the host's uplink, which Gift, Support and LookAtUplink then use. Some
 * steps set money, charges or times directly, so that the tour need not play until they come
 * about.
 */
using static com.vantorstudios.foundation.TechVariables;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace Tarsovin.Tools;

partial class Tour
{
    void Coop()
    {
        StartMatch(coop: true);
        As(Host, () => FundInMatch("air_commander"));
        SkipToWar();
        As(Host, () => TakePicture("map"));
        As(Host, Assault);
        Chat(Guest, "Can you spare some money?");
        Pings();
        Gift();
        Support();
        As(Host, LookAtUplink);
        Resume();
        As(Host, MissADecision);
        LoseContact();
        GiveUpAndReturn(Guest, "Forfeit");
    }

    /// <summary>
    /// Adds money first so that the purchase can go through, then buys the initiative at once and
    /// waits up to 2 seconds until it counts as applied.
    /// </summary>
    void FundInMatch(string ident)
    {
        World.simulation.dollar_currency += 30;
        player.Press(Key.Q).Press(Key.Alpha5);
        RestPointer();
        TakePicture("initiatives");
        player
            .Click(World.techs.GetHexTileByTech(ident)?.rectTransform ?? throw Unset.Link())
            .Click(World.techs.buyInstant);
        game.Await(ident, () => World.techs.IsApplied(ident), seconds: 2);
        CloseWindow();
    }

    /// <summary>
    /// Shows the surge directly instead of waiting for one, and hides it again so that later
    /// pictures are without it.
    /// </summary>
    void Assault()
    {
        var panel = Match.hud.coopStabilityPanel;
        panel.experiences.ShowExperience(
            local: false,
            ExperiencesContainer.ExperienceType.INSURGENT_SURGE,
            Match.world
        );
        host.MovePointer(MapPlayer.CentreOf(panel.neutralBars[0]));
        player.Settle();
        TakePicture("assault on the partner");
        panel.experiences.HideExperience(local: false);
    }

    // A match does not wait for a decision: when it is overdue and nobody is reading it, it is answered at random.
    void MissADecision()
    {
        var question = World.gameDecisions.ForceDecision("taliban_peace_issue_1_coop") ?? throw Unset.Link();
        player.Settle();
        TakePicture("decision waiting");
        Hud.decisionWindow.ShowDecision(question);
        player.Settle();
        TakePicture("decision");
        // Moves both times back instead of waiting. With a deadline of 20 the first goes back by
        // 21, just past due, and the second by the least time that a match allows for an answer.
        question.engagedtime -= question.decision.meta.deadline + 1;
        question.askedAt -= BaseGameDecisions.MinSecondsToAnswerInAMatch;
        // The window is still open, so the question stays unanswered here; the same call after
        // CloseWindow answers it.
        World.gameDecisions.ProcessEngaged();
        host.Step(10);
        TakePicture("decision overdue");
        CloseWindow();
        World.gameDecisions.ProcessEngaged();
        player.Settle();
        TakePicture("answered by chance");
        player.Click("OK").Settle();
        Expect(!Hud.eventPopup.IsOpen());
    }

    void Pings()
    {
        As(Host, OpenUplink);
        As(Guest, () => Drag(MapPlayer.CentreOf(Match.hud.pingButton), map.OnScreen(Home)));
        As(
            Host,
            () =>
            {
                // Single also checks that no other zone flashes. The host then pings this zone
                // back, and the guest checks that the ping arrives at Home, where its own drag
                // ended.
                var pinged = OtherZones.Single(zone => zone.IsFlashing);
                Expect(pinged.metadata.hasHQ);
                TakePicture("pinged by the partner");
                Drag(ButtonOf(AbilityType.Ping), OnUplink(pinged));
            }
        );
        As(
            Guest,
            () =>
            {
                Expect(World.group[ZoneGroup.Ping]?.Contains(Home) == true);
                TakePicture("pinged by the partner");
            }
        );
    }

    void Gift()
    {
        As(
            Host,
            () =>
            {
                World.simulation.dollar_currency += 10;
                Uplink.deployment.Refresh();
                Drag(CardOf(GiftCard.Type.Money), MapPlayer.CentreOf(Uplink.minimap), "gift");
            }
        );
        As(
            Guest,
            () =>
            {
                // Read when the gift has already landed, so the check shows that the click on the
                // token pays the money out. The comparison is exact, so no other income may fall
                // in between.
                float before = World.simulation.dollar_currency;
                RestPointer();
                TakePicture("gift");
                map.Click(MapPlayer.OnScreen(World.tokens.GetTokens<GiftToken>().Last()));
                Expect(World.simulation.dollar_currency == before + 10);
            }
        );
    }

    void Support()
    {
        As(Host, () => Match.interactor.UpdateChargeCount(AbilityType.Airstrike, 1));
        As(
            Guest,
            () =>
            {
                var request = World.abilities.Find(AbilityType.RequestAirstrike, SubAbilityType.active);
                var button = request?.button ?? throw new InvalidOperationException("No airstrike can be asked for.");
                // The request must be possible in the zone, and the drag has to end on the bare
                // map, so a zone under a widget will not do.
                var target = World
                    .zones.Where(zone => request.default_local_condition(World.simulation, World, zone) > 0)
                    .First(zone => Interface.Hit(map.OnScreen(zone)) == null);
                Drag(MapPlayer.CentreOf(button), map.OnScreen(target));
            }
        );
        As(
            Host,
            () =>
            {
                // The guest's request shows as an entry in the zone's queue, by which the host
                // finds the one zone to aim at.
                var asked = OtherZones.Single(zone =>
                    zone.tokenCluster.aaQueue.Contains(MinimapToken.TokenType.Airstrike)
                );
                Drag(ButtonOf(AbilityType.Airstrike), OnUplink(asked), "airstrike for the partner");
            }
        );
        As(Guest, () => Expect(Scenes.Find<FighterJet>() != null));
    }

    void LookAtUplink()
    {
        host.MovePointer(OnUplink(OtherZones.MaxBy(zone => zone.metadata.rebel_rebel) ?? throw Unset.Link()));
        host.Step(180);
        TakePicture("uplink");
        Show("How the uplink works", "uplink help");
        player.Click("How the uplink works");
    }

    /// <summary>
    /// Either player can resume alone. A faster speed needs both: a notice asks the player who has a window open.
    /// </summary>
    void Resume()
    {
        As(Guest, () => host.Tap(Key.Space));
        As(Guest, () => TakePicture("resuming"));
        game.Await("the clock", () => Match.AgreedSpeed == GameSpeed.Play, seconds: 6);
        As(Guest, () => PressOnMap(Key.Alpha2));
        As(
            Host,
            () =>
            {
                // The notice comes up because the host still has a window open when the guest asks
                // for a faster speed. The host then closes its windows before the guest presses
                // the key again.
                Expect(Match.hud.notificationPanel.isShowingNotification);
                TakePicture("notice");
                Hud.eventPopup.Close();
                player.Settle().Press(Key.Escape);
                RestPointer();
            }
        );
        As(Guest, () => PressOnMap(Key.Alpha2));
        Vote(Key.Space, GameSpeed.Pause);
        map.AwaitClearView();
    }

    /// <summary>
    /// Waits for the warning, then the window, then its disappearance, so that the step after this
    /// one does not start while the window is still up.
    /// </summary>
    void LoseContact() =>
        As(
            Host,
            () =>
            {
                process.InterruptConnection(18);
                game.Await("the warning", () => Match.hud.infoBox.Active);
                TakePicture("losing contact");
                game.Await("the window", Match.hud.connectionWindow.IsOpen);
                TakePicture("out of contact");
                game.Await("contact", () => !Match.hud.connectionWindow.Node.Active);
            }
        );
}
