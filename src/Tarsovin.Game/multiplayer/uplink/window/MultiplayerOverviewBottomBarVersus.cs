/*
 * Draws the versus strip at the foot of the uplink window: a graph of capability, active fighters
 * and territory, beside a list of reputation losses. The constructor builds the widgets once, and
 * later calls only add samples or replace text. The two methods marked as network receivers bring
 * in the data, while the window calls UpdateBar every frame to move the date axis.
 */
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.ui;

/// <summary>
/// Shows the state of the player's insurgents in the opponent's region, and what reduces the opponent's reputation.
/// </summary>
public class MultiplayerOverviewBottomBarVersus : Widget, IMultiplayerOverviewBottomBar, IVantorSubPacketReceiver
{
    /// <summary>
    /// Fixes how many labels are created. Losses beyond this number are not shown.
    /// </summary>
    const int ReasonsListed = 5;

    public readonly LineGraph insurgentsGraph = new();
    public readonly DateAxis dates = new();
    public readonly Label opponentCapabilityText = Theme.Figure("-");
    public readonly Label opponentTerritoryText = Theme.Figure("-");
    public readonly Label opponentActiveFightersText = Theme.Figure("-");
    public readonly Label[] authorityLossReasons = [.. Enumerable.Range(0, ReasonsListed).Select(_ => Theme.Text())];
    public readonly Line capabilityLine = NewLine(new(0.737f, 0.737f, 0.737f), fill: true);
    public readonly Line territoryLine = NewLine(new(0.945f, 0.898f, 0.5137f), fill: false);
    public readonly Line fightersLine = NewLine(new(0.956f, 0.086f, 0.168f), fill: true);

    public MultiplayerOverviewBottomBarVersus()
    {
        insurgentsGraph.Add(capabilityLine);
        insurgentsGraph.Add(fightersLine);
        insurgentsGraph.Add(territoryLine);
        insurgentsGraph.FillDirection(-1);

        var key = Column(
            KeyLine(capabilityLine, "Capability", opponentCapabilityText),
            KeyLine(fightersLine, "Active Fighters", opponentActiveFightersText),
            KeyLine(territoryLine, "Territory", opponentTerritoryText)
        );
        // Territory is sampled as 0 to 100 so that it shares the 0 to 30 scale of the other lines,
        // and ToFigure turns a sample back into the fraction that a percentage is written from:
        // 0.25 is stored as 25 and read back as 0.25.
        territoryLine.Unit = Unit.Percent;
        territoryLine.ToFigure = percent => percent / 100;

        this.AsRow()
            .Gap(16)
            .Containing(
                HudKit
                    .Section(
                        "YOUR INSURGENCY",
                        Row(
                                key.Gap(8).Width(296).AlignMiddle(),
                                Theme.Well(new ScaledGraph(dates, 0, insurgentsGraph)).Pad(8).Grow()
                            )
                            .Gap(32)
                            .Grow()
                    )
                    .Grow(),
                HudKit.Section("WHAT COSTS THEM REPUTATION", authorityLossReasons).Width(672)
            );
        // An empty list makes the first row read "None" until real losses arrive.
        ReceiveAuthorityLossReasons([]);
    }

    /// <summary>
    /// Follows the opponent's turn rather than the local one. A negative turn is shown as 0.
    /// </summary>
    public void UpdateBar(WorldController3d world) =>
        dates.Show(world.simulator, Math.Max(0, world.multiplayerController.opponentWorldInfo.opponentGameTurn));

    /// <summary>
    /// The window passes the map's name and description to whichever bar is active, so this must
    /// accept them, but this bar has no place for them.
    /// </summary>
    public void UpdateMapDetails(string title, string description) { }

    /// <summary>Does nothing, because the top panel already shows both players' progress.</summary>
    public void UpdateProgressText() { }

    /// <summary>
    /// Adds one sample per line at the given turn and shows the same values as the latest figures.
    /// Fighters are written as active out of active plus needed, so 12 active and 8 needed read
    /// "12/20".
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void AddRebelLinePoints(float turn, float capability, float territory, int activeFighters, int rebelsNeeded)
    {
        capabilityLine.AddSample(turn, capability);
        opponentCapabilityText.Text = Locale.Number(capability, 0);
        territoryLine.AddSample(turn, territory * 100);
        opponentTerritoryText.Text = Locale.Percent(territory, 1);
        fightersLine.AddSample(turn, activeFighters);
        opponentActiveFightersText.Text = Locale.Text("{0}/{1}", activeFighters, activeFighters + rebelsNeeded);
    }

    /// <summary>The losses arrive as negative numbers, and are shown without the sign.</summary>
    [NetworkReceiver(METHOD)]
    public void ReceiveAuthorityLossReasons(object[] lossMeta)
    {
        // OfType drops nulls and entries of other types. If nothing is left, "None" becomes the
        // single reason.
        string[] reasons =
        [
            .. lossMeta.OfType<AuthorityLossMetadata>().Select(Describe).DefaultIfEmpty(Locale.Text("None")),
        ];
        // Walks the labels, not the reasons, so rows left over from a longer list are cleared: two
        // reasons fill two rows and blank the other three.
        foreach (var (place, line) in authorityLossReasons.Index())
            line.Text = reasons.ElementAtOrDefault(place) ?? "";
    }

    /// <summary>
    /// The title is sanitised before the bold tags go round it, so the tags added here stay intact.
    /// </summary>
    static string Describe(AuthorityLossMetadata loss) =>
        Locale.Text(
            "{0} {1:F2} last month ({2:F1} total)",
            $"<b>{Locale.Text(DovrexUtils.SanitizeChatMessage(loss.title))}</b>",
            -loss.recentLoss,
            -loss.total
        );

    static Line NewLine(Color color, bool fill) =>
        new(min: 0, max: 30, thickness: 2, color, color.WithAlpha(0.5f), "") { fill = fill };

    static Widget KeyLine(Line line, string english, Label figure) =>
        Row(new Box().Size(16).Rounded(4).Color(line.Stroke), Theme.StatLine(english, figure).Grow())
            .Gap(12)
            .AlignMiddle();
}
