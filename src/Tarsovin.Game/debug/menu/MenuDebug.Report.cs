/*
 * Writes the debug screen's report as text with bold tags. Each Log method turns one collection
 * into a block of text, using Lines to join the entries. RefreshData combines several of these
 * blocks with single values and puts the result in the data label. It runs whenever the screen is
 * about to become visible, so the report is a snapshot that does not follow later changes.
 */
namespace vantor.menu;

public partial class MenuDebug
{
    public static string LogNativecloud()
    {
        var cloud = App.sharedSettings.cloud;
        return Table("intDict", cloud.intDict)
            + Table("floatDict", cloud.floatDict)
            + Table("stringDict", cloud.stringDict);

        // Generic because the three dictionaries hold different value types. An empty dictionary
        // still shows its heading.
        static string Table<T>(string name, IEnumerable<KeyValuePair<string, T>> entries) =>
            $"<b>{name}</b>\n" + Lines(entries, entry => $"  {entry.Key}: {entry.Value}\n");
    }

    /// <summary>
    /// Lists each value of the enum, whether it is unlocked or not.
    /// </summary>
    public static string LogUnlockables() =>
        Lines(
            Enum.GetValues<Unlockable>(),
            unlock => $"  {unlock}: {(UnlockManager.IsAvailable(unlock) ? "UNLOCKED" : "N/A")}\n"
        );

    /// <summary>
    /// Availability is looked up by unlockable_ident, which is a separate property from the ident
    /// in the heading.
    /// </summary>
    public static string LogLaunchers() =>
        Lines(
            Launcher.All,
            map =>
                $"<b>{map.ident}</b>\n"
                + $"  Available: {UnlockManager.IsAvailable(map.unlockable_ident)}\n"
                + $"  highestCompletedDifficulty: {map.highestCompletedDifficulty}\n"
                + $"  NeedsPrime(): {map.NeedsPrime()}\n"
                + $"  HasUnlockedNextLevel(): {map.HasUnlockedNextLevel()}\n\n"
        );

    public static string LogPartners() =>
        Lines(
            Partner.All,
            governor =>
                $"<b>{governor.ident}</b>\n"
                + $"  highestCompletedDifficulty: {governor.highestCompletedDifficulty}\n"
                + $"  Available: {UnlockManager.IsAvailable(governor.unlockable_ident)}\n\n"
        );

    public static string LogCheats() =>
        Lines(
            Cheat.All,
            cheat => $"<b>{cheat.ident}</b>\nhighestCompletedDifficulty(): {cheat.highestCompletedDifficulty}\n"
        );

    public void RefreshData()
    {
        // Read below as top, right, bottom, left; an array with fewer than four entries would
        // throw.
        float[] insets = NativeTools.GetSafeArea();
        // Without a notification service, the report says "Unavailable".
        string reminder = AppNotifications.Service?.StatusOf(Constants.NotificationWeeklyChallenge) ?? "Unavailable";
        data.Text =
            $"<b>App.IsNewPlayer();</b> {App.IsNewPlayer}\n"
            + $"<b>HasEverReceivedSocialLoginResponse:</b> {DoZOR2d.HasEverReceivedSocialLoginResponse}\n"
            + $"<b>Remote toggles:</b> {string.Join(", ", RemoteSettings.Keys)}\n"
            + $"<b>challenge Notification status:</b> {reminder}\n"
            + $"Android SafeArea\n \t top:{insets[0]}\n \t right:{insets[1]}\n \t bottom:{insets[2]}\n \t left:{insets[3]}\n"
            + $"<b>Desired languages:</b> {DovrexFoundationServices.SystemLanguageOf(Application.SystemLocale)}"
            + $"\n<b>NumCloudEntries(): </b>{NativeCloud.GetCloudNumEntries()}\n"
            + $"\n\n<b>Cloud:</b>\n{LogNativecloud()}"
            + $"\n\n<b>Unlockables:</b>\n{LogUnlockables()}"
            + $"\n\n<b>Launchers:</b>\n{LogLaunchers()}";
    }

    /// <summary>
    /// Nothing is put between the items, so each description must end with its own line break. An
    /// empty collection gives an empty text.
    /// </summary>
    static string Lines<T>(IEnumerable<T> items, Func<T, string> describe) => string.Concat(items.Select(describe));
}
