/*
 * Runs the scenario store end to end: a booted game and a Publisher account talk to a real hub
 * process state that the class fixture shares between tests. Each test gets a fresh instance, and
 * the constructor signs in, registers an author named after a unique word and prepares a draft
 * folder. Tests publish that folder through the author, look for it with Search, install it
 * through the game's workshop interface and compare what comes back. Search prefixes each query
 * with the unique word, and the author's name is what makes that word match. Game callbacks arrive
 * only while frames are stepped, so tests wait through Await or StepUntil.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Threading;
using SkiaSharp;
using Tarsovin.Hub.Protocol;
using static vantor.game.SteamUGCHandler;

namespace Tarsovin.Online.Tests;

public sealed class StoreTests : IClassFixture<LocalHubFixture>, IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the game is already booted when the
    /// constructor signs in and builds paths from Application.DataFolder.
    /// </summary>
    readonly TestGame game = TestGame.Boot();
    readonly LocalHub hub;
    readonly Publisher author;
    readonly string folder;

    // A unique word, so that each test finds only its own scenario on the shared hub.
    readonly string word = $"w{Guid.NewGuid():N}"[..12];

    /// <summary>
    /// Copies the sample into a folder of its own, so that a test can edit, link or enlarge files
    /// without changing the sample for the next one. The PublishItem file is deleted from the copy,
    /// so each draft starts without one.
    /// </summary>
    public StoreTests(LocalHubFixture fixture)
    {
        hub = fixture.Hub;
        hub.SignIn("Mira");
        author = Publisher.SignUp(hub.Root, word);
        folder = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "draft")).FullName;
        foreach (var file in new DirectoryInfo(Path.Combine(AppContext.BaseDirectory, "sample-scenario")).GetFiles())
            file.CopyTo(Path.Combine(folder, file.Name));
        File.Delete(Path.Combine(folder, PublishItem.filename));
        Describe("The Lean Year");
    }

    static SteamUGCHandler Workshop => SteamManager.Workshop.steamUGCHandler;
    /// <summary>
    /// Creates a new client at each access, so no state of a client carries over from one call to
    /// the next.
    /// </summary>
    static VantorUGC Store => new(Addresses.ServerRootURL, null);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With page 3 and 20 entries per page the query skips (3 - 1) * 20 = 40 entries, hence
    /// from=40. The empty tag is dropped before the others are joined with a comma, and escaping
    /// happens after the join: "a,b c" becomes a%2Cb+c.
    /// </summary>
    [Fact]
    public void A_query_contains_the_page_and_the_words_and_the_list_and_the_tags() =>
        Assert.Equal(
            "r/scenarios?count=20&full=1&search=a+b%26&from=40&tab=new&category=a%2Cb+c",
            new VantorUGC("r", null)
                .CreateScenariosQuery(VantorUGC.ScenarioListType.New, "a b&", 3, 20, tags: ["a", "", "b c"], full: true)
                .Url
        );

    /// <summary>
    /// The steps build on each other: publish, install, vote, update, then unpublish. The vote, the
    /// download count and the id of the first half are what the later checks compare against.
    /// </summary>
    [Fact]
    public void A_published_scenario_can_be_found_and_installed_and_rated_and_only_its_author_can_change_it()
    {
        Succeeds(author.Publish(folder));
        var item = Assert.Single(Search("LEAN"));
        ulong id = (ulong)item.uniqId;
        Assert.Single(Search(tags: item.tags?[0]));
        Assert.Empty(Search(tags: "Elsewhere"));
        var first = Install(id).meta;
        Assert.Equal("The Lean Year", first.title);

        // One vote for and one against give the score 0.5 expected below, while the game must
        // still report its own vote, 1, and not the sum. The single Install so far accounts for
        // the one download.
        Workshop.SetItemVote(id, 1);
        hub.AddPlayer("Tomas").Send(calls => calls.SetVote(item.uniqId, new(-1)));
        Assert.Equal(1, Await<int?>(done => Workshop.GetUGCUserPublishedItemVoteType(id, (vote, _, _) => done(vote))));
        Assert.Equal((word, 0.5f, 1), Search().Select(it => (it.author, it.score, it.numDownloaded)).Single());

        // The stranger uses the very same folder as the author, so only the account differs and
        // the refusal can't come from the content.
        var stranger = Publisher.SignUp(hub.Root, "not" + word);
        Assert.Equal("That scenario belongs to another account.", stranger.Publish(folder).GetLocalisedError());
        Assert.Contains("another account", stranger.Unpublish(folder).GetLocalisedError());

        // Leaves a stale temporary archive where an interrupted run could have left one.
        // Publishing must work in spite of it, and the cache must be empty at the end.
        File.WriteAllText(Path.Combine(Application.DataFolder, "cache", "tmpZip-draft.zip"), "left over");
        Describe("The Fat Year");
        string meta = Path.Combine(folder, MetaVariables.filename),
            written = File.ReadAllText(meta);
        // The reader is opened before publishing but reads only afterwards. It would show changed
        // text, or block the write, if publishing altered the draft's metadata in place.
        using var whoeverReadsItMeanwhile = File.OpenText(meta);
        Succeeds(author.Publish(folder));
        Assert.Equal(written, whoeverReadsItMeanwhile.ReadToEnd());
        // The same id proves that the second publication updates the entry. A new entry would
        // leave players subscribed to the old one.
        Assert.Equal(item.uniqId, Assert.Single(Search("fat")).uniqId);
        var second = Install(id).meta;
        Assert.Equal(("The Fat Year", true), (second.title, second.ticksLastSaved > first.ticksLastSaved));
        Assert.Empty(
            Directory.GetFiles(Path.Combine(Application.DataFolder, "cache"), "*", SearchOption.AllDirectories)
        );

        Succeeds(author.Unpublish(folder));
        Assert.Empty(Search());
        // After removal the author is told that the scenario is gone, yet a stranger is still
        // refused. The id therefore stays bound to its author and can't be taken over.
        Assert.Contains("no such scenario", author.Unpublish(folder).GetLocalisedError());
        Assert.Contains("another account", stranger.Publish(folder).GetLocalisedError());
        // A subscriber still gets the id and the author's name for a scenario that the store no
        // longer lists.
        var subscribed = Await<SteamWorkshop.QueryData>(done => Workshop.QueryFilteredUGCContent(1, done));
        Assert.Equal((id, word), (subscribed.body.ids.Single(), subscribed.meta[0].author));
        Assert.DoesNotContain(author.User.sessionId ?? "", hub.Log);
    }

    /// <summary>
    /// One entry has a path that leads out of the target folder, the other declares one byte more
    /// than the permitted unpacked size.
    /// </summary>
    [Theory]
    [InlineData("../outside", 1)]
    [InlineData("scenario/huge", ZipManager.MaxUnpackedBytes + 1)]
    public void A_download_that_cannot_be_extracted_does_not_replace_the_previous_version(string entry, long length)
    {
        Succeeds(author.Publish(folder));
        ulong id = (ulong)Assert.Single(Search()).uniqId;
        Install(id);
        // Overwrites the archive in the hub's own data folder, because publishing would build a
        // proper one. The download is thus the first step to meet the bad entry.
        File.WriteAllBytes(
            Path.Combine(hub.DataFolder, "scenarios", $"{id}.zip"),
            Archives.Of(("scenario/meta.json", 2), (entry, length))
        );

        var result = Await<Error<string>>(done => Coroutines.Start(Store.DownloadScenario($"{id}", it => done(it))));

        Assert.StartsWith("Failed to decompress", result.GetLocalisedError());
        Assert.Equal("The Lean Year", Load(id).meta.title);
        // A single entry means that the failed download has left no partly extracted folder beside
        // the installed version.
        Assert.Single(Directory.GetFileSystemEntries(VantorUGC.Root));
    }

    /// <summary>
    /// Simulates a reader with an open file handle. The handle shares reading and deletion but not
    /// writing, so an update has to replace the archive as a whole and can't write into it.
    /// </summary>
    [Fact]
    public void An_author_can_publish_an_update_during_a_download_or_a_backup()
    {
        Succeeds(author.Publish(folder));
        string archive = Path.Combine(hub.DataFolder, "scenarios", $"{Assert.Single(Search()).uniqId}.zip");
        using (Open(FileOptions.None))
            Succeeds(author.Publish(folder));

        // Windows opens a file for deletion while it replaces it.
        using (Open(FileOptions.DeleteOnClose))
            hub.Command("backup", Path.Combine(Application.DataFolder, "backup"));

        // Closing a handle that was opened with DeleteOnClose deletes the archive, which is why
        // the backup is the last step of the test.
        FileStream Open(FileOptions options) =>
            new(archive, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, 1, options);
    }

    /// <summary>
    /// A bad picture yields an error although the scenario itself is published, so the result alone
    /// doesn't tell whether the store has changed. The entry then has no icon URL until a valid
    /// picture is published.
    /// </summary>
    [Fact]
    public void An_icon_is_published_with_the_scenario_and_an_invalid_one_is_reported()
    {
        string icon = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "images")).FullName, "preview.png");
        File.WriteAllText(icon, "<script>");
        Assert.Contains("in the store, but not its picture", author.Publish(folder).GetLocalisedError());
        Assert.Equal("", Assert.Single(Search()).iconUrl);

        using (var png = Avatars.Of(1).ImageAt(1, 1).Encode())
            File.WriteAllBytes(icon, png.ToArray());
        Succeeds(author.Publish(folder));
        string? url = Assert.Single(Search()).iconUrl;

        var picture = Await<Error<Picture>>(done => Coroutines.Start(Store.GetIcon(url, it => done(it))));
        Assert.Equal(Avatars.SmallSize, picture.GetValue().Width);
    }

    [Fact]
    public void A_large_preview_is_reduced()
    {
        string images = Directory.CreateDirectory(Path.Combine(folder, "images")).FullName;
        using var noise = new SKBitmap(1200, 900);
        // Noise hardly compresses, which makes the PNG large, and the fixed seed gives the same
        // picture in each run. The expected size keeps the proportions: 1200 x 900 scaled by 1024
        // / 1200 is 1024 x 768.
        new Random(1).NextBytes(noise.GetPixelSpan());
        using (var png = noise.Encode(SKEncodedImageFormat.Png, 100))
            File.WriteAllBytes(Path.Combine(images, "preview.png"), png.ToArray());
        Succeeds(author.Publish(folder));
        string? url = Assert.Single(Search()).iconUrl;
        var picture = Await<Error<Picture>>(done => Coroutines.Start(Store.GetIcon(url, it => done(it))));
        Assert.Equal(new Vector2(1024, 768), picture.GetValue().Size);
    }

    [Fact]
    public void A_title_cannot_draw_over_the_other_rows_of_the_list()
    {
        // The doubled backslash puts the escape \n into the JSON, which the parser turns into a
        // line break. In the listed title the angle brackets are gone and the break is a space, so
        // neither markup nor a second line remains.
        Describe("<size=300>A\\nB");
        Succeeds(author.Publish(folder));
        Assert.Equal("size=300A B", Assert.Single(Search()).title);
    }

    [Fact]
    public void A_link_in_the_folder_does_not_publish_a_file_from_elsewhere()
    {
        string link = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "images")).FullName, "notes");
        // Points at a file outside the draft. The error must name the link, and the empty search
        // shows that nothing was published without it either. Windows needs special rights or
        // developer mode to create symbolic links.
        File.CreateSymbolicLink(link, Path.Combine(Application.DataFolder, "gamesettings.bin"));
        Assert.StartsWith($"{link} is a link", author.Publish(folder).GetLocalisedError());
        Assert.Empty(Search());

        File.Delete(link);
        Succeeds(author.Publish(folder));
    }

    [Fact]
    public void A_scenario_that_is_too_large_is_rejected_and_players_are_not_offered_an_update()
    {
        Succeeds(author.Publish(folder));
        string? date = Assert.Single(Search()).dateUpdated;
        // Random bytes don't compress, so this file alone fills the limit and the other entries
        // push the archive over it.
        File.WriteAllBytes(Path.Combine(folder, "noise.bin"), RandomNumberGenerator.GetBytes(HubLimits.ArchiveBytes));

        // The store shows times in seconds.
        Thread.Sleep(1000);
        Assert.Contains("a hub accepts up to 16 MB", author.Publish(folder).GetLocalisedError());

        // An unchanged date matters because a newer one would make the rejected upload look like
        // an update.
        Assert.Equal(date, Assert.Single(Search()).dateUpdated);
    }

    [Fact]
    public void An_account_requires_its_password_and_a_session_ends_when_it_is_replaced_or_logged_out()
    {
        var user = new Publisher(hub.Root);
        // The address and the password contain characters with a meaning in form data (&, =, + and
        // %), so a value that isn't escaped would arrive cut or altered.
        string email = $"a+b&{word}@example.org";
        Succeeds(user.Register(email, "x" + word, "p&ss w=rd+%"));
        Assert.Contains("taken", user.Register(email.ToUpperInvariant(), "y" + word, "12345678").GetLocalisedError());
        Assert.Contains("not valid", user.Publish(folder).GetLocalisedError());
        // Differs from the right password only in a space instead of the plus sign. It would be
        // accepted if the plus were decoded as a space on its way.
        Assert.Contains("wrong", user.LogIn(email, "p&ss w=rd %").GetLocalisedError());

        Succeeds(user.LogIn(email, "p&ss w=rd+%"));
        string? first = user.User.sessionId;
        // Extending replaces the session id. Both the replaced id and the one that was logged out
        // are tried again below, and neither may publish.
        Succeeds(Await<Error>(user.User.ExtendSession));
        string? second = user.User.sessionId;
        Succeeds(user.LogOut());
        Assert.Null(FoundationServices.sharedInstance.GetUserSettings().sessionId);

        foreach (string? spent in new[] { first, second })
        {
            user.User.sessionId = spent;
            Assert.Contains("Log in again", user.Publish(folder).GetLocalisedError());
        }
        Assert.Contains("no mail", Await<Error>(done => user.User.ResetPassword(email, done)).GetLocalisedError());

        using var log = new LogWatch();
        // Takes no callback, so the only sign of its outcome is a warning in the log. The watch
        // must exist before the call to catch it.
        user.User.ResendConfirmation(email);
        Assert.True(game.Host.StepUntil(() => log.Warnings.Exists(line => line.Contains("no mail"))));
    }

    [Fact]
    public void Connections_that_are_lost_during_a_request_are_no_errors_of_the_hub()
    {
        for (int times = 0; times < 20; times++)
        {
            // Resets the connection when it is disposed.
            using var line = new TcpClient { LingerState = new(true, 0) };
            line.Connect(IPEndPoint.Parse(hub.Address));
            // Announces 99 bytes but sends only the six of "email=", so the hub is still waiting
            // for the rest of the body when the connection is reset.
            line.GetStream()
                .Write("POST /tarsovin/register HTTP/1.1\r\nHost: hub\r\nContent-Length: 99\r\n\r\nemail="u8);
            Thread.Sleep(10);
        }
        // Search throws unless the hub answers, so this also proves that the hub still works after
        // the lost connections.
        Assert.Empty(Search());
        Assert.DoesNotContain("Error", hub.Log);
    }

    /// <summary>
    /// A successful result has no error text. Comparing the text rather than a flag makes a failed
    /// test print the reason.
    /// </summary>
    static void Succeeds(Error result) => Assert.Null(result.GetLocalisedError());

    /// <summary>
    /// The title is inserted without escaping, so callers must pass text that is valid inside a
    /// JSON string. Calling this again before a publication changes the title of the next version.
    /// </summary>
    void Describe(string title) =>
        File.WriteAllText(
            Path.Combine(folder, "meta.json"),
            $$"""{"title": "{{title}}", "category": 1, "preview": "preview.png"}"""
        );

    /// <summary>
    /// Throws with the hub's log if the query fails, so an empty list always means that nothing was
    /// found.
    /// </summary>
    List<VantorUGC.ScenarioServerMeta> Search(string text = "", string? tags = null) =>
        Await<SteamWorkshop.QueryData>(done =>
            Workshop.QueryAllUGCContent(QueryType.RankedByVote, done, 1, [tags ?? ""], $"{word} {text}")
        )
            is { response: EResult.OK } page
            ? page.meta
            : throw new IOException(hub.Log);

    /// <summary>
    /// Subscribing only starts the download. Frames are stepped until the state is exactly
    /// Installed, after which the files can be read.
    /// </summary>
    Scenario Install(ulong id)
    {
        Workshop.SubscribeItem(id);
        Assert.True(game.Host.StepUntil(() => Workshop.GetItemState(id) == ItemState.Installed, 1));
        return Load(id);
    }

    /// <summary>
    /// Reads the installed copy from disk without asking the hub, so a test can check which version
    /// has survived a failed download. The metadata must be loaded first because the scenario
    /// loader takes it as input.
    /// </summary>
    Scenario Load(ulong id)
    {
        var meta = new MetaVariables("scenario");
        Succeeds(ScenarioVariables.Run(meta.Load(VantorUGC.FolderOf(id))));
        return Await<Error<Scenario>>(done => new ScenarioLoader(VantorUGC.DownloadOf(id)).Load(meta, done)).GetValue();
    }

    /// <summary>
    /// Collects answers in a list instead of keeping the last one. Two more frames after the first
    /// answer give a second callback time to show up, and Single then fails on no answer as well as
    /// on more than one.
    /// </summary>
    T Await<T>(Action<Action<T>> begin)
    {
        List<T> answers = [];
        begin(answers.Add);
        game.Host.StepUntil(() => answers.Count > 0, 1);
        game.PlayFrames(2);
        return Assert.Single(answers);
    }
}
