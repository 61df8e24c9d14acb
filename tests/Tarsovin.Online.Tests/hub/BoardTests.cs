using Tarsovin.Hub.Protocol;
using static vantor.engine.SteamLeaderboard;

namespace Tarsovin.Online.Tests;

public sealed class BoardTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly LocalHub hub = fixture.Hub;
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_hub_has_a_board_for_each_region_that_uploads_to_one() =>
        Assert.Equal(Launcher.All.Select(map => map.HighScoreIdent).Where(name => name != ""), Boards.Regions);

    [Theory]
    [InlineData("scores_herat", 900)]
    [InlineData(Boards.Versus, 700)]
    public void A_lower_score_replaces_a_rank_but_not_a_high_score(string board, int kept)
    {
        Platform.SetStat(TrackedStats.VERSUS_RANK, 700);
        hub.SignIn("Mira");
        App.UploadScore(new("", "", 900), board);
        App.UploadScore(new("", "", 700), board);

        var row = Assert.Single(Download(new(board, BoardDataType.MultiplayerVersus)).highScoreEntries);

        Assert.Equal(("Mira", kept, kept), (row.operation, row.score, Platform.BestScore(board)));
    }

    [Fact]
    public void Scores_that_were_made_offline_are_shown_and_uploaded_later_with_their_details()
    {
        var friend = ScriptedPeer.Create(hub, "Tomas").Host(isPublic: true);
        ulong partner = friend.Id;
        hub.SignIn("Mira").Lobbies.JoinLobby(friend.Lobbies.Current);
        friend.AwaitReplies();
        SteamManager.SignOut();
        App.UploadScore(new("", "", 500, govID: 7, seed: 123400), "CHALLENGE_NORMAL");
        App.UploadScore(new("", "", 100, govID: 2, seed: 123500), "CHALLENGE_NORMAL");
        App.UploadScore(new("", "", 300, partner), Boards.Coop[1]);
        AssertTheBoards(SteamManager.Profile.Name);

        game.Restart();
        hub.SignIn("Mira");
        AssertTheBoards("Mira");
        Assert.Equal("Tomas", SteamManager.Hub.NameOf(partner));

        void AssertTheBoards(string name)
        {
            foreach (var (seed, score, governor) in new[] { (123400, 500, 7), (123500, 100, 2) })
            {
                var week = Download(new("CHALLENGE_NORMAL", BoardDataType.Challenge) { Seed = seed });
                var row = Assert.Single(week.highScoreEntries);
                Assert.Equal((name, score, governor, seed), (row.operation, row.score, row.govID, row.seed));
            }
            var coop = Download(new(Boards.Coop[1], BoardDataType.MultiplayerCoop));
            Assert.Equal(partner, Assert.Single(coop.highScoreEntries).otherPlayerSteamId);
        }
    }

    [Theory]
    [InlineData(true, "no_such_board")]
    [InlineData(false, "scores_khost")]
    public void A_leaderboard_that_cannot_be_loaded_is_reported_and_the_next_one_is_loaded(bool isHubUp, string name)
    {
        SteamManager.Profile.Address = isHubUp ? hub.Address : "127.0.0.1:1";
        int answers = 0;
        var touch = new ScoreBoardSync("KHOST", name) { next = () => answers++ };
        var desktop = new SteamLeaderboard(name, BoardDataType.MapScore) { OnFail = () => answers++ };

        touch.Load();
        desktop.Init();
        game.PlayFrames(5);

        Assert.Equal((2, true), (answers, touch.failed));
    }

    [Fact]
    public void Another_player_reads_the_statistics_that_were_stored()
    {
        Platform.SetStat(TrackedStats.COOP_RANK, 4);
        ulong id = hub.SignIn("Mira").LocalId;
        Platform.SetStat(TrackedStats.VERSUS_WIN_COUNT, 9);
        Platform.StoreStats();
        var other = hub.AddPlayer("Tomas");
        Assert.Null(other.GetUserStat(id, TrackedStats.COOP_RANK));

        other.RequestUserStats(id);
        other.RequestUserStats(ulong.MaxValue, Assert.False);
        game.PlayFrames(3);

        string[] names = [TrackedStats.COOP_RANK, TrackedStats.VERSUS_WIN_COUNT, TrackedStats.VERSUS_RANK];
        Assert.Equal([4, 9, 1500], names.Select(name => other.GetUserStat(id, name)));
    }

    SteamLeaderboard Download(SteamLeaderboard board)
    {
        bool isDone = false;
        board.OnInitalise = () => board.DownloadScores(0, 10);
        board.OnDownload = () => isDone = true;
        board.Init();
        Assert.True(game.Host.StepUntil(() => isDone, 1));
        return board;
    }
}
