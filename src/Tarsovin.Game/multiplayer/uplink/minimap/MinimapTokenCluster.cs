using static vantor.ui.MinimapToken;

namespace vantor.ui;

/// <summary>
/// The tokens in one zone of the uplink map: a unit at the top, buildings below it, and a slot. The slot shows what the
/// other player asks for, such as an airstrike, or that this player has ordered insurgents to move from or to the zone.
/// </summary>
public class MinimapTokenCluster : Component
{
    public static readonly Dictionary<TokenType, int> bottomPositions = new()
    {
        [TokenType.HQ] = 0,
        [TokenType.VIP] = 0,
        [TokenType.Garrison] = 0,
        [TokenType.InsurgentCamp] = 1,
        [TokenType.Mines] = 2,
        [TokenType.Stronghold] = 2,
        [TokenType.OpiumFarm] = 2,
        [TokenType.Cave] = 3,
        [TokenType.CaveOccupied] = 3,
        [TokenType.Tunnel] = 4,
        [TokenType.ExpertFort] = 5,
    };

    public static readonly Dictionary<TokenType, int> topPositions = Enum.GetValues<TokenType>()
        .Where(type => IsCoalition(type) || IsNational(type) || type == TokenType.Expert)
        .ToDictionary(type => type, _ => 0);

    public readonly MinimapToken[] topTokens = [new()];
    public readonly MinimapToken[] bottomTokens = [.. Enumerable.Range(0, 6).Select(_ => new MinimapToken(34))];
    public readonly MinimapToken aaToken = new();

    // Which tokens have been updated since the last call of ClearAlpha.
    public bool[] topChange = [];
    public bool[] bottomChange = [];

    /// <summary>The current requests and moves, the oldest first. The slot only shows the newest.</summary>
    public readonly List<TokenType> aaQueue = [];
    public readonly Interpolator<float> aaPulse = new(0, 1, 1, EasingMode.Linear, bounce: true);
    public readonly MultiplayerMinimapCombatToken supportArrow;
    public readonly MultiplayerMinimapCombatToken fortSupportArrow;

    public MinimapTokenCluster(Node arrowParent)
    {
        aaToken.canvasGroup.IsIdleAnimation = true;
        supportArrow = topTokens[0].Node.Attach(new MultiplayerMinimapCombatToken(arrowParent));
        fortSupportArrow = bottomTokens[bottomPositions[TokenType.Garrison]]
            .Node.Attach(new MultiplayerMinimapCombatToken(arrowParent));
        Column(Row(topTokens[0], aaToken).Gap(4), Row(bottomTokens.Select(token => token.Node)).Gap(2))
            .Named("Tokens")
            .Gap(8)
            .AlignCenter()
            .At(0, 0)
            .With(this);
    }

    public bool IsEmpty => !topTokens.Concat(bottomTokens).Append(aaToken).Any(token => token.Node.Active);

    public static bool HasRowFor(TokenType type) => bottomPositions.ContainsKey(type) || topPositions.ContainsKey(type);

    public void Init()
    {
        topChange = new bool[topTokens.Length];
        bottomChange = new bool[bottomTokens.Length];
        ClearAlpha();
        aaToken.Hide();
    }

    public void UpdateToken(MultiplayerTokenMetadata record)
    {
        var type = record.type;
        if (bottomPositions.TryGetValue(type, out int position))
            UpdateBottomTokens(record, type, position);
        else if (topPositions.TryGetValue(type, out position))
            UpdateTopTokens(record, type, position);
        else
            UpdateAAToken(record, type);
    }

    public void UpdateTopTokens(MultiplayerTokenMetadata record, TokenType type, int position)
    {
        topTokens[position].ShowAndUpdate(record, type);
        topChange[position] = true;
    }

    public void UpdateBottomTokens(MultiplayerTokenMetadata record, TokenType type, int position)
    {
        bottomTokens[position].ShowAndUpdate(record, type);
        bottomChange[position] = true;
    }

    /// <summary>Adds a request or move of this type. If the record's health is 0, removes one instead.</summary>
    public void UpdateAAToken(MultiplayerTokenMetadata record, TokenType type)
    {
        if (record.health != 0)
            aaQueue.Add(type);
        else
            aaQueue.Remove(type);

        if (record.health == 0 && aaQueue.Count > 0)
            aaToken.ShowAndUpdate(new MultiplayerTokenMetadata { health = 1 }, aaQueue[^1]);
        else
            aaToken.ShowAndUpdate(record, type);
    }

    /// <summary>Hides the tokens that have not been updated since the last call.</summary>
    public void ClearAlpha()
    {
        HideStale(topTokens, topChange);
        HideStale(bottomTokens, bottomChange);
    }

    public bool IsShowingIntSoldier() => IsCoalition(topTokens[0].type);

    public bool IsShowingNatSoldier() => IsNational(topTokens[0].type);

    protected override void EachFrame()
    {
        if (aaQueue.Count > 0 && aaPulse.Interpolate(Time.Delta))
            aaToken.SetAlpha(aaPulse.current);
    }

    static void HideStale(MinimapToken[] row, bool[] refreshed)
    {
        for (int i = 0; i < refreshed.Length; i++)
        {
            if (!refreshed[i])
                row[i].Hide();
            refreshed[i] = false;
        }
    }
}
