using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

partial class Tour
{
    static readonly string[] Rivals =
    [
        .. from first in new[] { "Amber", "Quiet", "Lucky", "Iron", "Dusty", "Northern" }
        from second in new[]
        {
            "Heron",
            "Surveyor",
            "Fox",
            "Lantern",
            "Envoy",
            "Mule",
            "Quartermaster",
            "Poplar",
            "Kite",
            "Well",
        }
        orderby StableHash.Of(first + second)
        select $"{first} {second}",
    ];

    void SigningInAndLeaderboards()
    {
        using var hub = new LocalHub();
        host.WaitsForNetwork = true;
        StageScores(hub);
        File.WriteAllText(
            Path.Combine(hub.DataFolder, "news.json"),
            """{"scrollers": [{"scrollbar": "Co-op evening this Friday at eight: bring a friend."}]}"""
        );

        Show("Statistics", "own scores");
        Show("Sign in", "sign in");
        SubmitAddress("127.0.0.1:1");
        Shoot("wrong address");
        SubmitAddress(hub.Address);
        Shoot("full");
        player.Press(Key.RightArrow).Press(Key.RightArrow);
        Shoot("last page");
        ShowEach("board", "Speed Run", "Challenge");
        Show("Multiplayer", "empty");
        Menu.highScore.ShowMultiplayerTab(coop: true);
        player.Settle();
        Shoot("co-op");
        Back();
        host.Step(120);
        Shoot("news");
        Peek("Settings");

        hub.Kill();
        Show("Statistics", "failed");
        SteamManager.SignOut();
    }

    void StageScores(LocalHub hub)
    {
        ulong partner = 0;
        foreach (var (place, name) in Rivals.Index().Skip(1))
        {
            int score = 31_000 - 437 * place - place * place;
            partner = hub.Visit(
                name,
                new(Launcher.FloodPlains.HighScoreIdent, score, []),
                new(Boards.Challenges[0], score / 2, [place % Partner.All.Length, Menu.challengeManager.WeekSeed]),
                new(Boards.Coop[Difficulty.Normal], 60_000 - score, Boards.PartnerDetails(partner))
            );
        }
        SteamManager.Profile.Name = "Mira";
        App.UploadScore(new("", "", 29_104), Launcher.FloodPlains.HighScoreIdent);
        foreach (var (index, governor) in Partner.All.Take(3).Index())
            governor.SetBestSpeedrunForLevel(Launcher.FloodPlains, 412 - 37 * index);
    }

    void SubmitAddress(string address)
    {
        player.Fill(The<SignInPopup>().address, address).Press(Key.Return).Settle();
        RestPointer();
    }
}
