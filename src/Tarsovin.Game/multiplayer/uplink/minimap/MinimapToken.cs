namespace vantor.ui;

/// <summary>A small picture on the uplink map. It stands for a token in the other player's region.</summary>
public partial class MinimapToken : Component
{
    public static readonly Color healthbarWhite = new(1, 1, 1);
    public static readonly Color healthbarGrey = new(0.1981f, 0.1981f, 0.1981f);
    public static readonly Color healthbarGreen = new(0, 0.9686f, 0.2897f);
    public static readonly Color healthbarBlue = new(0, 0.8627f, 0.9686f);
    public static readonly Color healthbarRed = new(0.8549f, 0.1882f, 0.1686f);

    /// <summary>These numbers are sent between players, so do not change them.</summary>
    public enum TokenType
    {
        None,
        IntSoldier,
        IntTank,
        IntUrban,
        IntRemote,
        IntRural,
        NatSoldier,
        NatTank,
        NatUrban,
        NatRemote,
        NatRural,
        Airstrike,
        Garrison,
        ExpertFort,
        Expert,
        Cave,
        Tunnel,
        InsurgentCamp,
        Stronghold,
        Mines,
        OpiumFarm,

        /// <summary>The origin of a move of insurgents that the player has ordered.</summary>
        Move1,

        /// <summary>A target of such a move.</summary>
        Move2,
        HQ,
        VIP,
        Drone,
        CaveOccupied,
    }

    /// <summary>These numbers are sent between players, so do not change them.</summary>
    public enum Status
    {
        None,
        Withdrawing,
        Travelling,
        Fighting,
        ClearingCave,
        CollectingDepo,
        ClearingOpium,
        Mission,
        Supporting,
        Searching,
        Building,
    }

    public TokenType type { get; private set; }

    public static bool IsCoalition(TokenType type) => type is >= TokenType.IntSoldier and <= TokenType.IntRural;

    public static bool IsNational(TokenType type) => type is >= TokenType.NatSoldier and <= TokenType.NatRural;

    public void ShowAndUpdate(MultiplayerTokenMetadata record, TokenType shown)
    {
        if (record.health <= 0)
        {
            Hide();
            return;
        }

        type = shown;
        SetAlpha(1);
        Toggle(true);
        icon.SwitchState(shown.ToString());
        var status = (Status)record.cornerStatus;
        cornerStatus.SwitchState((Enum.IsDefined(status) ? status : Status.None).ToString());
        healthFill.Active = record.health < 1;
        if (healthFill.Active)
            healthFill.fill = record.health;
        SetHealthColor(shown);
    }

    public void Hide()
    {
        type = TokenType.None;
        SetAlpha(0);
        Toggle(false);
    }

    public void SetAlpha(float alpha) => canvasGroup.Opacity = alpha;

    public void Toggle(bool show) => Node.Active = show;

    /// <summary>The first colour is for the remaining health, and the second for the lost health.</summary>
    public void SetHealthColor(TokenType shown) =>
        (healthFill.fromColor, healthFill.toColor) =
            IsCoalition(shown) ? (healthbarBlue, healthbarRed)
            : IsNational(shown) ? (healthbarGreen, healthbarRed)
            : (healthbarWhite, healthbarGrey);
}
