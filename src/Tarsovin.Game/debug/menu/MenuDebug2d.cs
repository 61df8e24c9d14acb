/*
 * Builds the touch debug page in the constructor and adds its own test buttons when the page is
 * first shown. The notification buttons all end in Notify, reached through NotifyIn for a delay in
 * seconds or through NotifyAt for a time of day. Their ids matter: a button that reuses an id
 * replaces the earlier notification, so the timetables draw theirs from one running counter.
 * TestOldSave takes another path: it gives the launcher a load context made from a save and moves
 * the menu on to the preloader.
 */
namespace vantor.menu;

/// <summary>
/// The touch menu's debug screen. It also has buttons that test the cloud, signing in and notifications.
/// </summary>
public class MenuDebug2d : MenuDebug
{
    /// <summary>
    /// Lies above ids 7 and 8, which the "Once in" buttons use, so a timetable never replaces one
    /// of their notifications.
    /// </summary>
    const int FirstTimetableId = 13;

    public readonly DoZOR2d mainMenu;

    public MenuDebug2d(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        this.mainMenu = mainMenu;
        Theme.TouchPage("Debug", mainMenu.GoBackwardWithSound, Content()).With(this);
    }

    public override void WillShowFirstTime()
    {
        AddButton("Sync Data x1", () => Sync(1));
        AddButton("Sync Data x2", () => Sync(2));
        AddButton("Sync Data x10", () => SyncQuietly(10));
        AddButton("Sync Data x100", () => SyncQuietly(100));
        AddButton("InitSocial", () => mainMenu.SignIn(interactive: true));
        AddButton("InitSocial GoLoadGame", LoadWhileSigningIn);
        // The method group binds sharedInstance as the button is added, not at the click, so the
        // instance must exist by the time the page is first shown.
        AddButton("Remove/Cancel All Notifications", AppNotifications.sharedInstance.RemoveAllNotifications);
        AddButton(
            "Force Reschedule Weekly Challenge Notifications",
            () => WeeklyChallengeNotificationManager.RescheduleWeeklyNotifications(force: true)
        );
        AddButton("Show scheduled notifications", AppNotifications.DebugShowScheduled);
        AddButton("Once in 10 seconds", () => NotifyIn(10, id: 7, "10 seconds expired"));
        AddButton("Once in 1 minute", () => NotifyIn(60, id: 8, "One minute expired"));
        // The same id, so that this notification replaces the previous one.
        AddButton("Once in 2 minutes", () => NotifyIn(120, id: 8, "Two minutes expired"));
        AddButton("time info", ShowTimeInfo);

        // The counter runs on through the three calls. Each adds 60 buttons, so the ids are 13 to
        // 72, then 73 to 132, and then 133 to 372 because every button of the last timetable takes
        // four.
        int nextId = FirstTimetableId;
        AddTimetable("schedule for {0}:{1} utc today", "today: ", days: 0, repeats: 1, ref nextId);
        AddTimetable("schedule at {0}:{1} utc tomorrow", "tomorrow: ", days: 1, repeats: 1, ref nextId);
        AddTimetable("4x times starting {0}:{1} utc today", "4x today: ", days: 0, repeats: 4, ref nextId);
    }

    public override void TestOldSave(string path)
    {
        // Without a context the menu stays where it is and the launcher is left untouched.
        if (CreateLoadContextFromSave(path) is not { } context)
            return;
        if (MenuPlay.HasSummary(context))
            SaveMeta.Skip(context);
        mainMenu.launcher = new LaunchData(context);
        mainMenu.GoForward(mainMenu.preloader);
    }

    static string Written(DateTime time) => time.ToString(AppNotifications.TimeFormat);

    static void Sync(int times)
    {
        for (int i = 0; i < times; i++)
            AndroidSync.SyncGameFile(upload: false);
    }

    static void SyncQuietly(int times)
    {
        // The switch is static and shared with other callers, so the popups are off just for this
        // run of calls and on again after it.
        AndroidSync.displayPopups = false;
        Sync(times);
        AndroidSync.displayPopups = true;
    }

    static void ShowTimeInfo() =>
        MenuPopup.Show(
            "time info",
            $"UTC: {Written(Time.UtcNow)}.\nNow: {Written(Time.LocalNow)}.\nLocal: {Written(AppNotifications.ToLocal(Time.UtcNow))}"
        );

    /// <summary>
    /// The delay counts from the click, because UtcNow is read here. The single id makes Notify
    /// pass a zero interval.
    /// </summary>
    static void NotifyIn(int seconds, int id, string title) =>
        Notify(title, "today: ", Time.UtcNow.AddSeconds(seconds), [id]);

    /// <summary>
    /// Takes hour and min as UTC and counts days from today's UTC midnight. Pressed at 09:15:42,
    /// the 10:30 button with days 1 gives 10:30:42 tomorrow. A time that has already passed today
    /// is not moved to the next day.
    /// </summary>
    static void NotifyAt(int hour, int min, int days, string body, List<int> ids)
    {
        // The clock is read once, so that the log, the title and the computed time agree even if a
        // second or a day ends in between.
        var now = Time.UtcNow;
        Log.Debug("{0}/{1}/{2} {3}:{4}:{5}", now.Year, now.Month, now.Day, hour, min, now.Second);
        Notify("utc now: " + Written(now), body, now.Date + new TimeSpan(days, hour, min, now.Second), ids);
    }

    /// <summary>
    /// Sets the texts on a new payload built from the test payload. The interval depends on the
    /// number of ids: four minutes for several, zero for one.
    /// </summary>
    static void Notify(string title, string body, DateTime time, List<int> ids) =>
        AppNotifications.sharedInstance.RescheduleNotification(
            new(AppNotifications.testNotificationPayload) { title = title, body = body + Written(time) },
            time,
            ids,
            TimeSpan.FromMinutes(ids.Count > 1 ? 4 : 0)
        );

    /// <summary>
    /// Adds a button for every ten minutes from 10:00 to 19:50, which schedules notifications for that time. No two
    /// buttons share an id.
    /// </summary>
    void AddTimetable(string title, string body, int days, int repeats, ref int nextId)
    {
        // Counts minutes since midnight, from 600 to 1190. The step also moves nextId past the ids
        // that this button has taken.
        for (int minutes = 10 * 60; minutes < 20 * 60; minutes += 10, nextId += repeats)
        {
            // For example, 610 minutes become hour 10 and minute 10. Both are declared inside the
            // loop, so each button's lambda keeps its own values.
            var (hour, min) = Math.DivRem(minutes, 60);
            // The list is made before the lambda because a lambda cannot capture a ref parameter.
            // With nextId 133 and four repeats it holds 133 to 136.
            List<int> ids = [.. Enumerable.Range(nextId, repeats)];
            AddButton(string.Format(title, hour, min), () => NotifyAt(hour, min, days, body, ids));
        }
    }

    void LoadWhileSigningIn()
    {
        // Asks for three sign-ins without interaction and goes straight on to the load screen,
        // without looking at any result in between.
        for (int i = 0; i < 3; i++)
            mainMenu.SignIn(interactive: false);
        mainMenu.play.GoLoadGame();
    }
}
