/*
 * Holds the names, portraits and reputation figures that the co-op and versus panels share.
 * SetInitialValues comes first, because isCoop decides which numbers the later updates read and
 * how they are shown. After that, UpdateLocalValues takes the local player's figures from the
 * simulation and UpdateOpponentValues takes the other's from OpponentWorldInfo. Both pass them to
 * UpdateValueText, which subclasses can extend to show more than the reputation.
 */
namespace vantor.ui;

/// <summary>
/// The panel at the top of the HUD that compares both players. In arrays of two, the local player comes first.
/// </summary>
public abstract class MultiplayerTopPanel : Component
{
    public const int playerIndex = 0;
    public const int opponentIndex = 1;

    protected const float PanelWidth = 632;

    public readonly Label[] playerNames = Pair(() => Theme.Text().Bold().Set(name => name.ShrinksToFit = true));
    public readonly Label[] reputationText = Pair(() => Theme.Text().Bold().Color(Theme.Reputation));
    public readonly Image[] animalImages = Pair(() => new Image().Size(56));
    /// <summary>
    /// The bare names, kept for use inside other texts such as the heading of the zone tooltip.
    /// </summary>
    public readonly string[] playerStringNames = ["", ""];
    public readonly MultiplayerStabilityTooltip stabilityTooltip = new();
    public bool isCoop;

    public virtual void SetInitialValues(
        bool isCoop,
        string localPlayerName,
        string opponentName,
        Picture? localAnimal,
        Picture? opponentAnimal
    )
    {
        this.isCoop = isCoop;
        playerNames[playerIndex].Text = playerStringNames[playerIndex] = localPlayerName;
        playerNames[opponentIndex].Text = playerStringNames[opponentIndex] = opponentName;
        (animalImages[playerIndex].Picture, animalImages[opponentIndex].Picture) = (localAnimal, opponentAnimal);
    }

    public abstract void UpdateStability(WorldController world, OpponentWorldInfo opponent);

    public virtual void UpdateOpponentValues(WorldController world, OpponentWorldInfo opponent) =>
        UpdateValueText(
            opponentIndex,
            isCoop ? opponent.ReputationSinceStart : opponent.versusOpponentRepChange,
            opponent.coopOpponentCorruption,
            opponent.coopOpponentMoney,
            opponent.coopOpponentRebelCount,
            opponent.coopOpponentReputation
        );

    /// <summary>
    /// In co-op the change counts from the start of the game: a start at 50 and a present value of
    /// 62 give 12. In versus, authority_change supplies it.
    /// </summary>
    public virtual void UpdateLocalValues(WorldController world, OpponentWorldInfo opponent)
    {
        var global = world.simulation;
        UpdateValueText(
            playerIndex,
            isCoop ? global.authority - global.starting_authority : global.authority_change.Get(),
            global.corruption_max,
            global.dollar_currency,
            global.total_rebels,
            global.authority
        );
    }

    /// <summary>
    /// Shows only the reputation. The other figures are for overrides.
    /// </summary>
    public virtual void UpdateValueText(
        int index,
        float authChange,
        float corruption,
        float money,
        float rebels,
        float authority
    ) => UpdateReputationText(index, authChange, authority);

    /// <summary>
    /// Co-op shows the change itself, versus the total. The arrow follows the unrounded change in
    /// both: in versus, a total of 54.6 with a change of -0.2 reads 55 with a downward arrow.
    /// </summary>
    public void UpdateReputationText(int index, float authChange, float authority)
    {
        string figure = Locale.Number(Maths.RoundToInt(isCoop ? authChange : authority));
        reputationText[index].Text =
            authChange > 0 ? $"{figure} <size=10> ▲ </size>"
            : authChange < 0 ? $"{figure} <size=10> ▼ </size>"
            : figure;
        reputationText[index].Color = isCoop && authChange < 0 ? Theme.InkOnDark.Bad : Theme.Reputation;
    }

    public void HideTooltip() => stabilityTooltip.Hide();

    /// <summary>
    /// Calls the factory twice, so that each player gets a separate object.
    /// </summary>
    protected static T[] Pair<T>(Func<T> make) => [make(), make()];

    /// <summary>A row of widgets, from the panel's outer end to its middle.</summary>
    protected static Widget FromEnd(int index, params IEnumerable<Node> children) =>
        Row(index == playerIndex ? children : children.Reverse()).Gap(8).AlignMiddle();

    /// <summary>
    /// The name takes the space its neighbours leave, whatever its length, and is aligned to the
    /// panel's outer end.
    /// </summary>
    protected Label NameOf(int index) =>
        playerNames[index].Width(0).Grow().Set(name => name.AlignX = index == playerIndex ? Align.Start : Align.End);

    protected Widget ReputationOf(int index) =>
        Row(Theme.Icon(MaterialIconKind.Star, Theme.Body).Color(Theme.Reputation), reputationText[index])
            .Gap(4)
            .AlignMiddle();
}
