/*
 * Checks what the player is told and for how long: ticker, news page, info line, error box,
 * achievements, popups and yearly headlines. Each test runs in a game of its own, either a started
 * map or, where the objects are built by hand, a bare TestGame.Boot. The tests call the message
 * objects directly and then mostly let time pass with PlayFrames, PlayTurns or PlayUntil before
 * they read the texts, so the frame counts are part of what is expected. Entries left by the start
 * of a game are cleared where they would disturb a count.
 */
using static vantor.game.NewsEntry;

namespace Tarsovin.Game.Tests;

public class MessageTests
{
    /// <summary>
    /// Entries of equal priority keep the order in which they were posted. Four entries are all
    /// kept and only reordered. Of six, the second row loses L1, its oldest low entry, while the
    /// third keeps its single low entry L6 behind five medium ones.
    /// </summary>
    [Theory]
    [InlineData("L1 H2 M3 H4", "H2 H4 M3 L1")]
    [InlineData("L1 L2 M3 M4 M5 L6", "M3 M4 M5 L2 L6")]
    [InlineData("M1 M2 M3 M4 M5 L6", "M1 M2 M3 M4 M5 L6")]
    public void The_news_ticker_sorts_by_priority_and_drops_trivia_when_there_is_much_news(
        string posted,
        string waiting
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var ticker = game.World.gameView.newsTicker;
        ticker.newsList.Clear();
        // With an entry already scrolling, the added ones stay in newsList. If current were null,
        // Add could take one of them as the current entry, as the age test below shows.
        ticker.current = new NewsEntry("scrolling");

        // The first letter selects the priority by its place in "LMH", so "H2" becomes
        // (Priority)2. This needs the enum to run from low to high, starting at 0.
        foreach (string title in posted.Split(' '))
            ticker.Add(new NewsEntry(title, (Priority)"LMH".IndexOf(title[0]), game.Turn));

        Assert.Equal(waiting, string.Join(' ', ticker.newsList.Select(entry => entry.title)));
    }

    [Theory]
    [InlineData(18, true)]
    [InlineData(19, false)]
    public void The_ticker_drops_old_news(int age, bool isShown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var ticker = game.World.gameView.newsTicker;
        ticker.newsList.Clear();
        // Only the added entry can fill the empty slot, and no frame is played, so Add itself has
        // to judge the age: 18 turns still pass, 19 do not.
        ticker.current = null;

        ticker.Add(new NewsEntry("old", Priority.High, game.Turn - age));

        Assert.Equal(isShown, ticker.current != null);
    }

    [Fact]
    public void A_loaded_game_does_not_announce_its_opening_news_again()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, configure: launch => launch.partner = Partner.General);
        // Guards the premise: if there were no opening news before the save, the null after the
        // reload would prove nothing.
        Assert.NotNull(game.World.gameView.newsTicker.current);
        Assert.True(game.PlayTurns(1).QuickSave());
        game.Reload();
        Assert.Null(game.World.gameView.newsTicker.current);
    }

    [Fact]
    public void The_open_news_page_jumps_to_a_new_headline()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var page = game.World.gameView.newsPage;
        for (int i = 0; i < 40; i++)
            page.Add(new NewsEntry($"{i}", Priority.Low, game.Turn));
        page.Open();
        game.PlayFrames(30);
        page.scroller.JumpTo(20);

        page.Add(new NewsEntry("Bridge opened", Priority.Medium, game.Turn));
        game.PlayFrames(1);
        // Screen Y grows upwards, so the row with the largest Y is the topmost. Without any rows
        // MaxBy gives null and the comparison fails.
        Assert.Equal(
            "Bridge opened",
            page.scroller.GetAllInChildren<ListNewsItem>().MaxBy(row => row.title.ScreenRect.Y)?.title.Text
        );
    }

    [Fact]
    public void The_news_history_survives_a_save()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        int turn = game.Turn;
        game.World.gameView.AddNews(new NewsEntry("Bridge opened", Priority.Medium));
        game.QuickSave();

        // Assert.Single fails if the entry was lost and also if the reload lists it twice. The
        // entry was built without a turn, so the turn checked below was stamped on it when it was
        // created or added.
        var loaded = Assert.Single(game.Reload().World.gameView.newsPage.news, entry => entry.title == "Bridge opened");

        Assert.Equal((Priority.Medium, turn), (loaded.priority, loaded.gameturn));
    }

    [Fact]
    public void A_notification_is_visible_long_enough_to_be_read_and_then_uncovers_the_previous_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var box = game.World.gameView.infoBox;
        int first = -1,
            second = -1;
        box.Show(ref first, "travel", "first");
        box.Show(ref second, "travel", "second");

        // The second message is hidden 60 frames after it was shown, is still readable at frame 90
        // and has given way to the first by frame 102. Hide therefore does not cut a message
        // short.
        game.PlayFrames(60);
        box.Hide(ref second);
        game.PlayFrames(30);
        Assert.Equal("second", box.notification.Text);

        game.PlayFrames(12);
        Assert.Equal("first", box.notification.Text);
    }

    [Fact]
    public void A_second_refusal_is_shown_although_a_lasting_line_has_covered_the_first()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (box, lasting) = (game.World.gameView.infoBox, -1);
        box.Refuse("Not charged yet");
        box.Show(ref lasting, "decision", "A decision waits");

        box.Refuse("Not charged yet");
        Assert.Equal("Not charged yet", box.notification.Text);

        // After 100 frames both refusals have run out, and only the line with a handle is left in
        // the queue.
        game.PlayFrames(100);
        Assert.Equal("A decision waits", box.notification.Text);
        Assert.Single(box.queue);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_on_a_notification_hides_it(bool isTouch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: isTouch).PlayTurns(1);
        game.DismissPopups();
        var (view, handle) = (game.World.gameView, -1);
        view.infoBox.Show(ref handle, "travel", "Still in training");
        game.PlayFrames(60);

        Assert.Equal(1, view.infoLine.Opacity);
        game.Host.Poke(MapPlayer.CentreOf(view.infoBox.notification), isTouch);
        Assert.Empty(view.infoBox.queue);
    }

    [Fact]
    public void The_last_three_errors_are_shown_and_then_disappear()
    {
        using var game = TestGame.Boot();
        var box = new ErrorBox();
        Scenes.Add(new Canvas()).Add(box.Node);
        // Four messages compete for three rows, so the oldest, "a", is pushed out. Sixty frames
        // lie between the two durations: "c" and "d" (0.5) are gone by then, "b" (2) is not.
        foreach (string message in new[] { "a", "b", "c", "d" })
            box.Enqueue(message, message == "b" ? 2 : 0.5f);
        Assert.Equal(["b", "c", "d"], Shown());

        game.PlayFrames(60);
        Assert.Equal(["b"], Shown());

        IEnumerable<string> Shown() => box.errorMessages.Where(row => row.Node.Active).Select(row => row.text.Text);
    }

    /// <summary>
    /// The fraction is cut off towards zero: -1.5 gives "-1", where rounding down would give "-2".
    /// A change of -0.9 would become 0 and shows no number.
    /// </summary>
    [Theory]
    [InlineData(-0.9f, null)]
    [InlineData(-1.5f, "-1")]
    [InlineData(2, "+2")]
    public void The_number_of_a_floating_change_is_an_integer_with_a_sign(float value, string? shown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);

        var number = game.World.verticalNotifications.Add(
            game.World.zones[0],
            value,
            VerticalNotifications.Style.Authority
        );

        Assert.Equal(shown, number?.label.Text);
    }

    [Fact]
    public void An_achievement_is_announced_once_even_over_a_window_and_only_in_the_right_kind_of_game()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var achievements = game.World.achievements;
        achievements.triggeredAchievements.Clear();

        // The repeated unlock must not add a second entry, and red_tide must be turned down in
        // this game. The list holds what is still to be announced, which is why it is empty once
        // the announcement is over.
        achievements.Unlock(Achievement.juice_factory);
        achievements.Unlock(Achievement.juice_factory);
        achievements.Unlock(Achievement.red_tide);

        Assert.Equal([Achievement.juice_factory], achievements.triggeredAchievements);
        game.PlayUntil(() => achievements.Node.Active);
        game.World.gameView.commandWindow.Open();
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("Build a pomegranate juice factory"));
        game.PlayUntil(() => !achievements.Node.Active);
        Assert.Empty(achievements.triggeredAchievements);
    }

    [Fact]
    public void A_popup_pauses_the_game_once_and_ignores_a_second_request()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        game.PlayUntil(game.World.gameView.CanShowDialog).World.gameView.clock.OnPause();
        var popup = game.World.gameView.canvas.Add(new GenericPopup());

        Assert.True(popup.Show("First", "Body", "peace", allowinteraction: false));
        // While the first request is open, the second returns false and leaves the title alone.
        // The shared IsDialogShown is taken for that time and becomes available again after the
        // click on the button.
        Assert.False(popup.Show("Second", "Body", null, allowinteraction: true));
        game.PlayFrames(30);
        Assert.Equal(("First", true, true), (popup.title.Text, popup.cloak.IsLive, popup.image.IsLive));
        Assert.False(GlobalState.IsDialogShown.Available());

        game.Host.Click(MapPlayer.CentreOf(popup.button));
        game.PlayFrames(30);
        Assert.Equal((false, true), (popup.Node.Active, GlobalState.IsDialogShown.Available()));
    }

    [Fact]
    public void A_headline_is_used_in_its_own_month_or_during_its_whole_year()
    {
        using var game = TestGame.Boot();
        var news = new NewsSystem();
        // Months count from 0, so April is 3. A headline without a month fits the whole of its
        // year, and a different year excludes both.
        news.AddHeadline(
            new()
            {
                title = "April",
                year = 2003,
                month = 3,
            }
        );
        news.AddHeadline(new() { title = "All year", year = 2003 });

        Assert.Equal(["April", "All year"], Titles(2003, 3));
        Assert.Equal(["All year"], Titles(2003, 4));
        Assert.Empty(Titles(2004, 3));

        IEnumerable<string?> Titles(int year, int month) =>
            news.GetApplicableHeadlines(new DovrexDate(year, month, 1)).Select(headline => headline.title);
    }

    [Fact]
    public void World_news_appears_once_after_a_long_time_without_news_from_the_region()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (system, news) = (game.World.newsSystem, game.World.gameView.newsPage.news);
        system.byyear.Clear();
        system.AddHeadline(new() { title = "Comet seen", year = (short)game.World.simulator.GetDate().year });

        // Only the news system is stepped, with the static turn set by hand, so the rest of the
        // simulation cannot add regional news in between.
        for (int turn = game.Turn; turn < 60; turn++)
        {
            int before = news.Count == 0 ? 0 : news[^1].gameturn;
            Simulator.gameturn = turn;
            system.SimulateQ3(game.Global, game.World);
            // True only in a turn that has just added an entry while the comet is listed. The gap
            // is measured from the latest earlier entry, or from turn 0 if there was none.
            if (news.Exists(entry => entry.title == "Comet seen") && news[^1].gameturn == turn)
                Assert.True(turn - before >= 3);
        }

        // Also proves that the check in the loop was reached, since the comet must have appeared.
        Assert.Single(news, entry => entry.title == "Comet seen");
    }

    [Fact]
    public void A_news_row_shows_the_turn_and_world_news_has_the_colour_of_a_low_priority()
    {
        using var game = TestGame.Boot();
        var row = new NewsRow
        {
            date = new Label(),
            title = new Label(),
            background = new Box(),
        };
        var local = new LocalNews();
        local.Add("Raid", NewsEntry.Priority.High, 12);
        local.Add("Comet", NewsEntry.Priority.Real, 13);

        row.InitWithNews(local.newsItems[0]);
        Assert.Equal(("12", CustomColors.NewsBackgroundHighPriority), (row.date.Text, row.background.Color));
        row.InitWithNews(local.newsItems[1]);
        Assert.Equal(("Comet", CustomColors.NewsBackgroundLowPriority), (row.title.Text, row.background.Color));
    }
}
