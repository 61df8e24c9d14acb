using Palette = vantor.game.CustomColors.Graphs;

namespace vantor.ui;

public partial class StatsCard : ISimulateQ0, ISimulationSetup, Serializable
{
    const int TurnsBetweenSamples = 5;

    /// <summary>Inflation is stored multiplied by this, and divided by it again when it is shown.</summary>
    const float InflationScale = 4;
    public const float SupportLineMax = 50;

    // Before a line is shown, LocaleLines replaces these names with the translated ones of AllLines.
    public readonly Line corruption = Series("Corruption", 0.8f, Palette.corruption);
    public readonly Line corruptionMax = Series("Max Corruption", 0.8f, Palette.corruptionRisk);
    public readonly Line reputation = Series("Reputation", 100, Palette.authority);
    public readonly Line stabilityProgress = Series("Stability", 1, Palette.stabilityProgress);
    public readonly Line stability = Series("Fully Stable Zones", 1, Palette.stability);
    public readonly Line supportLevel = Series("Support Level", SupportLineMax, Colors.Yellow, fill: false);
    public readonly Line populationRebel = Series("Hostile Population", 0.5f, Palette.rebelSupporter);
    public readonly Line populationNeutral = Series("Neutral Population", 0.5f, Palette.neutralSupporter);
    public readonly Line populationGov = Series("Government Population", 0.5f, Palette.govSupporter);
    public readonly Line money = Series("Money", 60, Palette.money, fill: false);
    public readonly Line annualBudget = Series("Annual Budget", 60, Palette.annualBudget);
    public readonly Line inflation = Series("Inflation", 60, Palette.inflation, fill: false);
    public readonly Line negotiationStrength = Series("Negotiation Speed", 2, Colors.White, fill: false);
    public readonly Line negotiationPeacePerc = Series("Negotiation Peace Perc", 1, Palette.peaceprogress);
    public readonly Line insurgentControl = Series("Territory", 0.9f, Colors.Black, fill: false);
    public readonly Line activeFighters = Series("Active Fighters", 30, Colors.Red);
    public readonly Line rebelMaxStrength = Series("Capability", 30, Colors.Grey);

    /// <summary>The factor by which <see cref="RescaleLines"/> raises a maximum.</summary>
    public float maxIncrease = 1.25f;

    /// <summary>
    /// The lines in the order in which they are saved, each with its name and the value that is sampled.
    /// </summary>
    (Line line, string english, Func<WorldSimulation, float> value)[] AllLines =>
        [
            (corruption, "Corruption", global => global.corruption),
            (corruptionMax, "Corruption Risk", global => global.corruption_max),
            (reputation, "Reputation", global => global.authority),
            (supportLevel, "Support Level", global => global.total_visual_pro_gov),
            (stability, "Fully Stable Zones", global => global.stability_perc),
            (stabilityProgress, "Stability", global => global.average_zone_stability_progress),
            (populationRebel, "Hostiles", global => global.hostile_supporter_perc),
            (populationNeutral, "Neutrals", global => 1 - (global.gov_supporter_perc + global.hostile_supporter_perc)),
            (populationGov, "Supporters", global => global.gov_supporter_perc),
            (money, "Money", global => global.dollar_currency),
            (annualBudget, "Annual Budget", global => global.pot_turn_increase * Simulator.TurnsPerMonth * 12),
            (inflation, "Inflation", global => global.total_inflation * InflationScale),
            // Stored as half of the speed, and doubled again when it is shown
            (negotiationStrength, "Negotiation Strength", global => global.new_negotiation_speed / 2),
            (negotiationPeacePerc, "Peace Progress", global => global.negotiation_peace_perc),
            (insurgentControl, "Territory", global => (float)global.num_zone_rebel_control / global.num_zones),
            (activeFighters, "Active Fighters", global => global.total_rebels),
            (rebelMaxStrength, "Capability", global => global.rebel_max_strength_total),
        ];

    /// <summary>
    /// Returns the x of a turn's sample, or null if that turn is not sampled. Turn 1 is the start of the graph.
    /// </summary>
    public static int? SampleAt(int turn) =>
        turn == 1 ? 0
        : turn > 0 && turn % TurnsBetweenSamples == 0 ? turn
        : null;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        // A loaded history keeps its saved maximum, because its points are relative to that.
        if (phase != LoadPhase.Finished || reputation.points.Count > 0)
            return;
        reputation.max = world.launchdata.IsCoop ? 200 : 100;
        reputation.ident = Locale.Text("Reputation");
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (SampleAt(global.gameturn) is { } x)
            Sample(global, x);
        if (Enabled && Node.IsLive)
            ReloadGui();
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        foreach (var (line, _, _) in AllLines)
            line.Serialize(context, version, phase);

        // Older saves store this line with another maximum.
        if (phase == Phase.Loading)
            supportLevel.RescaleLine(SupportLineMax);
    }

    /// <summary>Translates the names, and sets how the values are shown.</summary>
    public void LocaleLines()
    {
        var world = GameView.Of(this).world;
        foreach (var (line, english, value) in AllLines)
        {
            (line.ident, line.English) = (Locale.Text(english), english);
            line.Now = world.IsBuilt ? () => value(world.simulation) : null;
        }
        if (world.IsBuilt)
            SetFigures(world.simulation);
    }

    void SetFigures(WorldSimulation global)
    {
        supportLevel.ToFigure = value => Figures.SupportShare(value, global.pr_mod);
        stabilityProgress.ToFigure = value => Figures.Progress(global, value);
        stabilityProgress.Format = value => Figures.Stability(value);
        inflation.ToFigure = value => value / InflationScale / Figures.FullInflation;
        negotiationStrength.ToFigure = value => value * 2;
        negotiationStrength.Format = value => Locale.Percent(value, 0, alwaysShowSign: true);
        supportLevel.Unit = inflation.Unit = negotiationStrength.Unit = Unit.Percent;
        money.Unit = annualBudget.Unit = Unit.Money;
        annualBudget.Format = value => Locale.Money(value, 0);
        insurgentControl.Format = value => global.rebel_hidden ? Figures.Hidden : Locale.Percent(value);
        activeFighters.Format = rebelMaxStrength.Format = value =>
            global.rebel_hidden ? Figures.Hidden : Locale.Number(value, 0);
    }

    /// <summary>
    /// Adds a sample to lines that share one maximum. If a value exceeds it, the maximum grows by one step, which may
    /// not be enough.
    /// </summary>
    public void RescaleLines(Line[] lines, float[] values, float x)
    {
        float max = lines[0].max;
        bool isExceeded = values.Any(value => value > max);
        foreach (var (line, value) in lines.Zip(values))
        {
            if (isExceeded)
                line.RescaleLine(max * maxIncrease);
            line.AddPoint(x, value);
        }
    }

    static Line Series(string ident, float max, Color color, bool fill = true) =>
        new(0, max, thickness: 2, color, ident, fill: fill);

    void Sample(WorldSimulation global, float x)
    {
        var values = AllLines.ToDictionary(entry => entry.line, entry => entry.value(global));
        Line[][] rescaled =
        [
            [corruption, corruptionMax],
            [money, annualBudget, inflation],
        ];
        foreach (var group in rescaled)
            RescaleLines(group, [.. group.Select(line => values[line])], x);
        foreach (var line in values.Keys.Except(rescaled.SelectMany(group => group)))
            if (!float.IsNaN(values[line]))
                line.AddPoint(x, values[line]);
        populationGraph.StackLastPoint();
    }
}
