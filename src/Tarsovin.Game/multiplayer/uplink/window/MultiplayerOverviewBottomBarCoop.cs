/*
 * Lays out four sections about the other player's region and fills them from separate sources.
 * UpdateBar copies the population figures from the opponent's world info, UpdateMapDetails sets
 * the name and description, and the two network receivers deliver the concerns and the samples for
 * the graph. Population values go through Show, which updates a label and its pie slice together,
 * and the chart is drawn after the last of them. The graph gains one sample per line with each
 * message, and its legend repeats the newest readings.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.ui;

/// <summary>Shows the other player's region: its population, its concerns, and its stability over time.</summary>
public class MultiplayerOverviewBottomBarCoop : Widget, IMultiplayerOverviewBottomBar, IVantorSubPacketReceiver
{
    public readonly LineGraph stabilityGraph = new() { legend = new LineGraphLegend() };
    public readonly PieChart populationChart = PieChart.Population();
    public readonly Label govText = Theme.Figure().Color(Tone.Good);
    public readonly Label rebelText = Theme.Figure().Color(Tone.Bad);
    public readonly Label neutralText = Theme.Figure();
    public readonly Label mapNameText = Theme.Subheading();
    public readonly Label mapDescription = Theme.Paragraph().FontSize(Theme.Small).Muted();
    public readonly Label populationText = Theme.Overline();
    /// <summary>
    /// The number of tiles also limits how many concerns are read. Three tiles of 124 with two gaps
    /// of 8 take 388, which fits the section's width of 424; a fourth would need 520.
    /// </summary>
    public readonly ConcernTile[] priorityHexes = [new(), new(), new()];
    public readonly Widget noPriority = Theme.Paragraph("No zone has raised a concern.").Muted().Centered();
    public readonly Line stabilityProgressLine = new(
        min: 0,
        max: 1,
        thickness: 2,
        CustomColors.Graphs.stabilityProgress,
        Locale.Text("Stability"),
        fill: true
    );
    public readonly Line stabilityLine = new(
        min: 0,
        max: 1,
        thickness: 2,
        CustomColors.Graphs.stability,
        Locale.Text("Fully Stable Zones"),
        fill: true
    );
    public readonly Line supportLevelLine = new(
        min: 0,
        max: StatsCard.SupportLineMax,
        thickness: 2,
        CustomColors.Graphs.support,
        Locale.Text("Support Level")
    );

    public MultiplayerOverviewBottomBarCoop()
    {
        stabilityGraph.Add(stabilityProgressLine);
        stabilityGraph.Add(stabilityLine);
        stabilityGraph.Add(supportLevelLine);
        stabilityGraph.FillDirection(-1);
        stabilityProgressLine.Format = value => Figures.Stability(value);
        supportLevelLine.Unit = Unit.Percent;
        // Publicity is read when a value is turned into a figure, not when the sample arrives, so
        // older points are also converted with the current publicity.
        supportLevelLine.ToFigure = value => Figures.SupportShare(value, Publicity);

        var people = Column(
            Theme.StatLine("Supporters", govText),
            Theme.StatLine("Neutral", neutralText),
            Theme.StatLine("Hostile", rebelText)
        );
        this.AsRow()
            .Gap(16)
            .Containing(
                Theme.Card(mapNameText, mapDescription).Width(328).AlignMiddle().Masked(),
                Theme
                    .Card(
                        populationText,
                        Row(populationChart.rect.Size(152), people.Grow()).Gap(24).AlignMiddle().Grow()
                    )
                    .Width(424),
                HudKit
                    .Section(
                        "STABILITY OVER TIME",
                        Theme.Well(new ScaledGraph(null, 0, stabilityGraph)).Pad(8).Grow(),
                        stabilityGraph.legend
                    )
                    .Grow(),
                HudKit
                    .Section(
                        "TOP LOCAL CONCERNS",
                        Stack(Row(priorityHexes.Select(tile => tile.Width(124))).Gap(8).Centered(), noPriority).Grow()
                    )
                    .Width(424)
            );
        // Empty lists hide the three tiles and show the note, so the section is correct before the
        // first message arrives.
        UpdateRegionConcerns([], [], []);
    }

    /// <summary>The other player's publicity, which only depends on initiatives.</summary>
    static float Publicity =>
        WorldSimulation.StartingPublicity
        + (
            App.GetWorld() is WorldController3d world
                ? world.multiplayerController.opponentWorldInfo.opponentTechsPurchased.Sum(ident =>
                    world.techs.Find(ident)?.pr_mod_change ?? 0
                )
                : 0
        );

    public void UpdateBar(WorldController3d world)
    {
        // Show changes the slices without drawing, so Draw has to follow the three calls.
        var other = world.multiplayerController.opponentWorldInfo;
        Show(govText, "supportive", other.coop_gov_supporter);
        Show(rebelText, "hostile", other.coop_hostile_supporter);
        Show(neutralText, "neutral", other.coop_neutral_supporter);
        populationChart.Draw();
        // The cast to long applies to the first number and so widens the whole sum, which keeps
        // three large counts from overflowing an int.
        populationText.Text = Locale.Text(
            "Population: {0}",
            Locale.Number((long)other.coop_gov_supporter + other.coop_hostile_supporter + other.coop_neutral_supporter)
        );
    }

    public void UpdateMapDetails(string title, string description)
    {
        (mapNameText.Text, mapDescription.Text) = (title, description);
        mapDescription.Active = description != "";
    }

    /// <summary>
    /// Takes three parallel lists; pairing stops at the shortest. The values arrive untyped, so an
    /// entry counts only if it holds two strings and an int and its icon is known. The limit of
    /// three applies before this check: if the second of four entries is rejected, the first and
    /// third fill the first two tiles and the fourth is not used.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void UpdateRegionConcerns(object[] priorityIdents, object[] priorityNames, object[] priorityCounts)
    {
        int shown = 0;
        foreach (var concern in priorityIdents.Zip(priorityNames, priorityCounts).Take(priorityHexes.Length))
            if (concern is (string ident, string name, int zones) && priorityHexes[shown].icon.HasState(ident))
                priorityHexes[shown++].Show(ident, DovrexUtils.SanitizeChatMessage(name), zones);
        // Hides the tiles past the last accepted concern, which may still hold content from an
        // earlier message.
        foreach (var (place, tile) in priorityHexes.Index())
            tile.Active = place < shown;
        noPriority.Active = shown == 0;
    }

    /// <summary>
    /// The three lines get a sample for the same turn, so they stay aligned along the graph.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void AddStabilityLinePoints(float turn, float stabilityProgress, float stability, float supportLevel)
    {
        stabilityProgressLine.AddSample(turn, stabilityProgress);
        stabilityLine.AddSample(turn, stability);
        supportLevelLine.AddSample(turn, supportLevel);
        stabilityGraph.Draw();
        // A line without points is skipped, because the index of its last point would be -1.
        foreach (var line in stabilityGraph.drawn.Where(line => line.points.Count > 0))
        {
            string reading = stabilityGraph.ReadingOf(line, line.points.Count - 1);
            stabilityGraph.legend?.data[line.ident].Text = $"{line.ident} {reading}";
        }
    }

    void Show(Label figure, string slice, int people)
    {
        figure.Text = Locale.Number(people);
        populationChart.UpdateSlice(slice, people);
    }
}
