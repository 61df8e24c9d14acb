/*
 * Provides the weekly challenges to the menus. GetLatestChallengeData works from the device's
 * clock, or lets FetchWeek use a cached seed message or start a download, whose callbacks finish
 * the work. Each successful path goes through Adopt, which generates the launch data and raises
 * onChallengeDataCreated. The server date and the refresh time are kept in the current ProgramRun
 * and so shared between instances, while the offset, the challenges and the selection belong to
 * one instance.
 */
using System.Text.Json;
using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>
/// Creates the week's two challenges. Their seeds follow from the date and an offset, which come from the server if
/// there is one.
/// </summary>
public class ChallengeManager(List<string> leftOperationWords, List<string> rightOperationWords)
{
    public const DayOfWeek RESET_TIME_DAY_OF_WEEK = DayOfWeek.Wednesday;
    public const int RESET_TIME_HOUR = 12;
    const int DaysInWeek = 7;

    public static DateTime? serverDateTime
    {
        get => ProgramRun.Current.serverDateTime;
        set => ProgramRun.Current.serverDateTime = value;
    }

    /// <summary>
    /// While this is null, Challenge.CanPlay allows play and the countdown calculates the time
    /// itself.
    /// </summary>
    public static DateTime? nextRefreshTime
    {
        get => ProgramRun.Current.nextRefreshTime;
        set => ProgramRun.Current.nextRefreshTime = value;
    }

    public readonly List<string> leftOperationWords = leftOperationWords;
    public readonly List<string> rightOperationWords = rightOperationWords;

    /// <summary>The Normal challenge and the Brutal one, in this order.</summary>
    public LaunchData[]? weeklyChallenges;
    public int seedOffset;

    MenuPopup? popup;

    public event Action? onChallengeDataCreated;
    public event Action? onChallengeDataRetrievalFailed;

    public static string loadingPopupMenuPrefabLocation => MenuPopup.LoadingTemplate;
    public static string standardPopupMenuPrefabLocation => MenuPopup.StandardTemplate;
    public LaunchData? selectedChallengeLaunchData { get; set; }
    /// <summary>
    /// Reading this sets nextRefreshTime if it was null. A stored time is not renewed here, so the
    /// result becomes negative once the reset has passed.
    /// </summary>
    public TimeSpan countdownToNextChallenge => (nextRefreshTime ?? CalculateNextRefreshTime()) - Time.UtcNow;

    /// <summary>The seed of the Normal challenge. The Brutal one has the next number.</summary>
    public int WeekSeed => seedOffset + ChallengeWeeks.SeedAt(serverDateTime ?? Time.UtcNow);

    static ChallengeSettings Records => App.sharedSettings.challengeSettings;

    /// <summary>Also updates <see cref="nextRefreshTime"/>.</summary>
    public static DateTime CalculateNextRefreshTime() => (nextRefreshTime = GetNextFrefreshDateTime()).Value;

    public static DateTime GetNextFrefreshDateTime()
    {
        var now = Time.UtcNow;
        // Adding a week before the remainder avoids negative numbers: on a Friday, (3 - 5 + 7) % 7
        // gives 5 days, and on a Wednesday the result is 0.
        int daysAhead = (RESET_TIME_DAY_OF_WEEK - now.DayOfWeek + DaysInWeek) % DaysInWeek;
        var reset = now.Date.AddDays(daysAhead).AddHours(RESET_TIME_HOUR);
        // On the reset day itself the hour may have passed already. At exactly 12:00 the next
        // week's reset is returned, so the result is later than now.
        return reset > now ? reset : reset.AddDays(DaysInWeek);
    }

    /// <summary>Returns null if the number is not a valid date.</summary>
    public static DateTime? DateTimeFromServerTimestamp(long serverTimestamp) =>
        serverTimestamp >= 0 && serverTimestamp <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTime.UnixEpoch.AddSeconds(serverTimestamp)
            : null;

    /// <summary>
    /// The latest reset is the next one minus seven days, and a dismissal counts only if it came
    /// after that. A stored 0 means not seen. The call also updates nextRefreshTime.
    /// </summary>
    public static bool HasSeenLatestChallenges() =>
        Records.challengeNotificationDismissedServerTicks is var ticks and > 0
        && ticks > CalculateNextRefreshTime().AddDays(-DaysInWeek).Ticks;

    public void DismissChallengeNotification()
    {
        // Taken from the same clock that HasSeenLatestChallenges uses to find the reset, so the
        // two can be compared.
        Records.challengeNotificationDismissedServerTicks = Time.UtcNow.Ticks;
        App.sharedSettings.Save();
    }

    public void SelectChallenge(int index)
    {
        // A negative or too large index, or a call before the challenges exist, ends in the error
        // and keeps the earlier selection.
        if (weeklyChallenges?.ElementAtOrDefault(index) is { } launch)
            selectedChallengeLaunchData = launch;
        else
            Log.Error("Attempted to select challenge at index {0} which is out-of-bounds.", index);
    }

    /// <summary>Does nothing, because the seed is not random.</summary>
    public void DebugReseed(int? seed = null) { }

    /// <summary>
    /// Subscribe to the events before this call: without a server, or with a usable cached message,
    /// onChallengeDataCreated is raised before it returns. The delay matters only for a download.
    /// </summary>
    public void GetLatestChallengeData(float minimumDelaySeconds)
    {
        // Without a server, the week is determined by the device's clock.
        if (Addresses.ServerRootURL == "")
        {
            // Done before Adopt, so that listeners of its event already find the new refresh time.
            CalculateNextRefreshTime();
            Adopt(new SeedMessage(), Time.UtcNow);
            return;
        }
        FetchWeek(minimumDelaySeconds);
    }

    internal void FetchWeek(float minimumDelaySeconds)
    {
        SubscribeDownloadListeners();
        // The cached message must have a valid date within the current challenge week. IsThisWeek
        // also renews nextRefreshTime, so this path needs no separate call for it.
        if (
            Records.challengeSeedCache is { timestamp: >= 1 } cached
            && DateTimeFromServerTimestamp(cached.timestamp) is { } sent
            && IsThisWeek(sent)
        )
        {
            Adopt(cached, sent);
            return;
        }
        // The close action removes the callbacks, so a reply that arrives later no longer reaches
        // this manager.
        popup = MenuPopup.Show(
            MenuPopup.FindRoot(),
            null,
            Locale.Text("Deploying latest challenge"),
            Locale.Text("Cancel"),
            closeAction: _ => UnsubscribeDownloadListeners(),
            action1: null,
            template: loadingPopupMenuPrefabLocation,
            icon: null
        );
        DownloadSeed.sharedInstance.BeginDownload(minimumDelaySeconds);
    }

    /// <summary>
    /// An override replaces the whole seed, including the offset: with 40, the Normal challenge
    /// gets 40 and the Brutal one 41.
    /// </summary>
    public void GenerateNewChallengeLaunchData(int? seedOverride = null)
    {
        int seed = seedOverride ?? WeekSeed;

        // The generator removes its choices from these lists, so the two challenges have different maps and governors.
        List<Launcher> maps = [.. Launcher.All.Except([Launcher.OpiumTrail, Launcher.BlackGold])];
        List<Partner> governors = [.. Partner.All];
        var generator = new ChallengeModeLaunchDataGenerator(leftOperationWords, rightOperationWords);
        // The order matters: the Brutal challenge chooses from what the Normal one leaves, so
        // swapping the calls would change both results for the same seed.
        var normal = generator.GenerateLaunchData(seed, Difficulty.Normal, governors, maps);
        var brutal = generator.GenerateLaunchData(seed + 1, Difficulty.Brutal, governors, maps);

        weeklyChallenges = [normal, brutal];
        // Set before the event, so that listeners see which challenges the player has already won.
        foreach (var challenge in weeklyChallenges.Select(launch => launch.challenge).OfType<Challenge>())
            challenge.isCompleted = challenge.WasWon;
        onChallengeDataCreated?.Invoke();
    }

    public void SubscribeDownloadListeners()
    {
        // Removing the callbacks first keeps them registered once, even if this is called
        // repeatedly.
        UnsubscribeDownloadListeners();
        DownloadSeed.SubscribeSuccessCallback(OnChallengeDataRetrieved);
        DownloadSeed.SubscribeFailCallback(OnChallengeDataRetrievalFailed);
    }

    public void UnsubscribeDownloadListeners()
    {
        DownloadSeed.Unsubscribe(OnChallengeDataRetrieved);
        DownloadSeed.Unsubscribe(OnChallengeDataRetrievalFailed);
    }

    /// <summary>
    /// A missing message is only logged and a required update only shows a popup; neither raises an
    /// event. An invalid timestamp is reported as a failure.
    /// </summary>
    public void OnChallengeDataRetrieved(SeedMessage? message)
    {
        StopWaiting("popup is null when OnChallengeDataRetrieved got invoked.");
        if (message == null)
            Log.Error("Challenge data from server resulted in null. Aborting now.");
        else if (message.clientUpdateRequired)
            MenuPopup.Show("", Locale.Text("Update your game to play the latest challenges"), Locale.Text("Cancel"));
        else if (DateTimeFromServerTimestamp(message.timestamp) is not { } sent)
            ReportFailure(Locale.Text("Please try again later."));
        else
        {
            CalculateNextRefreshTime();
            Adopt(message, sent);
            // Saved so that FetchWeek can do without a download until the next reset.
            Records.challengeSeedCache = message;
            App.sharedSettings.Save();
        }
    }

    public void OnChallengeDataRetrievalFailed(WebRequest request)
    {
        StopWaiting("popup is null when OnChallengeDataRetrievalFailed got invoked.");
        // From status 400 on, the server's own error text is preferred. If a 503 comes with a page
        // that is not JSON, ErrorIn returns null and the text names the code 503. Below 400, the
        // empty string leads to the request's own error.
        string message =
            request.Status < 400
                ? ""
                : ErrorIn(request.Text)
                    ?? Locale.Text(
                        "Unable to download the latest challenge. Please try again later. Status code: {0}.",
                        request.Status
                    );
        ReportFailure(message != "" ? message : request.Error ?? Locale.Text("Please try again later."));
    }

    // Also updates nextRefreshTime, until which the cached challenges can be played.
    static bool IsThisWeek(DateTime moment) =>
        CalculateNextRefreshTime() - moment is { Days: < DaysInWeek, Ticks: >= 0 };

    static string? ErrorIn(string reply)
    {
        try
        {
            return Json.FromJson<SeedMessage.ErrorResponse>(reply).error;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// WeekSeed reads both the date and the offset, so they must be stored before the challenges
    /// are generated.
    /// </summary>
    void Adopt(SeedMessage message, DateTime sent)
    {
        serverDateTime = sent;
        seedOffset = message.seedOffset;
        GenerateNewChallengeLaunchData();
    }

    void StopWaiting(string warningWithoutPopup)
    {
        UnsubscribeDownloadListeners();
        if (popup.Exists())
            popup.Close();
        else
            Log.Warning(warningWithoutPopup);
        popup = null;
    }

    void ReportFailure(string message)
    {
        // The message is passed as an argument because it can contain server text, whose braces
        // must not be read as placeholders.
        Log.Warning("{0}", message);
        MenuPopup.Show(Locale.Text("Failed to retrieve challenge data"), message, Locale.Text("Cancel"));
        onChallengeDataRetrievalFailed?.Invoke();
    }
}
