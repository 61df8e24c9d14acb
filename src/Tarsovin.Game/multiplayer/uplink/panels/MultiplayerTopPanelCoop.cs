/*
 * Builds the co-op panel from two mirrored halves between the portraits, with the common stability
 * above them and the zone tooltip below. Each update first runs the base method, which reaches the
 * UpdateValueText override here and fills in the figures. ShowZones then passes the same zone
 * counts to the bars and the tooltip, so that both agree. The names must have been set by
 * SetInitialValues before, because the tooltip's headings use them.
 */
namespace vantor.ui;

/// <summary>Shows the values and zones of both players, and their common stability.</summary>
public class MultiplayerTopPanelCoop : MultiplayerTopPanel
{
    public readonly Label[] rebelText = Pair(SmallFigure);
    public readonly Label[] moneyText = Pair(SmallFigure);
    public readonly Label[] corruptionText = Pair(SmallFigure);
    public readonly Label stabilityText = Theme.Overline().AlignCenter();
    /// <summary>
    /// Each covers the stable and the neutral share together. The stable bar lies on top and leaves
    /// only the neutral part visible.
    /// </summary>
    public readonly ProgressIndicator[] neutralBars = Pair(() => ZoneBar(Theme.Sand));
    public readonly ProgressIndicator[] stableBars = Pair(() => ZoneBar(Theme.Stable));
    public readonly ToolTip[] reputationTooltip = Pair(() => new ToolTip());
    public readonly ExperiencesContainer experiences = new();

    /// <summary>The background of the bar, which the other two cover except for the hostile part.</summary>
    readonly Meter[] hostileBars = Pair(() => Theme.Bar(Theme.Insurgent));

    public MultiplayerTopPanelCoop()
    {
        var middle = Column(stabilityText, Row(Half(playerIndex), Theme.UprightDivider(), Half(opponentIndex)).Gap(12));
        Column(
                Theme
                    .Strip(animalImages[playerIndex], middle.Gap(2).Grow(), animalImages[opponentIndex])
                    .Gap(12)
                    .Pad(12, 6)
                    .AlignMiddle(),
                experiences,
                Column(stabilityTooltip.tooltipBox).AlignCenter()
            )
            .Gap(8)
            .Width(PanelWidth)
            .Named("CoopPanel")
            .With(this);
    }

    public override void SetInitialValues(
        bool isCoop,
        string localPlayerName,
        string opponentName,
        Picture? localAnimal,
        Picture? opponentAnimal
    )
    {
        base.SetInitialValues(isCoop, localPlayerName, opponentName, localAnimal, opponentAnimal);
        // The title follows the flag by which UpdateReputationText chooses between the change and
        // the total.
        foreach (var tip in reputationTooltip)
            tip.SetText(isCoop ? Locale.Text("Reputation Change") : Locale.Text("Reputation"));
    }

    public override void UpdateValueText(
        int index,
        float authChange,
        float corruption,
        float money,
        float rebels,
        float authority
    )
    {
        base.UpdateValueText(index, authChange, corruption, money, rebels, authority);
        rebelText[index].Text = Locale.Number(rebels, 0);
        moneyText[index].Text = Locale.Number(money, 0);
        corruptionText[index].Text = Locale.Percent(corruption);
    }

    /// <summary>
    /// Dividing the sum of two percentages by 200 gives their mean as a fraction: 60 and 80 become
    /// 0.7.
    /// </summary>
    public override void UpdateStability(WorldController world, OpponentWorldInfo opponent) =>
        stabilityText.Text = Locale.Text(
            "{operation} Stability {0}",
            Figures.Stability((world.simulation.stability + opponent.onlineCoopOpponentStability) / 200)
        );

    public override void UpdateOpponentValues(WorldController world, OpponentWorldInfo opponent)
    {
        base.UpdateOpponentValues(world, opponent);
        ShowZones(
            opponentIndex,
            opponent.coopOpponentTotalZones,
            opponent.coopOpponentGovZones,
            opponent.coopOpponentRebelZones
        );
    }

    public override void UpdateLocalValues(WorldController world, OpponentWorldInfo opponent)
    {
        base.UpdateLocalValues(world, opponent);
        var global = world.simulation;
        // Must come after the base call, which has just written the plain number into the same
        // label.
        rebelText[playerIndex].Text = Figures.Insurgents(global, global.total_rebels);
        ShowZones(playerIndex, global.num_zones, global.num_zone_gov_control, global.num_zone_rebel_control);
    }

    /// <summary>All three bars are empty if the region's data has not arrived yet.</summary>
    public void UpdateBars(int index, int all, int stable, int hostile)
    {
        // With 10 zones, 5 stable and 2 hostile, each zone is worth 10. The neutral bar gets 80
        // and the stable bar 50, so 50 show as stable, 30 as neutral and 20 as hostile. Zero zones
        // give 0 instead of a division by zero.
        float percentEach = all > 0 ? 100f / all : 0;
        // Either full or empty. The length of the hostile part comes from what the neutral bar
        // leaves uncovered.
        hostileBars[index].FillAmount = all > 0 && hostile > 0 ? 1 : 0;
        neutralBars[index].SetValue((all - hostile) * percentEach);
        stableBars[index].SetValue(stable * percentEach);
    }

    /// <summary>
    /// Neutral is not passed in but is the remainder: 10 zones with 5 stable and 2 hostile leave 3.
    /// </summary>
    public void UpdateZoneTooltip(int index, int all, int stable, int hostile)
    {
        stabilityTooltip.playerNameText[index].Text = Locale.Text("<b>{0}'s Zones</b>", playerStringNames[index]);
        stabilityTooltip.playerInfoText[index].Text = Locale.Text(
            "Stable: {0}\nNeutral: {1}\nHostile: {2}",
            stable,
            all - stable - hostile,
            hostile
        );
    }

    static Label SmallFigure() => Theme.Text().FontSize(Theme.Small).Bold();

    /// <summary>
    /// The track is off, because it would hide the bars underneath.
    /// </summary>
    static ProgressIndicator ZoneBar(Color color) =>
        HudKit.Indicator(Theme.Bar(color).Set(bar => bar.ShowsTrack = false));

    static Widget Figure(MaterialIconKind icon, Label figure, string tooltip) =>
        Row(Theme.Icon(icon, Theme.Small).Muted(), figure).Gap(4).AlignMiddle().Tooltip(tooltip);

    void ShowZones(int index, int all, int stable, int hostile)
    {
        UpdateBars(index, all, stable, hostile);
        UpdateZoneTooltip(index, all, stable, hostile);
    }

    Widget Half(int index)
    {
        // The order is the order of layers: hostile at the bottom, then neutral, then stable.
        // Another order would cover the shorter bars.
        var bars = Stack(hostileBars[index].Fill().Height(null), neutralBars[index], stableBars[index]);
        // The search also reaches the meters inside the two indicators. The local bars fill from
        // the left and the opponent's from the right, so both grow from the outer end towards the
        // divider.
        foreach (var bar in bars.GetAllInChildren<Meter>())
            bar.Height(10).FillMode = index == playerIndex ? FillMode.FromLeft : FillMode.FromRight;
        // FromEnd reverses the list for the opponent, so the spacer lies towards the middle on
        // both sides and the figures keep to the outer ends.
        var figures = FromEnd(
            index,
            Figure(MaterialIconKind.Cash, moneyText[index], "Money"),
            Figure(MaterialIconKind.Pistol, rebelText[index], "Insurgents"),
            Figure(MaterialIconKind.HandCoin, corruptionText[index], "Corruption"),
            Spacer()
        );
        // Zero width with growth gives both halves equal space, whatever their texts need.
        return Column(
                FromEnd(index, NameOf(index), ReputationOf(index).With(reputationTooltip[index])),
                bars.Height(10).OnHover(stabilityTooltip.Show, HideTooltip),
                figures.Gap(16)
            )
            .Gap(3)
            .Width(0)
            .Grow();
    }
}
