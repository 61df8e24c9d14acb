namespace vantor.game;

/// <summary>The main cause of lost reputation, and advice against it.</summary>
public struct LoseReason
{
    public string lose_reason;
    public string lose_tip;

    /// <summary>Whether the advice is about earlier losses, and not about one that is going on.</summary>
    public bool past_lose_tip;

    /// <summary>This cause's share of the whole loss, or -3 when no cause was found.</summary>
    public float proportion_of_loss;
    public float total_relevant_auth_loss;

    /// <summary>The advice without its full stop, for texts that add their own.</summary>
    public readonly string TipWithoutStop => lose_tip.TrimEnd('.', '。');
}
