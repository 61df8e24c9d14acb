/*
 * Runs a hub as its owner would: with the commands list, backup, restore and remove, and with the
 * ban list and the news file in its data folder. Each test has its own hub and game, because many
 * of them stop the hub or change its database. Restoring needs a stopped hub, so the usual order
 * is Kill, the command, then Restart. Results are read from the hub's log, its files, its web
 * pages and the leaderboards that a signed-in client downloads.
 */
using System.IO.Pipelines;
using System.Net.Http;
using System.Text;
using System.Text.RegularExpressions;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

/// <summary>Administers a hub with its commands and with files in its folder.</summary>
public sealed class OwnerTests : IDisposable
{
    const string Board = "scores_opium";

    readonly TestGame game = TestGame.Boot();
    readonly LocalHub hub = new();

    /// <summary>
    /// The hub watches this file while it runs. ShutOut replaces it, and deleting it lifts all
    /// bans.
    /// </summary>
    string BanList => Path.Combine(hub.DataFolder, "bans.txt");

    /// <summary>
    /// Sorted, because the file system promises no order and the tests compare whole arrays from
    /// different moments.
    /// </summary>
    string[] Files => [.. Directory.GetFiles(Path.Combine(hub.DataFolder, "scenarios")).Order()];

    public void Dispose()
    {
        hub.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Restoring_a_backup_brings_back_exactly_its_data_except_for_players_who_were_banned_since()
    {
        hub.AddScenarios(2);
        hub.UploadScores("Early", new BoardScore(Board, 5, []));
        hub.UploadScores("Cheat", new BoardScore(Board, 9, []));
        string[] files = Files;
        // Lies in the game's data folder, because the hub refuses a backup inside its own folder.
        string backup = Path.Combine(Application.DataFolder, "backup");
        hub.Command("backup", backup);

        // From here on the data differs from the backup. The score and both accounts are new, and
        // only what is banned may leave a trace after the restore.
        hub.UploadScores("Late", new BoardScore(Board, 7, []));
        Publisher.SignUp(hub.Root, "Newcomer");
        Publisher.SignUp(hub.Root, "Vandal").Publish(ScenarioPlayer.AddLocalSample("draft"));
        // Bans two players and two scenarios. The text ", by Vandal" picks the line of the
        // scenario, not that of its author. Of the three scenario files only the one of the first
        // sample remains.
        ShutOut("Cheat", "Late", ", by Vandal", SampleHubContent.TitleOf(1));
        Assert.Single(Files);
        hub.Kill();
        // Whichever of the two sample files this is, the restore has to bring both back.
        File.Delete(files[0]);
        Assert.Contains("remove them again", hub.Command("restore", backup));
        // The restore first puts back everything in the backup, including the banned scenario. Its
        // file goes once the restarted hub has applied the ban list, so one file is left further
        // down.
        Assert.Equal(files, Files);
        hub.Restart();

        Assert.Equal(["Early"], EntriesOf(Board).Select(it => it.Player.Name));
        Assert.Equal([SampleHubContent.TitleOf(0)], TitlesInTheStore());
        Assert.Single(Files);
        string list = hub.Command("list");
        // Newcomer signed up after the backup and is forgotten. Late and Vandal's scenario are
        // just as new, but stay listed because they are banned.
        Assert.DoesNotContain("Newcomer", list);
        Assert.Matches("player [0-9]+  Early, last score at [0-9]{4}-[0-9: -]+\n", list);
        Assert.Matches("player [0-9]+  Late .banned.", list);
        Assert.Matches("scenario [0-9]+  .*, by Vandal .not in the store. .banned.", list);
        // Three refusals follow: a backup into a folder that isn't empty, a backup into the hub's
        // own folder, and a restore while the hub runs.
        Assert.Contains("has something in it", Assert.Throws<IOException>(() => hub.Command("backup", backup)).Message);
        string inside = Path.Combine(hub.DataFolder, "backup");
        Assert.Contains("own folder", Assert.Throws<IOException>(() => hub.Command("backup", inside)).Message);
        Assert.Contains("Stop it first", Assert.Throws<IOException>(() => hub.Command("restore", backup)).Message);
    }

    [Fact]
    public void Banning_an_author_removes_all_scenarios_and_publishing_is_possible_only_after_unbanning()
    {
        var author = Publisher.SignUp(hub.Root, "Vandal");
        string folder = ScenarioPlayer.AddLocalSample("draft");
        // Gives the message that the author would see, or null if publishing worked.
        string? Publish() => author.Publish(folder).GetLocalisedError();
        Assert.Null(Publish());

        ShutOut(", by Vandal");
        Assert.Empty(Files);
        Assert.Empty(TitlesInTheStore());
        Assert.Contains("taken that scenario down", Publish());
        Assert.Contains("taken that scenario down", author.Unpublish(folder).GetLocalisedError());

        // This replaces the ban of the scenario with one of the author, so the reason for the
        // refusal changes from the scenario to the account.
        ShutOut("Vandal");
        Assert.Contains("shut this account out", Publish());

        File.Delete(BanList);
        // Publishing has to work at once after the list is deleted. The message in the log may
        // come later, so it is awaited separately below.
        Assert.Null(Publish());
        Assert.Single(TitlesInTheStore());
        Assert.Matches("Vandal .author [0-9]+. published scenario", hub.Log);

        Assert.True(SpinWait.SpinUntil(() => hub.Log.Contains("No longer shut out: author"), 30_000));
        ShutOut("Vandal");
        // ShutOut is content with any matching line in the log, even that of the first ban.
        // Counting two lines proves that the hub noticed the second ban as well.
        Assert.True(SpinWait.SpinUntil(() => Regex.Count(hub.Log, " Shut out: .*  Vandal") == 2, 30_000));
    }

    [Fact]
    public async Task A_misspelt_word_in_the_news_is_named_in_the_log()
    {
        // Builds a JSON member for each public field of a scroller, so that a known word which the
        // hub wrongly reports would show up in the result.
        string known = string.Join(
            ',',
            typeof(VantorServerMessage.Scroller).GetFields().Select(it => $"\"{it.Name}\":0")
        );
        // Has one unknown word inside a scroller and one at the top level, since both levels must
        // be checked.
        File.WriteAllText(
            Path.Combine(hub.DataFolder, "news.json"),
            $$"""{"scrollers": [{ {{known}} }, {"scrolbar": "Friday"}], "scroller": []}"""
        );
        using var web = new HttpClient();
        // An unknown word is only reported. The news is still delivered, with its text.
        Assert.Contains("Friday", await web.GetStringAsync($"{hub.Root}/dynamicnews/latest"));

        hub.Kill();
        Assert.Equal(
            ["scrolbar", "scroller"],
            Regex.Matches(hub.Log, "means nothing there: (.*)").Select(it => it.Groups[1].Value)
        );
    }

    [Fact]
    public void The_list_shows_names_in_all_scripts_whatever_the_systems_own_encoding()
    {
        string? before = Environment.GetEnvironmentVariable("LC_ALL");
        // An upload without any scores is enough to make the player known to the hub.
        hub.UploadScores("Лось");
        // ISO-8859-1 has no Cyrillic letters, so the name survives only if the output doesn't
        // follow the locale.
        Environment.SetEnvironmentVariable("LC_ALL", "en_US.ISO-8859-1");
        string list = hub.Command("list");
        // The variable belongs to the whole process and would affect later tests. If it wasn't set
        // before, null removes it again.
        Environment.SetEnvironmentVariable("LC_ALL", before);

        Assert.StartsWith("player ", list);
        Assert.Contains("Лось", list);
    }

    [Theory]
    [InlineData("{ 'news': [],\n}", "in line 2")]
    [InlineData("[]", "must be an object")]
    [InlineData("{ 'news': [], 'news': [] }", "Duplicate property 'news'")]
    [InlineData("{ 'scrollers': [{ 'title': 'Friday', 'title': 'Monday' }] }", "Duplicate property 'title'")]
    public async Task A_mistake_in_the_news_is_named_in_the_log_and_players_get_none(string text, string mistake)
    {
        // Single quotes keep the test data readable and become double quotes here. In the first
        // case the comma is followed by a brace on the second line, which is where the parser
        // stops.
        File.WriteAllText(Path.Combine(hub.DataFolder, "news.json"), text.Replace('\'', '"'));
        using var web = new HttpClient();
        // Players get valid but empty news instead of an error, even if only one part of the file
        // is wrong.
        Assert.Equal("""{"news":[],"scrollers":[]}""", await web.GetStringAsync($"{hub.Root}/dynamicnews/latest"));

        hub.Kill();
        Assert.Contains(mistake, Assert.Single(hub.Log.Split('\n'), line => line.Contains("news.json has a mistake")));
    }

    [Fact]
    public void A_player_can_be_removed_from_the_data_and_the_backup_of_an_older_hub()
    {
        hub.UploadScores("Leaver");
        string backup = Path.Combine(Application.DataFolder, "backup");
        hub.Command("backup", backup);
        hub.Kill();
        // The database in the backup is changed below, so a checksum recorded earlier would no
        // longer match it.
        File.Delete(Path.Combine(backup, "hub.db.sha256"));
        foreach (string folder in new[] { backup, hub.DataFolder })
        {
            // Without pooling, disposing the connection really closes the file, and the hub's
            // commands can then replace or change it.
            using var database = new SqliteConnection($"Data Source={folder}/hub.db;Pooling=False");
            database.Open();
            // Leaves both databases without a table that the current hub knows, as if an older hub
            // had written them.
            new SqliteCommand("DROP TABLE matchEnds", database).ExecuteNonQuery();
        }

        // The whole line from the list is passed on as it is, so the command has to find the
        // player in it.
        string player = hub.Command("list").Split('\n').First(line => line.Contains("Leaver"));
        hub.Command("remove", player);
        // The backup still contains the player, so the restore must repeat the removal in data
        // that lacks the table.
        hub.Command("restore", backup);

        Assert.DoesNotContain("Leaver", hub.Command("list"));
    }

    [Fact]
    public void A_player_who_is_missing_in_a_backup_gets_the_stake_of_an_interrupted_match_back_after_a_restore()
    {
        string backup = Path.Combine(Application.DataFolder, "backup");
        // Taken before Late signs in for the first time, so the restored hub doesn't know the
        // player.
        hub.Command("backup", backup);
        hub.SignIn("Late");
        game.PlayFrames(30);
        // The stake holds rank 1500 and a streak of 4, while the statistics are set to 1400 and 0
        // as during a match. Getting the stake back must therefore raise both values.
        VersusStake.Replace(lobby: LobbyInfo.Marker + 1, rank: 1500, streak: 4);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1400);
        Platform.SetStat(TrackedStats.VERSUS_WIN_STREAK, 0);

        hub.Kill();
        hub.Command("restore", backup);
        hub.Restart();
        game.PlayFrames(30);
        hub.SignIn("Late");
        game.PlayFrames(30);

        Assert.Equal(
            (1500, 4),
            (Platform.GetStat(TrackedStats.VERSUS_RANK), Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK))
        );
    }

    [Fact]
    public void A_removed_player_leaves_no_data_and_an_older_backup_does_not_restore_it()
    {
        string coop = Boards.Coop[1];
        hub.AddScenarios(1);
        string[] files = Files;
        var leaver = ScriptedPeer.Create(hub, "Leaver").Host(isPublic: true);
        var friend = ScriptedPeer.Create(hub, "Friend").Join(leaver.Lobbies.Current);
        // Both players upload a score for the same pair, and each entry names the other as
        // partner. The leaver's id is thus also stored in the friend's entry.
        leaver.Client.UploadScores([new(coop, 9, Boards.PartnerDetails(friend.Id))]);
        // Puts the name into saved progress too, so that the search through the files would find
        // it there.
        leaver.Client.Send(calls => calls.WriteSlot(new(0, "Leaver's progress"u8.ToArray())));
        friend.Client.UploadScores([new(coop, 5, Boards.PartnerDetails(leaver.Id))]);
        leaver.AwaitReplies();
        // The author is an account apart from the player of the same name and has to be removed
        // separately.
        Publisher.SignUp(hub.Root, "Leaver").Publish(ScenarioPlayer.AddLocalSample("draft"));
        // So many that SQLite moves rows, and leaves copies of them behind.
        foreach (int number in Enumerable.Range(0, 20))
            new Publisher(hub.Root).Register($"{number}{new string('x', 200)}@example.org", $"{number}", "password");
        // They are one pair, which is listed with its best score.
        Assert.Equal(["Friend"], EntriesOf(coop, friend.Client).Select(it => it.Partner?.Name));
        string backup = Path.Combine(Application.DataFolder, "backup");
        hub.Command("backup", backup);

        // The backup was made while the player was still there, so it holds all that is removed
        // from here on.
        hub.Kill();
        // Two spaces come before the name of a player or an author, but only one in "by Leaver".
        // The scenario's own line is therefore skipped, and its file must go with the author.
        foreach (string line in hub.Command("list").Split('\n').Where(line => line.Contains("  Leaver")))
            hub.Command(["remove", .. line.Split(' ')]);
        AssertNothingIsLeft();
        Assert.Contains("is removed again", hub.Command("restore", backup));
        AssertNothingIsLeft();

        hub.Restart();
        // The friend's score stays, but the two details that pointed to the partner are set to 0.
        var entry = Assert.Single(EntriesOf(coop));
        Assert.Equal(("Friend", 0, 0), (entry.Player.Name, entry.Details[0], entry.Details[1]));
        Assert.Equal([SampleHubContent.TitleOf(0)], TitlesInTheStore());

        void AssertNothingIsLeft()
        {
            Assert.Equal(files, Files);
            // Latin-1 turns each byte into one character, so binary files can be searched without
            // decoding errors. Rows that SQLite has merely marked as free would be found as well.
            foreach (string file in Directory.GetFiles(hub.DataFolder))
                Assert.DoesNotContain("Leaver", File.ReadAllText(file, Encoding.Latin1));
        }
    }

    [Fact]
    public async Task A_player_who_is_banned_leaves_the_lobby_but_finishes_a_match_first()
    {
        var host = ScriptedPeer.Create(hub, "Host").Host(isPublic: true);
        ulong lobby = host.Lobbies.Current;
        ScriptedPeer.Create(hub, "Cheat").Join(lobby);
        ScriptedPeer.Create(hub, "Waiting").Host(isPublic: true);
        // The match has to be running before the ban, or the player would have to leave at once.
        await Report("gamestart");
        ShutOut("Cheat", "Waiting");
        // ShutOut returns only after the hub has logged the ban, so two members now mean that the
        // running match protects the player.
        Assert.Equal(2, host.AwaitReplies().Members.Count);

        await Report("finish");
        // The player doesn't leave in the same moment as the match ends, so the lobby is asked
        // again for up to a minute.
        Assert.True(SpinWait.SpinUntil(() => host.AwaitReplies().Members.Count == 1, TimeSpan.FromMinutes(1)));

        async Task Report(string what)
        {
            using var web = new HttpClient();
            string query = $"?gameID={lobby}&clientID={host.Id}&wait=0";
            (await web.PostAsync($"{hub.Root}/mpstats/{what}{query}", null)).EnsureSuccessStatusCode();
        }
    }

    [Fact]
    public void A_banned_player_who_is_removed_remains_banned_and_can_return_to_leaderboards_after_unbanning()
    {
        var cheat = hub.SignIn("Cheat");
        ulong id = cheat.LocalId;
        cheat.UploadScores([new(Board, 9, [])]);
        game.PlayFrames(3);
        Publisher.SignUp(hub.Root, "Vandal").Publish(ScenarioPlayer.AddLocalSample("draft"));
        ShutOut("Cheat", ", by Vandal");

        hub.Kill();
        // The second time, as if the first had been interrupted.
        for (int times = 0; times < 2; times++)
            Assert.Contains("stay shut out", hub.Command("remove", "player", $"{id}"));
        string author = hub.Command("list").Split('\n').First(line => line.StartsWith("author"));
        // The author whose scenario is banned can't be removed, unlike the banned player above.
        Assert.Contains("publish again", Assert.Throws<IOException>(() => hub.Command("remove", author)).Message);
        hub.Restart();
        cheat.Close();

        // The player gets the same id after the removal, so a new start doesn't escape the ban.
        Assert.Equal(id, hub.SignIn("Cheat").LocalId);
        cheat.UploadScores([new(Board, 9, [])]);
        game.PlayFrames(3);
        Assert.DoesNotContain("Cheat", hub.Command("list"));
        File.Delete(BanList);
        // The score sent during the ban was discarded and not just hidden, so it doesn't appear
        // once the ban is lifted.
        Assert.Empty(EntriesOf(Board));
        cheat.Close();
        hub.SignIn("Cheat").UploadScores([new(Board, 9, [])]);
        Assert.Equal(["Cheat"], EntriesOf(Board).Select(it => it.Player.Name));

        // This backup contains what the players have done since, but not what was removed.
        string backup = Path.Combine(Application.DataFolder, "backup");
        hub.Command("backup", backup);
        hub.Kill();
        hub.Command("restore", backup);
        hub.Restart();
        cheat.Close();
        // The removal before this backup must not be repeated on restore, or the player's new
        // score would be lost.
        Assert.Single(EntriesOf(Board));
    }

    [Fact]
    public async Task An_author_who_is_banned_during_an_upload_does_not_publish_it()
    {
        var author = Publisher.SignUp(hub.Root, "Vandal");
        string folder = ScenarioPlayer.AddLocalSample("draft");
        // Publishes once so that the draft has an id. The upload below is then a new version of a
        // known scenario.
        author.Publish(folder);
        string id = PublishItem.LoadLocalItem(folder)?.publishId ?? "";
        byte[] archive = Archives.Of(("meta.json", 2));
        // The request reads its body from this pipe, so the test decides when the rest of the
        // upload arrives.
        var line = new Pipe();
        using var web = new HttpClient();
        using var form = new MultipartFormDataContent { { new StreamContent(line.Reader.AsStream()), "data", "data" } };
        await line.Writer.WriteAsync(archive.AsMemory(0, 50));
        // Not awaited yet: the request stays open after the first 50 bytes while the author is
        // banned.
        var upload = web.PostAsync($"{hub.Root}/scenarios?type=data&sid={author.User.sessionId}&steamId={id}", form);

        ShutOut("Vandal");
        await line.Writer.WriteAsync(archive.AsMemory(50));
        // Ends the body. Without this the hub would go on waiting for data and the request would
        // never finish.
        await line.Writer.CompleteAsync();

        Assert.Contains("shut this account out", await (await upload).Content.ReadAsStringAsync());
        // The ban has removed the first version, and the finished upload must not put a file back.
        Assert.Empty(Files);
    }

    [Fact]
    public void A_scenario_that_is_missing_in_a_backup_can_be_published_again_under_its_id_only_by_its_author()
    {
        var author = Publisher.SignUp(hub.Root, "Author");
        var stranger = Publisher.SignUp(hub.Root, "Stranger");
        string backup = Path.Combine(Application.DataFolder, "backup");
        // Both accounts are in the backup, but the scenario isn't. After a restore the hub has to
        // tell by other means who owned the id.
        hub.Command("backup", backup);
        string folder = ScenarioPlayer.AddLocalSample("draft");
        author.Publish(folder);
        string[] files = Files;

        Restore();
        // The draft carries the author's id, but a stranger must not get it. A different file name
        // shows that another one was given.
        stranger.Publish(folder);
        Assert.NotEqual(files, Files);

        Restore();
        author.Publish(folder);
        Assert.Equal(files, Files);

        void Restore()
        {
            // The hub must be stopped first, because it refuses a restore while it runs.
            hub.Kill();
            hub.Command("restore", backup);
            hub.Restart();
            Assert.Empty(Files);
        }
    }

    /// <summary>
    /// Replaces the ban list, and waits until the hub has read it. Players, authors and scenarios are given by a part
    /// of their lines in the hub's <c>list</c>.
    /// </summary>
    void ShutOut(params string[] names)
    {
        string[] lines = hub.Command("list").Split('\n');
        // Takes the first line that contains each text, so a text must be specific enough. One
        // that matches nothing throws an exception.
        string[] bans = [.. names.Select(name => lines.First(line => line.Contains(name)))];
        File.WriteAllLines(BanList, bans);
        // The log keeps old messages. If the same line was banned before, this returns at once,
        // and the caller has to wait for the new ban itself.
        Assert.True(
            SpinWait.SpinUntil(() => bans.All(ban => hub.Log.Contains($"Shut out: {ban}")), TimeSpan.FromMinutes(1))
        );
    }

    /// <summary>
    /// Downloads a board as the given client, or signs in as Mira. The reply is delivered while
    /// frames are played, so without them the entries would stay null and the method would throw.
    /// </summary>
    BoardEntry[] EntriesOf(string board, HubClient? reader = null)
    {
        BoardEntry[]? entries = null;
        (reader ?? hub.SignIn("Mira")).DownloadScores(new(board), 1, 10, page => entries = page?.Entries);
        game.PlayFrames(3);
        return entries ?? throw new IOException("The board did not come.");
    }

    /// <summary>
    /// Asks the hub's web page directly, so the result doesn't depend on the scenario browser or on
    /// what the game has stored.
    /// </summary>
    IEnumerable<string?> TitlesInTheStore()
    {
        using var web = new HttpClient();
        string page = web.GetStringAsync($"{hub.Root}/scenarios").Result;
        return Json.FromJson<VantorUGC.ScenarioMetaDataResponse>(page).scenarioMetaDataArray.Select(it => it.title);
    }
}
