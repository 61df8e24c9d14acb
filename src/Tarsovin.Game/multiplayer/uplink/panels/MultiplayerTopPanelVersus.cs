/*
 * Builds the versus panel, in which two coloured bars share one track and a splitter marks where
 * they meet. UpdateStability turns both players' progress into a share with TugShare, sets the
 * bars from it and moves the splitter. The two value updates extend the base ones with the upright
 * reputation bars, each measured against the other player's reputation. The previous share and the
 * previous opponent reputation are kept between calls, to find the direction of the arrow and to
 * announce a loss.
 */
namespace vantor.ui;

/// <summary>
/// Compares the two opponents: a bar shows who is ahead in stability, and others show their reputation.
/// </summary>
public class MultiplayerTopPanelVersus : MultiplayerTopPanel
{
    public readonly Label localOperationName = Theme.Caption().Width(0).Grow();
    public readonly Label opponentOperationName = Theme.Caption().AlignRight().Width(0).Grow();
    /// <summary>
    /// The fixed width on both sides keeps the bar between them from changing length with the
    /// digits.
    /// </summary>
    public readonly Label localStabilityText = Theme.Text().Bold().Width(52);
    public readonly Label opponentStabilityText = Theme.Text().Bold().AlignRight().Width(52);
    public readonly Image localStabilityFillImage = Theme.Bar(Theme.PlayerColour(isLocal: true), 0.5f);
    public readonly Image opponentStabilityFillImage = Theme.Bar(Theme.PlayerColour(isLocal: false), 0.5f);
    public readonly Image[] localReputationFillImages = [ReputationBar()];
    public readonly Image[] opponentReputationFillImages = [ReputationBar()];

    /// <summary>Marks the point where the two colours meet. Its arrow shows the direction of the last change.</summary>
    public readonly Widget splitter = new Box(Theme.Icon(MaterialIconKind.ChevronLeft, Theme.Body).Color(Theme.Brown))
        .Color(Theme.Cream)
        .Rounded()
        .Centered()
        .Size(24)
        .At(0, 0)
        .Inactive();
    public readonly FlyingText opponentRepLossText = new() { direction = -Vector2.UnitY, speedMultiplier = 0.5f };
    /// <summary>
    /// Starts at 0, so the first share above 0 already activates the splitter.
    /// </summary>
    public float previousStabilityFill;

    /// <summary>Starts so low that the first value does not count as a loss.</summary>
    public float previousOpponentReputation = -1000;

    /// <summary>
    /// Kept because its width turns the share into the splitter's offset.
    /// </summary>
    readonly Widget tug;

    public MultiplayerTopPanelVersus()
    {
        // This bar lies over the local one, so it fills from the other side and has no track that
        // would hide it.
        opponentStabilityFillImage.FillMode = FillMode.FromRight;
        ((Meter)opponentStabilityFillImage).ShowsTrack = false;
        tug = Stack(localStabilityFillImage, opponentStabilityFillImage, splitter).Height(16).Grow();

        var middle = Column(
            Row(
                    NameOf(playerIndex),
                    Reputation(playerIndex),
                    Theme.Overline("VS"),
                    Reputation(opponentIndex),
                    NameOf(opponentIndex)
                )
                .Gap(16)
                .AlignMiddle(),
            Row(localStabilityText, tug, opponentStabilityText)
                .AlignMiddle()
                .Tooltip("Stability of the two regions. The first to reach 100% wins."),
            Row(localOperationName, opponentOperationName).Gap(16)
        );
        Theme
            .Strip(
                animalImages[playerIndex],
                localReputationFillImages[0],
                middle.Gap(2).Grow(),
                opponentReputationFillImages[0],
                animalImages[opponentIndex],
                HudKit.TextOrigin(opponentRepLossText, Anchor.BottomRight, 40)
            )
            .Gap(12)
            .Pad(12, 6)
            .AlignMiddle()
            .Width(PanelWidth)
            .Named("VersusPanel")
            .With(this);
    }

    /// <summary>
    /// The player's part of the stability bar. Without the exponent, small differences at the start of the match would
    /// move the bar too far.
    /// </summary>
    public static float TugShare(float own, float other)
    {
        // Progress from 0.01 to 1 becomes about 0.63 to 1, which brings the two values close
        // together. The lower limit also keeps the result above zero.
        static float Pull(float progress) => MathF.Pow(Maths.Clamp(progress, 0.01f, 1), 0.1f);
        // The ratio of the two parts is that of the odds a / (1 - a) and b / (1 - b).
        var (a, b) = (Pull(own), Pull(other));
        // For 0.5 against 0.25, the pulls are about 0.933 and 0.871, and the share is about 0.67.
        // Without the exponent it would be 0.75.
        float whole = a * (1 - b) + (1 - a) * b;
        // The sum is zero only when both players are at 1, which counts as a tie.
        return whole > 0 ? a * (1 - b) / whole : 0.5f;
    }

    /// <summary>The bar of the player with the higher reputation is full.</summary>
    public static void SetAuthorityBarHeight(Image[] fillImages, float otherAuthority, float currentAuthority)
    {
        // 30 against 60 gives 0.5, which the exponent raises to a fill of about 0.66. The divisor
        // is at least 1, so a zero or negative rival value is harmless, and the clamp keeps a
        // negative base away from MathF.Pow, which would return NaN.
        float share = Maths.Clamp01(currentAuthority / MathF.Max(otherAuthority, 1));
        foreach (var bar in fillImages)
            bar.FillAmount = MathF.Pow(share, 0.6f);
    }

    public void SetOperationNames(string localOperationName, string opponentOperationName) =>
        (this.localOperationName.Text, this.opponentOperationName.Text) = (localOperationName, opponentOperationName);

    public override void UpdateStability(WorldController world, OpponentWorldInfo opponent)
    {
        float own = Figures.Progress(world.simulation);
        float other = opponent.versus_average_zone_stability_progress;
        float share = localStabilityFillImage.FillAmount = TugShare(own, other);
        opponentStabilityFillImage.FillAmount = 1 - share;
        // An unchanged share leaves the arrow as it was, so it keeps showing the last movement.
        if (share != previousStabilityFill)
        {
            splitter.Active = true;
            // A falling share leaves the chevron pointing left, towards the local player. A rising
            // one mirrors it.
            splitter.Scale = new Vector3(share < previousStabilityFill ? 1 : -1, 1, 1);
        }
        // The offset counts from the centre: a share of 0.75 on a bar 400 wide gives 100, with the
        // sign taken from the reading direction.
        splitter.Position = new Vector3(Label.ReadingDirection * (share - 0.5f) * tug.Rect.Width, 0, 0);
        previousStabilityFill = share;
        (localStabilityText.Text, opponentStabilityText.Text) = (Figures.Stability(own), Figures.Stability(other));
    }

    public override void UpdateOpponentValues(WorldController world, OpponentWorldInfo opponent)
    {
        base.UpdateOpponentValues(world, opponent);
        float reputation = opponent.coopOpponentReputation;
        SetAuthorityBarHeight(opponentReputationFillImages, world.simulation.authority, reputation);
        // Compares rounded values, so that a loss appears only when the displayed number drops.
        // From 50.4 to 49.8 nothing is shown, but from 50.4 to 49.4 it is -1.
        if (Maths.RoundToInt(reputation) - Maths.RoundToInt(previousOpponentReputation) is var change and < 0)
            opponentRepLossText.SetValue(Locale.Number(change, alwaysShowSign: true));
        previousOpponentReputation = reputation;
    }

    public override void UpdateLocalValues(WorldController world, OpponentWorldInfo opponent)
    {
        base.UpdateLocalValues(world, opponent);
        // The bar depends on both reputations, but only the local one is refreshed here. The
        // opponent's follows in UpdateOpponentValues.
        SetAuthorityBarHeight(localReputationFillImages, opponent.coopOpponentReputation, world.simulation.authority);
    }

    static Meter ReputationBar() => Theme.UprightBar(Theme.Reputation).Size(10, 56).Tooltip("Reputation");

    Widget Reputation(int index) => ReputationOf(index).Width(88).AlignCenter().Tooltip("Reputation");
}
