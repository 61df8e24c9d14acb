/*
 * Reads the manager's countdown in each late frame and, once it reaches zero, asks for new
 * challenges. When the data arrives, OnChallengeSeedUpdated passes the news on, and the difficulty
 * screen uses it to refill its cards. The handler on the manager is attached by a request and
 * removed by the answer or when this component is disabled.
 */
namespace vantor.menu;

/// <summary>Shows the time until next week's challenges, and then requests them.</summary>
public class ChallengeModeInfo : Component
{
    /// <summary>The shortest time between two requests.</summary>
    public const float SEED_REQUEST_TIMEOUT_SECONDS = 15;

    public readonly MenuScreen parentMenu;
    public readonly string localeText = Locale.T("New challenges in {0}d {1}h {2}m");
    public readonly Label countdownTimer = Theme.Subheading();

    /// <summary>
    /// Null forces the text to be written in the next late frame, because null equals no minute
    /// value.
    /// </summary>
    int? previousMinutesRemaining;
    float lastSeedRequestTime;

    public ChallengeModeInfo(MenuScreen parentMenu)
    {
        this.parentMenu = parentMenu;
        Row(Theme.Icon(MaterialIconKind.TimerSand).Color(Tone.Accent), countdownTimer).Gap(12).AlignMiddle().With(this);
    }

    public event Action? OnChallengeSeedUpdated;

    ChallengeManager Manager => parentMenu.doZOR.challengeManager;

    public void RequestSeedUpdate()
    {
        // LateFrame calls this in every frame while the countdown is at or below zero. If a
        // request brings no data, the same path asks again after 15 seconds.
        if (Time.Real - lastSeedRequestTime < SEED_REQUEST_TIMEOUT_SECONDS)
            return;
        lastSeedRequestTime = Time.Real;
        UnsubscribeChallengeManagerCallbacks();
        Manager.onChallengeDataCreated += OnChallengeDataCreated;
        Manager.GetLatestChallengeData(0);
    }

    public void OnChallengeDataCreated()
    {
        UnsubscribeChallengeManagerCallbacks();
        previousMinutesRemaining = null;
        OnChallengeSeedUpdated?.Invoke();
    }

    public void UnsubscribeChallengeManagerCallbacks() => Manager.onChallengeDataCreated -= OnChallengeDataCreated;

    protected override void LateFrame()
    {
        if (Manager.countdownToNextChallenge <= TimeSpan.Zero)
            RequestSeedUpdate();
        var left = Manager.countdownToNextChallenge;
        // Comparing the minutes is enough for a running countdown: from 2h 00m to 1h 59m the
        // minutes change along with the hours. A new countdown could have the same minutes, so
        // OnChallengeDataCreated resets the stored value.
        if (previousMinutesRemaining == left.Minutes)
            return;
        previousMinutesRemaining = left.Minutes;
        countdownTimer.Text = Locale.Text(
            localeText,
            TwoDigits(left.Days),
            TwoDigits(left.Hours),
            TwoDigits(left.Minutes)
        );
    }

    protected override void WhenDisabled()
    {
        previousMinutesRemaining = null;
        UnsubscribeChallengeManagerCallbacks();
    }

    /// <summary>
    /// A countdown that has run out can be negative: -3 gives "00", and 7 gives "07".
    /// </summary>
    static string TwoDigits(int number) => Math.Max(number, 0).ToString("D2");
}
