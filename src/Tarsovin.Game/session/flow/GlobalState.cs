namespace vantor.game;

/// <summary>Things that are shown or said only once in a game.</summary>
public enum Once
{
    SoldierIdle,
    SoldierLosingStreak,
}

/// <summary>
/// Why the clock stands still or input is limited. Each reason is a counter, so several parts can hold it.
/// </summary>
public static class GlobalState
{
    public static readonly Counter IsDialogShown = Dialogs.AreShown;
    public static readonly Counter IsSpeedPaused = new(0, "IsSpeedPaused");
    public static readonly Counter IsMenuShown = new(0, "IsMenuShown");
    public static readonly Counter LimitedInteraction = new(0, "LimitedInteraction");
    public static readonly Counter IsActiveAbility = new(0, "IsActiveAbility");
    public static readonly Counter ForcedPause = new(0, "ForcedPause");

    /// <summary>The news pop-ups that have been shown since the program started.</summary>
    public static List<string> PopupIdents => ProgramRun.Current.newsShown;

    static readonly DynBitSet onceIdentifiers = new(0);

    /// <summary>A match waits for no window, pop-up or drag, since the other player would have to wait too.</summary>
    public static bool IsMatch => Launch is { isMultiplayer: true };

    /// <summary>The record of the game that is loaded.</summary>
    public static LaunchData? Launch { get; set; }

    /// <summary>
    /// The player is dragging something, or carries it after a click. What comes up by itself has to wait.
    /// </summary>
    public static bool AreHandsFull => Input.IsHolding || !IsActiveAbility.Available();

    static bool IsPlayerBusy =>
        (!IsMenuShown.Available() && (App.sharedSettings.pauseInMenus || Tutorial.IsActive))
        || !IsDialogShown.Available()
        || !IsActiveAbility.Available();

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
    /// With <paramref name="ignoreSpeedPause"/>, whether anything but the player's own pause stops the clock.
    /// </summary>
    public static bool ShouldSpeedPause(bool ignoreSpeedPause = false) =>
        (IsPlayerBusy && !IsMatch) || !ForcedPause.Available() || (!ignoreSpeedPause && !IsSpeedPaused.Available());

    /// <summary>True only the first time that it is asked in a game.</summary>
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
