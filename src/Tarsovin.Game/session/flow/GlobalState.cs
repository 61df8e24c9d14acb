namespace vantor.game;

/// <summary>Tips and messages that are shown only once in a game.</summary>
public enum Once
{
    SoldierIdle,
    SoldierLosingStreak,
}

/// <summary>
/// The reasons why the game is paused or input is limited. Each is a counter, so that several parts of the game can
/// retain it at the same time.
/// </summary>
public static class GlobalState
{
    public static readonly Counter IsDialogShown = Dialogs.AreShown;
    public static readonly Counter IsSpeedPaused = new(0, "IsSpeedPaused");
    public static readonly Counter IsMenuShown = new(0, "IsMenuShown");

    /// <summary>Retained while an event pop-up is open or waits. Except in a match, nothing can be dragged then.</summary>
    public static readonly Counter LimitedInteraction = new(0, "LimitedInteraction");

    /// <summary>Retained while the player moves a piece, by dragging it or after a click.</summary>
    public static readonly Counter IsActiveAbility = new(0, "IsActiveAbility");
    public static readonly Counter ForcedPause = new(0, "ForcedPause");

    /// <summary>
    /// The titles of news pop-ups that have appeared since the program started, and should not appear again until it is
    /// restarted.
    /// </summary>
    public static List<string> PopupIdents => ProgramRun.Current.newsShown;

    static readonly DynBitSet onceIdentifiers = new(0);

    /// <summary>
    /// Whether the game is a match. Windows, pop-ups and dragging do not pause a match, because the other player would
    /// have to wait too.
    /// </summary>
    public static bool IsMatch => Launch is { isMultiplayer: true };

    /// <summary>The launch record of the loaded game.</summary>
    public static LaunchData? Launch { get; set; }

    /// <summary>
    /// Whether a finger or a button is down, or the player is moving a piece after a click. Pop-ups have to wait
    /// meanwhile.
    /// </summary>
    public static bool IsDragging => Input.IsHolding || IsActiveAbility.IsRetained;

    static bool IsPlayerBusy =>
        (IsMenuShown.IsRetained && (App.sharedSettings.pauseInMenus || Tutorial.IsActive))
        || IsDialogShown.IsRetained
        || IsActiveAbility.IsRetained;

    public static void Reset()
    {
        Launch = null;
        Log.Verbose("Global gamestate is reset.");
        IsDialogShown.SetToZero();
        IsSpeedPaused.SetToZero();
        IsMenuShown.SetToZero();
        IsActiveAbility.SetToZero();
        onceIdentifiers.Clear();
        ForcedPause.SetToZero();
        LimitedInteraction.SetToZero();
    }

    /// <summary>
    /// Whether the game has to pause. With <paramref name="ignoreSpeedPause"/>, the player's own pause does not count.
    /// </summary>
    public static bool ShouldSpeedPause(bool ignoreSpeedPause = false) =>
        (IsPlayerBusy && !IsMatch) || ForcedPause.IsRetained || (!ignoreSpeedPause && IsSpeedPaused.IsRetained);

    /// <summary>Returns true only on the first call with this value in a game.</summary>
    public static bool Once(Once identifier)
    {
        if (onceIdentifiers.Contains((int)identifier))
            return false;
        onceIdentifiers.Add((int)identifier);
        return true;
    }

    public static void LogToLogger(Log.IVisitor logger) { }

    public static void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("GlobalState");
        context.Serialize(onceIdentifiers);
    }
}
