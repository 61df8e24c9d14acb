/*
 * Drives the desktop overview and acts as the data source for its own list of funded initiatives.
 * WhenCreated connects the graph lines and the list once; after that, OnReload refreshes the
 * facts, the graph captions and the list, while showing the card reloads the list from the top.
 * The list asks this class for the row count, height and contents, all based on the history in
 * world.techs.
 */
namespace vantor.ui;

/// <summary>The desktop's overview, which also has a graph of the funds and a list of the funded initiatives.</summary>
public partial class CommandOverview3d : CommandOverview, ISimulateQ0, IListSource
{
    public override void OnWillShow(ICard<CommandWindow>? previous)
    {
        // The camera exists only if the parent is the 3D window and its view holds a MiniCamera3d.
        // Otherwise the error is logged and the card still opens with its history.
        if (parent is CommandWindow3d { commandWorldMiniView.camera: MiniCamera3d camera })
            camera.EnableWorldCamera();
        else
            Log.Error("HQ scene is not loaded. Skipping HQ camera setup.");
        ReloadHistory();
    }

    public override void OnDidShow(ICard<CommandWindow>? previous) => ReloadHistory();

    public override void OnReload()
    {
        if (!HasWorld)
            return;
        base.OnReload();
        ShowGraphCaptions();
        // The card is reloaded every turn, so keep the list's scroll position.
        ReloadHistory(keepPlace: parent?.IsOpen() == true);
    }

    public override void ConfigureInfoTable()
    {
        var launch = world.launchdata;
        bool isEvacuation = world.simulation.IsScenario(MetaVariables.OfficialScenario.ZadurerOdorudezor);
        infoValues[MissionRow].Text = isEvacuation
            ? Locale.Text("Evacuate the Region")
            : Locale.Text("Stabilise the region");
        infoValues[GovernorRow].English = "{governor}";
        PopulateMonthsAndMoneyText();

        var difficulty = infoValues[DifficultyRow];
        // A speed run takes precedence over a versus match. The last branch writes the header
        // again, because a speed run replaces it with "Game Mode:".
        if (launch.isSpeedrun)
            (difficultyHeader.Text, difficulty.Text) = (
                Locale.Text("{0}:", Locale.Text("Game Mode")),
                Locale.Text("Speed Run")
            );
        else if (launch is { isMultiplayer: true, multiplayerMetadata: { isVersus: true } match })
            difficulty.Text = match.tierInfo.GetIdent();
        else
            (difficultyHeader.Text, difficulty.Text) = (Locale.Text("Difficulty:"), DifficultyName);
    }

    public void PopulateMonthsAndMoneyText()
    {
        infoValues[LengthRow].Text = Locale.Text("{0} month(s)", MonthsElapsed);
        infoValues[BudgetRow].Text = Locale.Money(AnnualBudget, 0);
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // In single player this step does nothing, and the two texts stay as ConfigureInfoTable
        // last wrote them.
        if (world.launchdata.isMultiplayer)
            PopulateMonthsAndMoneyText();
    }

    public virtual int GetNumberOfCells() => world.techs.history.Count;

    public virtual float GetCellViewSize(int dataIndex) => ListInitiativeHistoryItem.Height;

    public virtual SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        // A row may have served another index before, so its name, active state and contents are
        // set again on each call.
        var row = list.Take(() => new ListInitiativeHistoryItem());
        row.Node.Name = $"news - {dataIndex}";
        row.Node.Active = true;
        // An index beyond the end, or an entry without a tech, fails this pattern, and the row is
        // returned without new contents.
        if (world.techs.history.ElementAtOrDefault(dataIndex) is (var turn, { } tech))
            row.InitWith(world.launchdata, tech, Locale.Date(world.simulator.GetDate(turn)));
        return row;
    }

    protected override void WhenCreated()
    {
        // These are the region's own statistics lines, not copies made here, so the graph has no
        // data of its own to update. Their order has to agree with keyItems.
        var stats = GameView.Of(this).region.stats;
        fundsGraph.Add(stats.inflation);
        fundsGraph.Add(stats.annualBudget);
        fundsGraph.Add(stats.money);
        fundsGraph.FillDirection(-1);
        scroller.Source = this;
        scroller.Active = true;
    }

    void ShowGraphCaptions()
    {
        dates.Show(world.simulator);
        // Runs before ShowAll, because the graph holds these same lines and the key items are
        // filled from the graph.
        world.gameView.region.stats.LocaleLines();
        StatsCard.KeyItem.ShowAll(keyItems, fundsGraph);
    }

    void ReloadHistory(bool keepPlace = false)
    {
        // Null keeps the current scroll position, and 0 goes back to the first row.
        scroller.Reload(keepPlace ? null : 0);
        nothingFunded.Active = GetNumberOfCells() == 0;
    }
}
