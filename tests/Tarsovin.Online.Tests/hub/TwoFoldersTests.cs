namespace Tarsovin.Online.Tests;

/// <summary>Two data folders that take turns at one hub.</summary>
public sealed class TwoFoldersTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly LocalHub hub = fixture.Hub;
    readonly TestGame game = TestGame.Boot();
    readonly DirectoryInfo shelf = Directory.CreateTempSubdirectory("shelf");

    static CloudSettings Cloud => App.sharedSettings.cloud;

    public void Dispose()
    {
        game.Dispose();
        shelf.Delete(recursive: true);
    }

    [Fact]
    public void Each_finishes_a_game_and_sees_both_names_in_order()
    {
        hub.SignIn("Mira");
        Finish(won: false);
        SwapFolders();
        hub.SignIn("Tomas");
        Finish(won: true);

        Assert.Equal([("Tomas", true), ("Mira", false)], Board());
        SwapFolders();
        Assert.Equal([("Tomas", false), ("Mira", true)], Board());
    }

    [Fact]
    public void With_one_identity_both_end_with_the_merged_statistics()
    {
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        (Cloud.games_won, Cloud.games_lost) = (5, 1);
        Sync();

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        (Cloud.games_won, Cloud.games_lost) = (2, 9);
        Sync();
        Assert.Equal((5, 9), (Cloud.games_won, Cloud.games_lost));

        SwapFolders();
        Assert.Equal((5, 1), (Cloud.games_won, Cloud.games_lost));
        Sync();
        Assert.Equal((5, 9), (Cloud.games_won, Cloud.games_lost));
    }

    [Fact]
    public void Signing_in_on_a_second_computer_brings_what_was_won_on_the_first_and_keeps_the_latest_rank()
    {
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        Cloud.unlockables.Add(3);
        Play(rank: 1446);
        Sync();

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        Assert.Equal(1446, RankAfterSigningIn());
        Assert.Equal([3], Cloud.unlockables);
        Play(rank: 1388);

        SwapFolders();
        Assert.Equal(1388, RankAfterSigningIn());

        static void Play(int rank)
        {
            Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
            Platform.StoreStats();
        }

        int RankAfterSigningIn()
        {
            hub.SignIn("Mira");
            game.PlayFrames(5);
            return Platform.GetStat(TrackedStats.VERSUS_RANK);
        }
    }

    void Sync()
    {
        App.sharedSettings.Save();
        AndroidSync.displayPopups = false;
        AndroidSync.SyncGameFile(upload: false);
        game.PlayFrames(30);
    }

    void Finish(bool won)
    {
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        var world = game.PlayTurns(2).World;
        Simulator.gameturn = 100;
        world.playerScoreCard = new ScoreCard(won, world.simulation, world, 0, ScoreCard.CustomReason.Debug);
        game.PlayUntil(() => world.IsGameOver, seconds: 30).PlayFrames(90);
    }

    List<(string, bool)> Board()
    {
        var player = new MenuPlayer(game.Host).OpenMenu().Settle();
        player.Menu.GoForward(player.Menu.highScore);
        return [.. player.Settle().Menu.highScore.lines.Select(line => (line.Player.Name, line.IsOwn))];
    }

    void SwapFolders(Action? then = null)
    {
        var (active, resting, passing) = (
            Application.DataFolder,
            Path.Combine(shelf.FullName, "a"),
            Path.Combine(shelf.FullName, "b")
        );
        game.Restart(() =>
        {
            Directory.Move(active, passing);
            Directory.Move(Directory.CreateDirectory(resting).FullName, active);
            Directory.Move(passing, resting);
            then?.Invoke();
        });
    }
}
