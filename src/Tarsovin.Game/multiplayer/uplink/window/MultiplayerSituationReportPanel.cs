/*
 * Shows a report on the other player's region in the side column of the uplink window. The
 * constructor lays out the rows, SetInitialValues fills in what stays fixed for the match, such as
 * the name, avatar and difficulty, and LateFrame copies the changing values from the simulation's
 * opponent world. The reputation row has two meanings: the change since the start in co-op, and
 * the current value in versus.
 */
namespace vantor.ui;

/// <summary>Shows the other player, and the latest values of their region.</summary>
public class MultiplayerSituationReportPanel : HudPart
{
    public readonly Image avatar = new Image().Size(72);
    public readonly Label governorName = Theme.Subheading().Wrapped();
    public readonly Label difficultyText = Theme.Text().Muted();
    public readonly Image difficultyImage = new Image().Size(24);
    /// <summary>
    /// Indexed by the difficulty number, so the order must match it: 0 is casual and 3 is mega
    /// brutal.
    /// </summary>
    public readonly string[] difficultySprites =
    [
        "difficulty/difficulty_casual",
        "difficulty/difficulty_normal",
        "difficulty/difficulty_brutal",
        "difficulty/difficulty_mega_brutal",
    ];
    public readonly Label stabilityText = Theme.Figure();
    public readonly Label authorityText = Theme.Figure();
    public readonly Label rebelCountText = Theme.Figure();
    public readonly Label dollarsText = Theme.Money();
    public readonly Label corruptionText = Theme.Figure();
    public readonly Label inflationText = Theme.Figure();
    /// <summary>
    /// Starts hidden, and LateFrame shows it only for a change other than 0 in co-op.
    /// </summary>
    public readonly Image changeArrowImage = Theme.Icon(MaterialIconKind.Triangle, Theme.Small).Inactive();

    /// <summary>Only visible in versus. MultiplayerController updates it.</summary>
    public readonly ProgressIndicator reputationBar = HudKit.Indicator(Theme.Bar(Theme.Reputation).Height(8));

    readonly Meter stabilityBar = Theme.Bar(Theme.Stable).Height(8);
    /// <summary>
    /// Kept so that SetInitialValues can rename the row once the mode is known.
    /// </summary>
    readonly Widget reputationParent;

    public MultiplayerSituationReportPanel() =>
        Column(
                Theme.Overline("SITUATION REPORT"),
                Row(avatar, Column(governorName, Row(difficultyImage, difficultyText).Gap(8).AlignMiddle()).Grow())
                    .Gap(16)
                    .AlignMiddle(),
                Theme.Divider(),
                Column(Theme.StatLine("Stable Zones", stabilityText, MaterialIconKind.ScaleBalance), stabilityBar),
                Column(
                    reputationParent = Theme.StatLine(
                        "Reputation",
                        Row(changeArrowImage, authorityText).Gap(8).AlignMiddle(),
                        MaterialIconKind.Star
                    ),
                    reputationBar
                ),
                Theme.StatLine("Insurgents", rebelCountText, MaterialIconKind.Pistol),
                Theme.StatLine("Money", dollarsText, MaterialIconKind.Cash),
                Theme.StatLine("Corruption", corruptionText, MaterialIconKind.HandCoin),
                Theme.StatLine("Inflation", inflationText, MaterialIconKind.TrendingUp)
            )
            .Gap(10)
            .Named("SituationReport")
            .With(this);

    /// <summary>
    /// Reads the launch data, so the world must be available before this is called. The avatar may
    /// be null.
    /// </summary>
    public void SetInitialValues(Picture? avatarSprite, int difficulty, int tier, Partner governor)
    {
        var launch = world.launchdata;
        avatar.Picture = avatarSprite;
        governorName.English = governor.title;
        // The caption and its tooltip get the same text. The row also holds authorityText, so the
        // label lookup has to land on the caption.
        reputationParent.Tooltip = reputationParent.Need<Label>().English = launch.IsCoop
            ? Locale.T("Reputation Change")
            : Locale.T("Reputation");
        reputationBar.Node.Active = !launch.IsCoop;
        // Co-op names the difficulty. Versus shows the ident of the opponent's tier bundle, or
        // nothing if any part of that data is missing.
        difficultyText.Text = launch.IsCoop
            ? Locale.Text(Difficulty.ByName(difficulty))
            : launch.opponentData?.tierBundle?.GetIdent() ?? "";

        // Null in versus and for a number outside the list, which hides the image. In co-op, 2
        // loads the brutal emblem, while 4 loads none.
        string? emblem = launch.IsCoop ? difficultySprites.ElementAtOrDefault(difficulty) : null;
        difficultyImage.Active = emblem != null;
        if (emblem != null)
            difficultyImage.Picture = Resources.Load<Picture>(emblem);
    }

    protected override void LateFrame()
    {
        // Without an opponent world, this logs an error on every frame and leaves the last values
        // standing.
        if (world.simulation.opponentWorld is not { } other)
        {
            Log.Error("Opponent world not setup but multiplayer situation report panel is visible");
            return;
        }
        corruptionText.Text = Locale.Percent(other.coopOpponentCorruption);
        inflationText.Text = Figures.Inflation(other.coopOpponentInflation);
        dollarsText.Text = Locale.Number(other.coopOpponentMoney, 0);
        // Stability arrives as 0 to 100, but the bar and the percentage take a fraction, so 65
        // becomes 0.65. Corruption above is passed on undivided.
        stabilityBar.FillAmount = other.onlineCoopOpponentStability / 100;
        stabilityText.Text = Locale.Percent(other.onlineCoopOpponentStability / 100);
        rebelCountText.Text = Locale.Number(other.coopOpponentRebelCount);

        bool isCoop = world.launchdata.IsCoop;
        // Rounded before the sign is tested, so the arrow agrees with the figure: a co-op change
        // of 0.3 shows 0 and no arrow, while -2.6 shows -3 with the arrow flipped and in the bad
        // tone.
        int reputation = Maths.RoundToInt(isCoop ? other.ReputationSinceStart : other.coopOpponentReputation);
        authorityText.Text = Locale.Number(reputation);
        changeArrowImage.Active = isCoop && reputation != 0;
        // A height of -1 turns the triangle upside down for a loss.
        changeArrowImage.Scale = new Vector3(1, reputation < 0 ? -1 : 1, 1);
        changeArrowImage.Tone = reputation < 0 ? Tone.Bad : Tone.Good;
    }
}
