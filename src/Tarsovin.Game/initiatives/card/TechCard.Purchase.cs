using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.game;

public partial class TechCard
{
    // While there is more money than the threshold, the adviser Impulsive Shopper buys with this chance each turn.
    const float ImpulseThreshold = 20;
    const float ImpulseChance = 0.1f;

    /// <summary>Why a player cannot buy an initiative.</summary>
    public enum Refusal
    {
        None,
        TooDear,
        AlreadyApplied,
        Padlocked,
        PrerequisitesMissing,
    }

    /// <summary>Checks whether a player can buy an initiative. Used for both human and automatic players.</summary>
    public Refusal RefusalOf(Tech tech) =>
        !CanAfford(tech) && (tech.IsPerkTech() || !global.allow_funds_overdraft) ? Refusal.TooDear
        : tech.is_applied ? Refusal.AlreadyApplied
        : tech.padlock ? Refusal.Padlocked
        : !tech.AreDependenciesMet() ? Refusal.PrerequisitesMissing
        : Refusal.None;

    public bool CanBuy(Tech tech) => RefusalOf(tech) == Refusal.None;

    /// <summary>Buys an initiative if that is possible, and otherwise logs why not.</summary>
    public bool TryBuy(Tech tech)
    {
        switch (RefusalOf(tech))
        {
            case Refusal.TooDear:
                Log.Info(
                    "Can't afford tech '{0}' with cost: ${1}, you have: ${2}.",
                    tech.ident,
                    GetCostToDo(tech),
                    global.dollar_currency
                );
                return false;
            case Refusal.AlreadyApplied:
                Log.Info("Initiative already applied. Devolve is disabled.");
                return false;
            case Refusal.Padlocked:
                Log.Info("Can't apply initiative '{0}', it has a padlock.", tech.name);
                return false;
            case Refusal.PrerequisitesMissing:
                Log.Info("Can't apply initiative '{0}', its prerequisites are not met.", tech.name);
                return false;
            default:
                Acquire(tech, isFree: false);
                return true;
        }
    }

    /// <summary>
    /// Applies an initiative. Some, in co-op, are only for one of the players, or for both together. These are claimed
    /// here, and applied when the other player has agreed.
    /// </summary>
    public void Acquire(Tech tech, bool isFree)
    {
        if (MustBeClaimed(tech))
            world.Multiplayer?.interactor.ClaimExclusiveTech(tech.ident);
        else
            Apply(tech, 1, isFree, scaleInflation: true);
    }

    /// <summary>Updates the window and the displayed money after a claim has been decided.</summary>
    public void ShowPurchase()
    {
        if (selected != null && window.IsOpen())
        {
            OnSelect(selected, playSound: false);
            window.ReloadGui();
        }
        gameView.bottomBar.ReloadGui();
    }

    /// <summary>Called by the buy button.</summary>
    public void DoIt()
    {
        if (selected == null)
            Log.Warning("Tried to apply initiative when no hextile was selected.");
        else if (selected.tech == null)
            Log.Warning("Hex tile at slot {0} doesn't have an initiatve associated.", selected.index);
        else if (TryBuy(selected.tech))
        {
            SoundController.Clack();
            OnSelect(selected, playSound: false);
        }
        window.ReloadGui();
        gameView.bottomBar.ReloadGui();
    }

    /// <summary>
    /// Applies an initiative even if it is locked or there is not enough money, or reverts it if <paramref name="dir"/>
    /// is negative.
    /// </summary>
    /// <param name="scaleInflation">
    /// Whether to add the inflation that a purchase causes. The initiative's own effect on the existing inflation
    /// occurs in any case.
    /// </param>
    public void Apply(Tech tech, int dir, bool isFree, bool scaleInflation)
    {
        world.replaySystem.AddRecord(new ReplaySystem.Initiative(global.gameturn, tech.ident, dir > 0));
        Log.Info("Starting initiative '{0}' immidiately.", tech.ident);
        if (antiCorruptionTeams.Contains(tech.ident))
            App.sharedSettings.cloud.anti_corruption_team_count++;
        if (!isFree && !tech.IsPerkTech())
            Pay(tech);

        tech.Apply(global, world, dir);
        window.ResetPreviewIndicators();
        if (dir < 1)
            totalTechsDevolved++;
        else
        {
            totalTechsEvolved++;
            history.AddLast((global.gameturn, tech));
        }
        AfterHexApplied(tech, dir, scaleInflation);
        if (world.Multiplayer is { IsInMatch: true } match)
            match.interactor.SendTechPurchaseNotification(tech, purchased: dir > 0);
    }

    public void AfterHexApplied(Tech tech, int dir, bool scaleInflation)
    {
        if (dir < 1)
            GetTab(tech).num_devolved++;
        else
            GetTab(tech).num_evolved++;
        if (scaleInflation)
            Inflate(tech);
        if (selected?.tech == tech)
            selected.Reload(CanAfford(tech));
        ApplyScenarioLimits(tech);

        ComputeAllDependencies();
        LoadTaxonomy(currentTab, forcereload: true);
        ReloadGui();
        window.commandWorld?.Improve();
    }

    public Tech? ApplyRandomTechFromTab(TabKind tab, bool useMutationChance, bool isFree) =>
        ApplyRandomTechFromTab([tab], useMutationChance, isFree);

    /// <summary>Buys a random available initiative of these tabs. Returns null if there is none.</summary>
    public Tech? ApplyRandomTechFromTab(TabKind[] tabs, bool useMutationChance, bool isFree)
    {
        var picker = new RandomPicker<Tech>();
        foreach (var tech in lookup.Values)
        {
            float weight = useMutationChance ? tech.mutation_chance : 1;
            bool isOpen = !tech.is_applied && !tech.padlock && tech.AreDependenciesMet() && !MustBeClaimed(tech);
            bool isCovered = isFree || global.dollar_currency >= GetCostToDo(tech);
            if (tabs.Contains(tech.tab_classification) && isOpen && isCovered && weight > 0)
                picker.Add(tech, weight);
        }

        if (picker.Count == 0 || picker.Pick() is not { } picked)
            return null;
        Apply(picked, 1, isFree, scaleInflation: true);
        return picked;
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        DecayInflation();
        ShowPayday();
        if (
            global.dollar_currency > ImpulseThreshold
            && global.HasHired(Staff.ImpulsiveShopper)
            && Rand.Default.Chance(ImpulseChance)
        )
            ShopOnImpulse();
        RefreshIfOpen();
    }

    bool MustBeClaimed(Tech tech) => world.launchdata.IsCoop && tech.coop_player_exclusive != 0;

    void Pay(Tech tech)
    {
        int cost = GetCostToDo(tech);
        global.dollar_currency -= cost;
        global.ledger.Record(Locale.T("Initiatives"), -cost);

        var statistics = App.sharedSettings.cloud;
        statistics.total_money_spent += Math.Max(0, cost);
        if (world.launchdata.isCampaign)
            statistics.total_campaign_money_spent += Math.Max(0, cost);
        global.initiatives_money_spend += cost;
        global.initiatives_money_spend_no_inflation += GetCostToDo(tech, withInflation: false);
    }

    void ApplyScenarioLimits(Tech bought)
    {
        if (
            global.IsScenario(MetaVariables.OfficialScenario.ZivAveDaRez)
            && ScenarioInitiatives.CounterMeasures.Count(ident => Find(ident) is { is_applied: true })
                >= Utils.CountSetBits(global.scenario_perk_list)
        )
            foreach (var ident in ScenarioInitiatives.CounterMeasures)
                PadlockTech(Find(ident), doLock: true);

        if (
            global.IsScenario(MetaVariables.OfficialScenario.DarkTunnels)
            && bought.change_bool_to_true == EnableDisableBool.Type.bunker_buster_1
        )
            Padlock(ScenarioInitiatives.BunkerBusters);
    }

    void ShowPayday()
    {
        bool isPaidYearly =
            world.partner == Partner.Economist || global.IsScenario(MetaVariables.OfficialScenario.Omnigovernor);
        var bar = gameView.bottomBar;
        bar.payday.SetValue(isPaidYearly ? world.simulator.yearProgress : world.simulator.monthProgress, 0, 1);
        bar.paydayfill.SetValue(global.dollar_currency, 0, CommandWindow.FullFunds);
    }

    void ShopOnImpulse()
    {
        var bought = ApplyRandomTechFromTab(
            [TabKind.Civilian, TabKind.Military, TabKind.Government],
            useMutationChance: false,
            isFree: false
        );
        Log.Info("Impulsive Shopper bought tech '{0}'", bought?.ident ?? "null");
        if (bought != null)
            gameView.bottomBar.flyingtextBubble.SetValue(Locale.Text(bought.name));
    }
}
