/*
 * Keeps track of the selected tile and fills the description panel to match. OnSelect is the way
 * in: without a tile it describes the tab, and with one it describes the initiative. Describe then
 * shows either the progress of an applied initiative or an offer with its price and a preview of
 * its effects. Reloads go through OnSelect again with the same tile and no sound, so there is one
 * path that draws the panel. The preview marks belong to the window, so the branches without an
 * offer have to reset them.
 */
using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.game;

public partial class TechCard
{
    /// <summary>
    /// The three colours go into the colour tags of the button texts, in PriceText and
    /// ShortfallText.
    /// </summary>
    const string BuyInk = "#3F2A17";
    const string ShortfallInk = "#EB5460";
    const string GainInk = "#00C610";

    /// <summary>How much hostile support counts, compared to support for the government.</summary>
    const float HostileWeight = 0.2f;

    /// <summary>
    /// Null means that the panel describes the current tab.
    /// </summary>
    public HexTile? selected;

    public Picture? opponentAnimalSprite { get; set; }

    /// <summary>Selects a tile. With null, shows a description of the tab.</summary>
    public void OnSelect(HexTile? hex, bool playSound = true)
    {
        // A tile that is not revealed yet ignores the click: there is no sound, and the previous
        // selection stays.
        if (hex?.tech is { IsRevealed: false })
            return;
        // Deselecting makes no sound, even though playSound is true by default.
        if (hex != null && playSound)
            SoundController.Click();
        // The tutorial explains why this tile has to wait. Returning here leaves the old selection
        // and its description as they were.
        if (hex?.tech is { } taught && IsKeptForLaterLesson(taught))
        {
            ExplainLock(taught);
            return;
        }

        // The old overlay goes off before the new one comes on. In the other order, selecting the
        // same tile again, as a reload does, would leave it without an overlay.
        selected?.selectOverlay.Active = false;
        hex?.selectOverlay.Active = true;
        if (hex == null)
            DescribeTab();
        else if (hex.tech is { } tech)
            Describe(tech);
        // Until this line, selected is still the previous tile. The methods called above therefore
        // have to work from their argument.
        selected = hex;
    }

    public void DeselectHex() => OnSelect(null);

    /// <summary>
    /// Opens on the description of the tab instead of the tile chosen last time. The tiles are
    /// reloaded only if a grid has been made already.
    /// </summary>
    public override void OnWillShow(ICard<CommandWindow>? previous)
    {
        DeselectHex();
        if (hexes.Length > 0)
            LoadTaxonomy(currentTab, forcereload: true);
    }

    /// <summary>
    /// Selects the same tile again, which redraws its text, price and preview. Without a selection
    /// it redraws the tab's description.
    /// </summary>
    public override void OnReload() => OnSelect(selected, playSound: false);

    /// <summary>Redraws an initiative if it is on the current tab.</summary>
    public void ForceReloadTechUI(Tech tech)
    {
        // A tile counts as locked both when it has a padlock and when the money is short.
        if (tech.tab_classification == currentTab && hexes.Length > 0)
            ForceReloadTechUI(GetHexTileByTech(tech.ident), tech.padlock || !CanAfford(tech));
    }

    /// <summary>
    /// Redraws one tile, and the panel too if it is describing that tile. The parameter is the
    /// opposite of what Reload takes, hence the negation.
    /// </summary>
    public void ForceReloadTechUI(HexTile? tile, bool locked)
    {
        // An initiative may have no tile in the grid, and then there is nothing to redraw.
        if (tile == null)
            return;
        tile.Reload(!locked);
        if (tile == selected)
            OnSelect(tile, playSound: false);
    }

    /// <summary>
    /// Sets the stored picture and the visible icon together. Writing to opponentAnimalSprite alone
    /// does not change the icon.
    /// </summary>
    public void SetAnimalIcon(Picture? icon) => animalIcon.Picture = opponentAnimalSprite = icon;

    /// <summary>Loads a picture of the game or from the scenario's images folder.</summary>
    /// <param name="sprite">The current picture. It is returned if the path is empty or has not changed.</param>
    public Picture? LoadSprite(string? path, Picture? sprite = null) =>
        string.IsNullOrEmpty(path) ? sprite : world.launchdata.LoadPicture(path, sprite);

    // The clock can run while the window is open, so the price and the money change.
    void RefreshIfOpen()
    {
        // A missing, disabled or detached parent fails this pattern, so a closed window costs no
        // work.
        if (parent is not { Enabled: true, Node.IsLive: true })
            return;
        ReloadGui();
        window.ReloadGui();
        LoadTaxonomy(currentTab, forcereload: true);
    }

    /// <summary>
    /// Fills the panel when no tile is selected. It has to replace or empty each part that Describe
    /// can fill, or remains of the last initiative would stay visible.
    /// </summary>
    void DescribeTab()
    {
        // The arms are tried from top to bottom, so the versus case has to stand before the plain
        // Multiplayer one. Tabs that are not named here get the Government text.
        var (name, about, glyph) = currentTab switch
        {
            TabKind.Military => (
                Locale.Text("Military Initiatives"),
                Locale.Text(
                    "This Initiative area focuses on National and Coalition military capabilities.\n\nInitiatives apply to the whole region."
                ),
                MaterialIconKind.ShieldStar
            ),
            TabKind.Civilian => (
                Locale.Text("Civilian Initiatives"),
                Locale.Text(
                    "This Initiative area focuses on increasing local Support Level and Stability.\n\nInitiatives apply to the whole region and are automatically built zone-by-zone."
                ),
                MaterialIconKind.AccountGroup
            ),
            TabKind.Multiplayer when world.launchdata.IsVersus => (
                Locale.Text("Insurgent Initiatives"),
                Locale.Text(
                    "This Initiative area sponsors the Insurgents in the other player's region. It opens when they are ready to rise.\n\nWhat you fund here is played from the Uplink."
                ),
                MaterialIconKind.Pistol
            ),
            TabKind.Multiplayer => (
                Locale.Text("Co-op Initiatives"),
                Locale.Text(
                    "This Initiative area is about working with your partner.\n\nA role can be taken by only one of you, so agree on who funds which."
                ),
                MaterialIconKind.Handshake
            ),
            _ => (
                Locale.Text("Government Initiatives"),
                Locale.Text(
                    "This Initiative area expands your operation's capabilities and the effectiveness of your Civilian and Military activities.\n\nInitiatives apply to the whole region."
                ),
                MaterialIconKind.Bank
            ),
        };
        title.Text = name;
        flavour.Text = about;
        priorityDetails.Text = "";
        emblem.Picture = Theme.Glyph(glyph);
        emblem.Color = Theme.Cream;
        effects.Clear();
        buttons.Switch("empty");
        window.ResetPreviewIndicators();
    }

    // A non-breaking space keeps the number at the end of a name from being wrapped to a line of its own.
    static string WithLevelKept(string name) =>
        name.LastIndexOf(' ') is > 0 and var gap && char.IsDigit(name[^1])
            ? $"{name[..gap]}\u00a0{name[(gap + 1)..]}"
            : name;

    /// <summary>
    /// Fills the panel for one initiative. Notes about locks are appended to the flavour text, so
    /// that text has to be set first. An initiative that has been applied shows its progress and
    /// returns early; otherwise its price and preview follow.
    /// </summary>
    void Describe(Tech tech)
    {
        (title.Text, flavour.Text) = (WithLevelKept(Locale.Text(tech.name)), Locale.Text(tech.flavour));
        // DescribeUnlock takes its first matching reason, so its specific cases hide the later
        // ones. If it returns null, the initiative's own text stands alone.
        if (tech is { padlock: true, is_applied: false } && DescribeUnlock(tech) is { } key)
            flavour.Text += $"\n\n<b>{key}</b>";
        // This does not depend on the padlock, so both notes can appear, one below the other.
        if (IsSponsorshipTooLate(tech))
            flavour.Text += $"\n\n<b>{world.Multiplayer?.cachedOpponentName}: {Locale.Text("Peace Deal agreed")}</b>";
        // With an empty path, the emblem keeps the picture it has now.
        emblem.Picture = LoadSprite(tech.tech_icon, emblem.Picture);
        // Icons of the game are tinted cream like the tab glyphs. A scenario's own image gets
        // white, so that it keeps its colours.
        emblem.Color = Scenario.IsCustomImage(tech.tech_icon) ? Color.White : Theme.Cream;
        priorityDetails.Text = DescribeFollowUp(tech);
        // Nothing is left to buy, so the effects and the marks from an earlier preview have to go.
        if (tech.is_applied)
        {
            ShowProgress(tech);
            effects.Clear();
            window.ResetPreviewIndicators();
            return;
        }
        ShowOffer(tech);
        PreviewPurchase(tech);
    }

    // After peace, the other region takes neither camps nor ambushes, and its insurgents disband.
    bool IsSponsorshipTooLate(Tech tech) =>
        tech is { tab_classification: TabKind.Multiplayer, is_applied: false }
        && global is { IsVersus: true, opponentWorld.coop_opponent_peace_complete: true };

    /// <summary>What the player has to wait for, or pay, after the initiative has been funded.</summary>
    string DescribeFollowUp(Tech tech)
    {
        var deployment = world.deployment;
        // Tanks lengthen the training of the unit they come with.
        int extra =
            tech.give_attachments == TechVariables.AttachmentType.Tank ? global.tank_attachment_training_mod : 0;
        // The change of this initiative is added because Apply shifts the training time before it
        // starts the unit. With a time of 6, a change of -1 and 2 extra for tanks, the text counts
        // on 5 + 2 = 7 turns, the same as Apply passes to the trainee. An initiative that trains
        // both kinds of soldiers mentions only the national ones.
        if (tech.nat_manpower_change > 0)
            return Training(Partisan.National, global.nat_soldier_train_time + tech.nat_soldier_training_change);
        if (tech.int_manpower_change > 0)
            return Training(Partisan.International, global.int_soldier_train_time + tech.int_soldier_training_change);
        // Sentry turrets take the place of garrisons in one scenario, and are free.
        return
            tech.enable_aa == TechVariables.AbilityType.Fort
            && !global.IsScenario(MetaVariables.OfficialScenario.CovertOps)
            ? Locale.Text(
                "Each Garrison then costs {0} to {1}.",
                Locale.Money(GameDecisions.MinGarrisonCost),
                Locale.Money(GameDecisions.MaxGarrisonCost)
            )
            : "";

        // Once funded, the unit is in training itself, and its card in the tray counts the months.
        string Training(Partisan party, int turns) =>
            tech.is_applied
                ? ""
                : Locale.Text("Training takes {0} month(s).", deployment.MonthsToTrain(party, turns + extra))
                    + deployment.ExplainPace(party);
    }

    /// <summary>
    /// What unlocks an initiative, or why it stays locked. Null in a tutorial, and if there is nothing to add to the
    /// initiative's own description.
    /// </summary>
    string? DescribeUnlock(Tech tech) =>
        tech.ident switch
        {
            _ when tutorial.isEnabled => null,
            var ident when world.Multiplayer is { IsInMatch: true } match && match.interactor.IsPartners(ident) =>
                Locale.Text("Your partner has taken this."),
            var ident when FirstSoldiers.Contains(ident) && !global.insurgency_started => Locale.Text(
                "Unlocks when an insurgency is first rumoured."
            ),
            var ident when FirstSponsorships.Contains(ident) => Locale.Text(
                "Unlocks when the other region's Insurgents are ready to rise."
            ),
            var ident when ScenarioInitiatives.CounterMeasures.Contains(ident) => Locale.Text(
                "Unlocks each time the Insurgents develop a new tactic."
            ),
            var ident when LockedByPerks().Contains(ident) => Locale.Text(
                "A tactic keeps this locked for the whole of this region."
            ),
            "opium_start" => Locale.Text("Unlocks when opium farming is first rumoured."),
            "eruption_fire_suit" => Locale.Text("Unlocks a few months after the eruption begins."),
            _ when global.IsScenario(MetaVariables.OfficialScenario.OnlyExperts)
                    && tech.tab_classification == TabKind.Civilian => Locale.Text(
                "In this scenario, only Experts can build this."
            ),
            _ => null,
        };

    /// <summary>
    /// For perk initiatives support_cost_to_do is the price itself. For others it is a loss on top
    /// of the money, which ReputationLoss counts; that method returns 0 for perks, so the amount is
    /// not counted twice.
    /// </summary>
    static bool IsPricedInReputation(Tech tech) => tech.IsPerkTech() && tech.support_cost_to_do > 0;

    /// <summary>
    /// Picks the face for an initiative that has been applied. One without a roll-out just reads
    /// DONE, while an ongoing one counts zones, such as DONE 3/8 ZONES.
    /// </summary>
    void ShowProgress(Tech tech)
    {
        string zones = Locale.Text("DONE {0}/{1} ZONES", tech.num_actions_completed, tech.num_actions_available);
        // The meter is set in each case but shows only on the bought_ongoing face.
        rollOut.FillAmount = tech.num_actions_progress;
        if (!tech.IsOngoing)
            ShowButton("bought_completed", labelBoughtCompleted, Locale.Text("DONE"));
        else if (IsPricedInReputation(tech))
            ShowButton("buy_rep", labelBuyReputation, zones);
        else
            ShowButton("bought_ongoing", labelBoughtOngoing, zones);
    }

    /// <summary>
    /// Picks the face for an initiative that can still be bought. The order of the tests matters: a
    /// padlock hides the price, then a shortfall comes before the normal offers.
    /// </summary>
    void ShowOffer(Tech tech)
    {
        int cost = GetCostToDo(tech);
        bool isForReputation = IsPricedInReputation(tech);
        // Only a refusal over the price counts as a shortfall. An initiative refused for another
        // reason still shows its normal price.
        bool isAffordable = RefusalOf(tech) != Refusal.TooDear;

        if (tech.padlock)
            buttons.Switch("locked");
        else if (!isAffordable && isForReputation)
            ShowButton("buy_rep", labelBuyReputation, ShortfallText(cost));
        else if (!isAffordable)
            ShowButton("buy_ongoing_cannot_afford", labelBuyOngoingCannotAfford, ShortfallText(Locale.Money(cost)));
        else if (isForReputation && (tech.IsOngoing || !string.IsNullOrEmpty(tech.unlock_perk)))
            ShowButton("buy_rep", labelBuyReputation, Locale.Text("BUY - {0}", cost));
        else if (tech.IsOngoing)
            ShowButton("buy_ongoing", labelBuyOngoing, PriceText(cost));
        else
            ShowButton("buy_instant", labelBuyInstant, PriceText(cost));
    }

    /// <summary>
    /// A negative cost pays the player. A cost of -5 reads GAIN with 5 in green, and a cost of 3
    /// reads BUY -3.
    /// </summary>
    static string PriceText(int cost) =>
        cost < 0
            ? Locale.Text("GAIN <color={0}>{1}</color>", GainInk, Locale.Money(-cost))
            : Locale.Text("BUY -{0}", Locale.Money(cost));

    /// <summary>
    /// Takes an object because a price in Reputation comes as a plain number and a price in money
    /// as formatted text.
    /// </summary>
    static string ShortfallText(object cost) =>
        Locale.Text("<color={0}>BUY</color> <color={1}>-{2}</color>", BuyInk, ShortfallInk, cost);

    /// <summary>
    /// Writes the text before switching, so the face does not appear with an old price. The label
    /// has to belong to the named card, which nothing checks.
    /// </summary>
    void ShowButton(string card, Label label, string text)
    {
        label.Text = text;
        buttons.Switch(card);
    }

    /// <summary>
    /// Shows what buying would do, without changing the simulation. The results go to the window's
    /// indicators and to the list of effects above the button.
    /// </summary>
    void PreviewPurchase(Tech tech)
    {
        // Adds two changes, each weighed against the current value of the other factor. With total
        // support 40, pr_mod 1.5, pr_mod_change 0.1, visual_pro_gov 2, a government maximum of 1
        // and a hostile maximum of 5, it is 40 * 0.1 + (2 + 1 - 0.2 * 5) * 1.5 = 4 + 3 = 7. The
        // product of the two changes is not added.
        float support =
            global.total_visual_pro_gov * tech.pr_mod_change
            + (
                tech.visual_pro_gov
                + tech.global_gov_perception_max
                - HostileWeight * tech.global_hostile_perception_max
            ) * global.pr_mod;
        float corruption = HasCorruption ? tech.ComputeCorruptionChange(global, world, 1) : 0;
        // The preview joins three parts: inflation that fades, inflation that stays, and the
        // scaling of existing inflation by inflation_change_perc, which Apply does in
        // ScaleInflation.
        var (temporary, lasting) = ComputeInflation(tech);
        float inflation = HasInflation
            ? temporary + lasting + ComputeInflationPreviewChange(global, tech.inflation_change_perc)
            : 0;

        window.proGovernment.SetPreviewValue(support);
        // The indicators for corruption and inflation are touched only if the game uses them.
        // Otherwise the change counts as 0.
        if (HasCorruption)
            window.corruption.SetPreviewValue(corruption);
        if (HasInflation)
            window.inflationIndicator.SetPreviewValue(inflation);
        // The loss is negated so that it reads as a change. Support and inflation are passed as
        // the current value and the change, both as fractions of the full figure; corruption is
        // passed as it is.
        effects.Show(
            -tech.ReputationLoss(global),
            (Figures.SupportLevel(global) / Figures.FullSupport, support / Figures.FullSupport),
            (global.total_inflation / Figures.FullInflation, inflation / Figures.FullInflation),
            (global.corruption_max, corruption)
        );
    }

    /// <summary>
    /// The price's tooltip: how much of it is due to inflation, and whether the initiative causes inflation itself.
    /// </summary>
    string ExplainPrice()
    {
        // There is nothing to explain without a selected initiative, after the purchase, or for a
        // perk, which is not priced in money.
        if (selected?.tech is not { is_applied: false } tech || tech.IsPerkTech())
            return "";
        // Works out the price twice, and the difference is the share of inflation. A price of 13
        // that would be 10 without inflation reads as 10, and 3 for Inflation.
        int listed = GetCostToDo(tech, withInflation: false);
        int forInflation = GetCostToDo(tech) - listed;
        string price =
            forInflation == 0
                ? ""
                : Locale.Text("{0}, and {1} for Inflation.", Locale.Money(listed), Locale.Money(forInflation)) + "\n";
        // The line break at the end of the price only separates the two sentences, so it is
        // trimmed when the second one is missing.
        return ComputeInflation(tech).temporary > 0
            ? price + Locale.Text("The sooner you fund another of this kind, the more Inflation it adds.")
            : price.TrimEnd();
    }
}
