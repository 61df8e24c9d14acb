/*
 * Plays one game on the flood plains until the war is well advanced, then pictures the
 * explanations that the interface gives for its figures. Reasons runs the steps in a fixed order,
 * because later ones work on what earlier ones left behind: trainees, a staged loss, then the two
 * peace decisions and the reputation that follows them. Ask brings up an explanation and takes its
 * picture, DecideOn forces a decision and answers it, and PlayForTurns lets time pass and pauses
 * again. FrontEnd.IsTouch decides between clicking and hovering.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    const int PeaceTalksTurn = 300;

    /// <summary>Shows the explanations of each figure, and what a peace deal costs.</summary>
    void Reasons()
    {
        Begin(Launcher.FloodPlains);
        // Stability above 60 ends the wait before turn 300, so a war that goes well is not played
        // on just to reach that turn.
        GovernUntil("the height of the war", () => game.Turn >= PeaceTalksTurn || World.simulation.stability > 60);
        map.AwaitClearView();
        // The income texts fly across the bar, so play stops as soon as one is in the list and the
        // picture follows 15 steps later.
        game.PlayUntil("income", () => Hud.bottomBar.flyingtext.texts.Count > 0, 30);
        host.Step(15);
        TakePicture("income");
        // Show this loss in any case: the automatic player may have left no insurgents that would cause one.
        var lossAt = World.zones.Find(zone => !zone.simulation.zone_gov_control) ?? Home;
        World.verticalNotifications.Add(lossAt, -1, VerticalNotifications.Style.Authority);
        host.Step(15);
        TakePicture("loss");
        // Above 100, the bar has a pale part, which is explained too.
        World.simulation.auth_change_other += MathF.Max(0, 112 - World.simulation.authority);
        World.deployment.SpawnTrainee(3, Partisan.National, 40);
        PlayForTurns(turns: 5);
        DecideOn("auto_fort_placement", answer: 0);
        PlayForTurns(turns: 1);

        var bar = Hud.bottomBar;
        Ask("money", bar.team_capacity);
        Ask("training", (Widget)World.deployment.trainees[^1].chip.Node);
        if (!FrontEnd.IsTouch)
        {
            Ask("stability", Hud.stabilityBarRect);
            Ask("reputation", (Widget)bar.authorityBar.Node);
        }

        player.Click("Operation", "Civilian");
        Ask("support level", Hud.commandWindow.govSupportBox);
        // The tile must be live and its tech revealed, not applied and not padlocked. First throws
        // when no tile fits.
        var offer = World.techs.hexes.First(tile =>
            tile is { Node.IsLive: true, tech: { is_applied: false, padlock: false, IsRevealed: true } }
        );
        player.Click(offer.rectTransform);
        Ask("price of an initiative", World.techs.GetInChildren<EffectList>() ?? throw new InvalidOperationException());
        player.Click("Military");
        // Here the tech must raise national manpower, because the next picture is about training
        // time.
        var soldiers = World.techs.hexes.First(tile =>
            tile is { Node.IsLive: true, tech: { is_applied: false, nat_manpower_change: > 0 } }
        );
        player.Click(soldiers.rectTransform);
        TakePicture("training time");
        CloseWindow();

        ShowReputation("region");
        player.Click("Region", "Reputation");
        Ask("total reputation", Hud.region.authority.authorityValue);
        CloseWindow();
        // The talks are two forced decisions, both answered with their first option. The five
        // turns after them separate the second reputation picture from the one named "region", so
        // that the two can be compared.
        DecideOn("taliban_peace_issue_1", answer: 0);
        PlayForTurns(turns: 1);
        DecideOn("taliban_peace_final", answer: 0);
        PlayForTurns(turns: 5);
        ShowReputation("reputation after the deal");

        if (FrontEnd.IsTouch)
            player.Click(Hud.clock.timePullOutBox);
        // The same tech is attached to the popup and clicked by name below, so the last picture
        // shows the initiative that was advised. First throws if all techs are applied.
        var advised = World.techs.lookup.Values.First(tech => tech is { is_applied: false });
        Hud.eventPopup.Show(
            Locale.Text("{operation} accused of wasting budget"),
            Locale.Text(
                "You have money that could be spent on stabilising the region. Use the Operation button to see the Civilian, Government and Military Initiatives that you can authorise."
            ),
            "unflag",
            zone: null,
            extras: new(advised, Translate: null)
        );
        player.Settle();
        TakePicture("advice");
        player.Click(advised.name);
        TakePicture("advised initiative");
        CloseWindow();
    }

    /// <summary>
    /// The picture is taken before the pause, so it shows the game while it runs. On return the
    /// game is paused, which keeps the figures still for the explanations that follow.
    /// </summary>
    void PlayForTurns(int turns)
    {
        map.AwaitClearView();
        map.ChooseSpeed(Hud.clock.playIcon);
        game.PlayTurns(turns);
        TakePicture("passing");
        if (FrontEnd.IsTouch)
            PauseByFinger();
        else
            Pause();
    }

    void Ask(string about, Widget figure)
    {
        // Climbs to the nearest widget with a tooltip: a bare number inside a box that has one
        // yields the box after a single step. A GraphPointer is taken as it is, even without a
        // tooltip. If nothing on the way up has one, the climb ends at the topmost widget.
        while (figure is { LiveTooltip: null, Tooltip: null, ParentWidget: { } panel } and not GraphPointer)
            figure = panel;
        if (FrontEnd.IsTouch)
            player.Click(figure);
        else
            player.Hover(figure);
        TakePicture($"why {about}");
    }

    void ShowReputation(string name)
    {
        player.Click("Region", "Reputation");
        var graph =
            Hud.region.authority.GetInChildren<GraphPointer>() ?? throw new InvalidOperationException("No graph.");
        Ask(name, graph);
        CloseWindow();
    }

    /// <summary>
    /// A finger has to open the explanation and close it again, or it would still be open when
    /// DecideOn clicks the option. A hovering pointer needs no closing click.
    /// </summary>
    void AskAboutOption(int answer)
    {
        var card = Hud.decisionWindow.buttons[answer];
        Ask("an option", FrontEnd.IsTouch ? card.explain.Need<Button>() : card.explain);
        if (FrontEnd.IsTouch)
            player.Click("Close");
    }

    /// <summary>
    /// The answer indexes both the options of the question and the buttons of the window, so the
    /// two must be in the same order. An unknown decision, for which ForceDecision gives null,
    /// throws.
    /// </summary>
    void DecideOn(string ident, int answer)
    {
        var decisions = World.gameDecisions;
        var question = decisions.ForceDecision(ident) ?? throw new InvalidOperationException($"No {ident}.");
        Hud.decisionWindow.ShowDecision(question);
        player.Settle();
        TakePicture(ident.Replace('_', ' '));
        if (question.options[answer].explanation != null)
            AskAboutOption(answer);
        player.Click(Hud.decisionWindow.buttons[answer].button);
        game.Await("the outcome", () => Hud.decisionWindow.outcomes.Count > 0, 5);
        player.Settle();
        // Outcomes are clicked through until the window closes, so two outcomes in turn give two
        // pictures.
        while (Hud.decisionWindow.IsOpen())
        {
            TakePicture("outcome");
            player.Click("Continue");
        }
    }
}
