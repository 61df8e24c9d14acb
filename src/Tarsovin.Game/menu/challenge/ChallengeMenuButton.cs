/*
 * A click leads to GetChallengeData, which first warns new players and then calls BeginDownload.
 * That subscribes to the challenge manager and asks it for the data, and the manager answers
 * through one of two events. Both handlers unsubscribe, so the button listens only while it waits
 * for an answer; success also clears the notification and opens the difficulty screen.
 */
namespace vantor.menu;

/// <summary>
/// The menu's button for the weekly challenges. It gets this week's challenges, by download if necessary, and then
/// opens their screen.
/// </summary>
public class ChallengeMenuButton : VantorButton
{
    const float MinDownloadSeconds = 0.8f;

    public readonly DoZOR doZOR;
    public readonly ChallengeNotificationIcon notificationIcon;

    public ChallengeMenuButton(DoZOR doZOR)
    {
        this.doZOR = doZOR;
        notificationIcon = Add(new ChallengeNotificationIcon());
        Clicked += GetChallengeData;
    }

    public void GetChallengeData()
    {
        var settings = App.sharedSettings;
        if (!App.IsNewPlayer || settings.dismissedNewPlayerChallengeWarning)
        {
            BeginDownload();
            return;
        }
        // The flag is saved inside the callback, so a popup that closes without running it appears
        // again at the next click.
        doZOR.ShowDifficultFeaturePopup(() =>
        {
            settings.dismissedNewPlayerChallengeWarning = true;
            settings.Save();
            BeginDownload();
        });
    }

    public void BeginDownload()
    {
        // Subscribing comes first, so that an answer raised during the request itself is not
        // missed.
        SubscribeChallengeDataCallbacks();
        doZOR.challengeManager.GetLatestChallengeData(MinDownloadSeconds);
    }

    public void SubscribeChallengeDataCallbacks()
    {
        // Removing a handler that is not there does nothing. Without this, two clicks before an
        // answer would add each handler twice and open the screen twice.
        UnsubscribeChallengeDataCallbacks();
        doZOR.challengeManager.onChallengeDataCreated += OnChallengeDataCreated;
        doZOR.challengeManager.onChallengeDataRetrievalFailed += OnChallengeDataRetrievalFailed;
    }

    public void UnsubscribeChallengeDataCallbacks()
    {
        if (!doZOR.Exists())
            return;
        doZOR.challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        doZOR.challengeManager.onChallengeDataRetrievalFailed -= OnChallengeDataRetrievalFailed;
    }

    public void OnChallengeDataCreated()
    {
        UnsubscribeChallengeDataCallbacks();
        if (!doZOR.Exists())
            return;
        doZOR.challengeManager.DismissChallengeNotification();
        // Checks the badge at once, where its own timer could take up to 5 seconds.
        notificationIcon.UpdateVisibility();
        doZOR.GoForwardWithSound(doZOR.challengeDifficultySelectScreen);
    }

    public void OnChallengeDataRetrievalFailed() => UnsubscribeChallengeDataCallbacks();

    protected override void WhenDestroyed() => UnsubscribeChallengeDataCallbacks();
}
