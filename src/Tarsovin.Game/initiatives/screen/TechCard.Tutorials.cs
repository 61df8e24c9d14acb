/*
 * Runs the lessons that take place on this screen, as chains of popups: Say shows one, Until names
 * the condition that it waits for, and Then starts the next step. The lessons about a single
 * initiative unlock it with OpenForLesson, make sure of the money with RigMoney, ask the player to
 * select and fund it, and end their module in a Conclude method. The lesson about inflation starts
 * from ReloadGui, or after the one about Intel.
 */
using static vantor.game.Tutorial.Module;

namespace vantor.game;

public partial class TechCard
{
    /// <summary>
    /// Compared with total_inflation, and the lesson is already due when the two are equal.
    /// </summary>
    const float InflationWorthALesson = 0.75f;

    /// <summary>
    /// Read through world on each use, so no separate reference has to be kept up to date.
    /// </summary>
    Tutorial tutorial => world.tutorial;

    /// <summary>
    /// Despite its name, only starts the lesson about inflation when it is time. <see cref="FillGrid"/> updates the
    /// tiles.
    /// </summary>
    public virtual void ReloadGui()
    {
        // TryStart has to come second: it starts the module, which must not happen before
        // inflation is high enough.
        if (global.total_inflation >= InflationWorthALesson && tutorial.TryStart(INFLATION))
            InflationTutorial();
    }

    /// <summary>
    /// In a tutorial, makes sure that there is enough money for these initiatives of the current tab.
    /// </summary>
    public void RigMoney(params string[] idents)
    {
        // Outside a tutorial the player's money is left alone.
        if (!tutorial.isEnabled)
            return;
        // An ident that is passed twice counts twice, which is how RebelsTutorial asks for the
        // price of two units.
        int needed = 0;
        foreach (var ident in idents)
        {
            // An initiative without a tile on this tab adds nothing to the sum and is only logged.
            if (GetHexTileByTech(ident)?.tech is { } tech)
                needed += GetCostToDo(tech);
            else
                Log.Warning("Unable to get tech {0}", ident);
        }
        // Raises the money but does not lower it. With 8 needed, 3 becomes 8 and 12 stays 12.
        global.dollar_currency = MathF.Max(global.dollar_currency, needed);
        // The window has to show the new amount. The second call can also start the lesson about
        // inflation.
        window.ReloadGui();
        ReloadGui();
    }

    /// <summary>Returns the bubble without showing it.</summary>
    public TutorialPopup GovernmentIntro() =>
        tutorial.GetPopup(
            new(
                "{emph}Government Initiatives{/emph} improve the effectiveness of your {emph}Operation{/emph}, provide {emph}Intel{/emph}, and slow the spread of {emph}Insurgent{/emph} control."
            )
        );

    /// <summary>Returns the bubble without showing it.</summary>
    public TutorialPopup MilitaryIntro() =>
        tutorial.GetPopup(
            new(
                "Military Initiatives focus on national and international combat forces, but can only be unlocked once a threat to security has been detected."
            )
        );

    public void IntelAndGovTutorial()
    {
        // A null result does not match the pattern, so the lesson ends here. After this line both
        // the tile and its initiative are known.
        if (OpenForLesson(Tutorial.GovernmentInitiativeStart) is not var (tile, tech))
            return;
        // Has to come before the player is asked to fund. The popup waits until the initiative is
        // applied, which cannot happen without the money.
        RigMoney(tech.ident);
        // The second popup is made inside the lambda, so it appears, and reads the price, only
        // once the tile is selected.
        AskToSelect(
                tile,
                "The {emph}District Representatives Initiative{/emph} will gather {emph}Intel{/emph} over time, painting a clearer picture of the situation across the region.",
                x: 0.65f
            )
            .Then(() => AskToFund(tech, buyInstant).Then(ConcludeIntelLesson));
    }

    /// <summary>
    /// Follows the same steps as IntelAndGovTutorial, but with the military initiative and an
    /// ending that waits for the close button.
    /// </summary>
    public void MilitaryInitAndTrainingTutorial()
    {
        if (OpenForLesson(Tutorial.MilitaryInitiativeStart, "{0} could not be found") is not var (tile, tech))
            return;
        RigMoney(tech.ident);
        AskToSelect(
                tile,
                "You need more boots on the ground fast, so request deployment of a unit of {emph}{int_partner} Soldiers{/emph}. Tap here."
            )
            .Then(() =>
                AskToFund(tech, buyInstant, text: "And now tap here to begin {emph}training{/emph} this unit.")
                    .Then(ConcludeTrainingLesson)
            );
    }

    /// <summary>
    /// Expects that the caller has started the INFLATION module with TryStart. The module stays
    /// open until the player has closed the window.
    /// </summary>
    public void InflationTutorial()
    {
        Tutorial.IPopup explanation = new(
            "Funding a lot of similar {emph}Initiatives{/emph} quickly can cause a lot of {emph}Inflation{/emph}. This makes everything cost more.",
            "If {emph}Inflation{/emph} gets too high you can wait for it to subside, or fund {emph}Initiatives{/emph} in different areas."
        )
        {
            cloakTarget = window.inflationBox,
            arrowTarget = window.inflationBox,
        };
        // The module ends only after the window has faded out, so what follows it does not begin
        // on top of this screen.
        tutorial
            .Say(explanation)
            .Then(() =>
                window
                    .AskToClose("Tap the X button to go back to the main map.")
                    .Until(() => window.HasFadedOut)
                    .Then(TutorialInflationEnd)
            );
    }

    public void TutorialInflationEnd() => tutorial.EndModule(INFLATION);

    /// <summary>Teaches the player to fund the same unit twice.</summary>
    public void RebelsTutorial()
    {
        const string Unit = Tutorial.MilitaryInitiativeStart;
        // Pays for both rounds at once, at the price of the moment.
        RigMoney(Unit, Unit);
        Teach(
            "Tap here to view Military Deployment.",
            y: 0.75f,
            "Tap to fund this Initiative.",
            "Unable to find Tech military_deployment",
            TeachAgain
        );

        // The second round, which Teach runs after the first purchase. It ends by pointing at the
        // close button until the card is off the screen or disabled.
        void TeachAgain() =>
            Teach(
                "You need boots on the ground fast, so request deployment of a unit of International Soldiers. Tap here.",
                y: 0.5f,
                "And now tap here to start to deploy this military unit.",
                "Unable to find Tech {0}",
                () =>
                    Point("Tap the X button to head back to the main map", window.closeButton, 0.5f, 0.5f)
                        .Until(() => !Node.IsLive || !Enabled)
            );

        // One round: select the tile, fund it, then go on with next. The tile is looked up anew in
        // each round instead of being kept from the first.
        void Teach(string select, float y, string fund, string warningIfMissing, TutorialPopup.Event next)
        {
            var tile = GetHexTileByTech(Unit);
            if (tile == null)
                Log.Warning(warningIfMissing, Unit);
            Point(select, tile?.background.Node, 0.5f, y)
                .Until(() => tile is { IsSelected: true })
                .Then(() =>
                    Point(fund, descriptionArea, 0.45f, 0.3f).Until(() => tile?.tech is { is_applied: true }).Then(next)
                );
        }

        // Shows a popup that ignores clicks on itself, so only the condition given to Until moves
        // the lesson on. Without a subject there is nothing to frame, and the popup appears on its
        // own.
        TutorialPopup Point(string text, Node? subject, float x, float y)
        {
            var popup = tutorial.Say(
                new(text)
                {
                    cloakCutout = true,
                    ignoreClickEvents = true,
                    x = x,
                    y = y,
                }
            );
            return subject == null ? popup : popup.Encase(subject);
        }
    }

    /// <summary>
    /// Unlocks the initiative that a lesson is about. Returns null if it has no tile. The lesson cannot continue then.
    /// </summary>
    internal (HexTile tile, Tech tech)? OpenForLesson(string ident, string logIfMissing = "Unable to Get HexTile: {0}")
    {
        // Matches only if the tile exists and also holds an initiative.
        if (GetHexTileByTech(ident) is not { tech: { } tech } tile)
        {
            Log.Verbose(logIfMissing, ident);
            Analytics.Kibana($"{ident}Null");
            return null;
        }
        // The padlock goes first, because InitWith draws the tile from the initiative. The tile is
        // drawn as affordable before the money is there, since the lessons call RigMoney right
        // after this.
        tech.padlock = false;
        tile.InitWith(tech, canAfford: true);
        return (tile, tech);
    }

    /// <summary>
    /// Highlights the tile and waits until it is selected. Clicks on the popup itself do not count.
    /// </summary>
    internal TutorialPopup AskToSelect(HexTile tile, string text, float x = 0.5f, float y = 0.5f) =>
        tutorial
            .Say(
                new(text)
                {
                    cloakTarget = tile.background,
                    arrowTarget = tile.background,
                    ignoreClickEvents = true,
                    x = x,
                    y = y,
                }
            )
            .Until(() => tile.IsSelected);

    internal TutorialPopup AskToFund(
        Tech tech,
        Button button,
        float x = 0.35f,
        string text = "Fund it here (it will cost {emph}{0}{/emph})."
    )
    {
        // The price is read once, when the popup is made, so the text keeps that amount. A text
        // without {0} simply does not show it.
        int cost = GetCostToDo(tech);
        return tutorial
            .Say(
                new("")
                {
                    cloakTarget = descriptionArea,
                    arrowTarget = button,
                    ignoreClickEvents = true,
                    x = x,
                }
            )
            .Write(() => Locale.Tutorial(text, Locale.Money(cost)))
            .Until(() => tech.is_applied);
    }

    /// <summary>
    /// The word or joins just the two idents, so both conditions below apply to either of them. The
    /// tile opens when the module is running or has been completed.
    /// </summary>
    bool IsKeptForLaterLesson(Tech tech) =>
        tech.ident is "government_intergration" or Tutorial.GovernmentInitiativeStart
        && !tutorial.HasCompleted(INTEL_AND_GOV_INITIATIVES)
        && !tutorial.IsModule(INTEL_AND_GOV_INITIATIVES);

    void ExplainLock(Tech tech) =>
        tutorial
            .Say(new(""))
            .Write(() => Locale.Tutorial("{0} is locked at this stage in the tutorial", Locale.Text(tech.name)))
            .Then(tutorial.cloak.Hide);

    /// <summary>
    /// The text depends on what comes next. If the inflation lesson is already done, the player is
    /// sent to the close button; otherwise that lesson follows and gives its own instructions.
    /// </summary>
    void ConcludeIntelLesson()
    {
        Tutorial.IPopup praise = tutorial.HasCompleted(INFLATION)
            ? new(
                "Great work. {emph}Intel{/emph} on zones will now be gathered faster. There are other ways to gather {emph}Intel{/emph}, including via military means. Tap the X button in the corner when you're ready to continue."
            )
            {
                cloakTarget = window.closeButton,
            }
            : new(
                "Great work. {emph}Intel{/emph} on zones will now be gathered faster. There are other ways to gather {emph}Intel{/emph}, including via military means."
            );
        tutorial
            .Say(praise)
            .Until(() => !window.IsOpen())
            .Then(() =>
            {
                // Ends this module before trying the next one, so the two do not overlap. Unlike
                // ReloadGui, this does not wait for inflation to reach a certain level.
                tutorial.EndModule(INTEL_AND_GOV_INITIATIVES);
                if (tutorial.TryStart(INFLATION))
                    InflationTutorial();
            });
    }

    /// <summary>
    /// Ends the lesson with the click on the close button itself, instead of polling a condition as
    /// the other lessons do.
    /// </summary>
    void ConcludeTrainingLesson()
    {
        var cross = window.closeButton.Icon;
        var popup = tutorial.Say(
            new("Tap the X button to close this screen and return to the main map.")
            {
                cloakTarget = cross,
                arrowTarget = cross,
                ignoreClickEvents = true,
                hideOkButton = true,
            }
        );
        // Subscribed after the popup is made, because Finish uses it.
        window.closeButton.Clicked += Finish;

        void Finish()
        {
            // Unsubscribes first, so that closing the window later does not end the module again.
            window.closeButton.Clicked -= Finish;
            // The popup ignores clicks and has no OK button, so it has to be advanced from here.
            popup.AdvancePopup();
            tutorial.EndModule(MILITARY_INIT_AND_TRAINING_1);
        }
    }
}
