namespace Tarsovin.Hub.Protocol;

/// <summary>
/// The hub's reply to the first call. The id distinguishes the hub from others that had the same address before.
/// </summary>
public sealed record HubGreeting(int Version, string HubId)
{
    /// <summary>Raise it with any change that an older game or hub would not understand.</summary>
    public const int CurrentVersion = 3;
}

/// <summary>Who a player is on one hub. The token is a secret.</summary>
public sealed record Identity(ulong Id, string Token)
{
    public override string ToString() => $"Player {Id}";
}

/// <summary>A player as the others see them.</summary>
public sealed record PlayerName(ulong Id, string Name)
{
    public const int MaxLength = 24;

    /// <summary>
    /// A name that is safe to show and to put into any text: one short line, without the brackets of markup.
    /// </summary>
    public static string Tidy(string? name)
    {
        string plain = PlainText.Tidy(string.Concat((name ?? "").Split('<', '>', '{', '}')));
        if (plain.Length > MaxLength)
            plain = plain[..(char.IsHighSurrogate(plain[MaxLength - 1]) ? MaxLength - 1 : MaxLength)].TrimEnd();
        return plain == "" ? "Player" : plain;
    }
}

public enum SignInResult
{
    Accepted,
    WrongToken,
    TooManyAttempts,
}

/// <param name="Identity">
/// Null if the player was refused. It is new if the game sent none, or an unknown one whose player is not banned.
/// </param>
/// <param name="IsFirstPlayer">Whether this player was the first to sign in to this hub.</param>
public sealed record SignInReply(SignInResult Result, Identity? Identity, bool IsFirstPlayer = false);
