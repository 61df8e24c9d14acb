/*
 * Keeps seven graphs of recorded lines and makes one of them active at a time. The constructor
 * gives the graphs their lines, and SimulateQ0 adds samples to those same lines. A button's
 * handler goes through Choose to ConfigureCurrentGraph, which stores the choice as a Bundle,
 * activates its graph and refreshes the key and scales. ReloadGui updates the dates and the
 * reputation causes, then applies the stored choice again.
 */
namespace vantor.ui;

/// <summary>
/// The Region window's graphs of the game's history, one at a time. Other windows show some of the same lines.
/// </summary>
public partial class StatsCard : Card<RegionWindow>
{
    const int CausesShown = 3;

    /// <summary>One of the graphs to choose from. The titles are English translation keys.</summary>
    public record Bundle(LineGraph graph, string title, string sidetitle, bool yAxis);

    public readonly LineGraph corruptionGraph = new();
    public readonly LineGraph authorityGraph = new();
    public readonly LineGraph stabilityGraph = new();
    public readonly LineGraph populationGraph = new();
    public readonly LineGraph moneyGraph = new();
    public readonly LineGraph peaceGraph = new();
    public readonly LineGraph controlGraph = new();
    public Bundle? currentBundle;

    /// <summary>
    /// Must stay in the order of graphButtons, because ConfigureCurrentGraph pairs the two by
    /// position.
    /// </summary>
    LineGraph[] Graphs =>
        [corruptionGraph, authorityGraph, stabilityGraph, populationGraph, moneyGraph, peaceGraph, controlGraph];

    RegionWindow Owner => parent ?? throw Unset.Link();

    public void OnCorruption() => Choose(corruptionGraph, "Corruption");

    public void OnAuthority() => Choose(authorityGraph, "Reputation");

    public void OnStability() => Choose(stabilityGraph, "Stability");

    public void OnPopulation() => Choose(populationGraph, "Population");

    public void OnMoney() => Choose(moneyGraph, "Money");

    public void OnPeace() => Choose(peaceGraph, "Peace");

    public void OnControl() => Choose(controlGraph, "Insurgents");

    public override void OnWillShow(ICard<RegionWindow>? previous)
    {
        base.OnWillShow(previous);
        // Repeated at each showing, so that names, current values and formats follow the present
        // language and world.
        LocaleLines();
    }

    public override void OnReload() => ReloadGui();

    public virtual void ReloadGui()
    {
        var world = Owner.gameView.world;
        dates.Show(world.simulator);

        // Causes can differ between reloads, so the earlier ones go first. With reputation, up to
        // 1 + 3 = 4 lines remain, as many as keyItems has entries.
        authorityGraph.RemoveAllExcept(reputation);
        foreach (var cause in Owner.GetMajorCausesOfReputationLoss(world.simulation).Take(CausesShown))
            authorityGraph.Add(cause.line);

        if (currentBundle != null)
            ConfigureCurrentGraph(currentBundle);
        else
            OnCorruption();
    }

    public void ConfigureCurrentGraph(Bundle bundle)
    {
        graphTitle.English = bundle.title;
        currentBundle = bundle;
        foreach (var (graph, button) in Graphs.Zip(graphButtons))
            graph.rect.Active = button.Selected = graph == bundle.graph;
        yAxisContainer.Active = bundle.yAxis;

        // ShowAll draws the graph, and ShowScales reads its drawn lines, so the reverse order
        // would take the scales from the previous draw.
        KeyItem.ShowAll(keyItems, bundle.graph);
        plot.ShowScales();
    }

    public void ClearAllGraphs()
    {
        foreach (var graph in Graphs)
            graph.rect.Active = false;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Comes before the first choice, because the key's captions use the English names set
        // here.
        LocaleLines();
        OnCorruption();
    }

    void Choose(LineGraph graph, string title) => ConfigureCurrentGraph(new Bundle(graph, title, title, yAxis: true));

    // Called before the card is first shown, because the population's samples are stacked as soon as they are taken.
    void FillGraphs()
    {
        corruptionGraph.lines = [corruptionMax, corruption];
        authorityGraph.lines = [reputation];
        stabilityGraph.lines = [stabilityProgress, stability, supportLevel];
        // The order matters: a stacked fill reaches down to the preceding line in this list.
        populationGraph.lines = [populationGov, populationRebel, populationNeutral];
        moneyGraph.lines = [inflation, annualBudget, money];
        peaceGraph.lines = [negotiationPeacePerc, negotiationStrength];
        controlGraph.lines = [rebelMaxStrength, activeFighters, insurgentControl];
        populationGraph.StackFill(true);
        foreach (var graph in Graphs)
            graph.FillDirection(-1); // The colour below a line fades downwards.
    }
}
