/*
 * Replays written histories of wins and synchronisations on several simulated computers and checks
 * that they all reach the same totals. Each event boots the game on that computer's own folder,
 * acts and saves, so only the folders and the shared slot carry state to the next event. Happen
 * turns the words of an event into actions, and Run gives them a booted game. At the end each
 * computer that acted synchronises once more and must show every win exactly once.
 */
namespace Tarsovin.Game.Tests.Online;

/// <summary>One player's computers, which share a cloud slot but are not always connected.</summary>
public sealed class LifetimeTotalsTests : IDisposable
{
    readonly DirectoryInfo room = Directory.CreateTempSubdirectory("computers");
    byte[] slot = [];

    static CloudSettings Cloud => App.sharedSettings.cloud;

    public void Dispose() => room.Delete(recursive: true);

    /// <summary>
    /// In the second row both computers share one win, then A adds one and B two, so both must show
    /// 4. Adding the slot's total to the local one would count the shared win twice.
    /// </summary>
    [Theory]
    [InlineData("A wins, B wins, A syncs, B syncs", 2)]
    [InlineData("A wins, A syncs, B syncs, A wins, B wins, B wins, B syncs, A syncs", 4)]
    [InlineData("A wins, A syncs, A syncs, B syncs, B reads, B syncs, A reads, A reads, A syncs", 1)]
    [InlineData("A wins, B wins, C wins, C syncs, B syncs, A syncs, C wins, B wins, B syncs, C syncs", 5)]
    [InlineData("A wins, A syncs, B wins and reads, A wins and reads, A syncs, B syncs", 3)]
    // The copy already contains what the first has counted.
    [InlineData("A wins, A syncs, A copies to B, A wins, B wins, B wins, A syncs, B syncs", 4)]
    // Both had the same game in their records before the upgrade.
    [InlineData("A won before, A copies to B, A wins, B wins, A syncs, B syncs", 3)]
    [InlineData("A wins, A syncs, B syncs, B won before, B syncs, A wins, A syncs", 3)]
    public void Each_win_counts_once_in_whichever_order_the_computers_play_and_synchronise(string events, int wins)
    {
        foreach (string[] words in events.Split(", ").Select(it => it.Split(' ')))
            Happen(words[0], words[1..]);

        // Computers are named by one letter, and one that only receives a copy is not checked.
        foreach (string computer in events.Split(", ").Select(it => it[..1]).Distinct())
        {
            Happen(computer, ["syncs"]);
            Run(computer, () => Assert.Equal((wins, wins, 100 * wins, 90), Totals()));
        }

        static (int, int, float, int) Totals() =>
            (Cloud.games_won, Launcher.Khost.gamesWon, Cloud.total_money_spent, Cloud.best_campaign_time);
    }

    void Happen(string computer, string[] events)
    {
        if (events is ["copies", "to", var other])
            CopyFolder(FolderOf(computer), FolderOf(other));
        else if (events is ["won", "before"])
            WinWithOlderVersion(computer);
        else
            Run(
                computer,
                () =>
                {
                    // The actions run in this order however the text names them, and a word such
                    // as "and" is ignored.
                    if (events.Contains("wins"))
                        Win();
                    if (events.Contains("reads"))
                        Read();
                    if (events.Contains("syncs"))
                        Synchronise();
                }
            );
    }

    static void CopyFolder(string folder, string copy)
    {
        Directory.CreateDirectory(copy);
        // File.Copy throws if the target exists, so the receiving computer must not have files of
        // these names yet.
        foreach (string file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
    }

    // The older version writes the new totals without the shares.
    void WinWithOlderVersion(string computer)
    {
        byte[] settings = [];
        Run(
            computer,
            () =>
            {
                Win();
                // Captured before Run saves and written after Run has ended, because Run's own
                // save would otherwise replace the file.
                settings = new CryptFile().EncryptData(Json.ToJson(App.sharedSettings));
            }
        );
        File.WriteAllBytes(Path.Combine(FolderOf(computer), Constants.GameSettingsFile), settings);
    }

    string FolderOf(string computer) => Path.Combine(room.FullName, computer);

    void Run(string computer, Action action)
    {
        using var host = new HeadlessHost(FolderOf(computer));
        App.Boot();
        action();
        App.sharedSettings.Save();
    }

    static void Win()
    {
        Cloud.games_won++;
        Launcher.Khost.gamesWon++;
        Cloud.total_money_spent += 100;
        Cloud.best_campaign_time = 90;
    }

    void Read() => AndroidSync.DeserializeAndSyncByte(slot);

    void Synchronise()
    {
        // Merging the slot first keeps the other computers' wins, which would be lost if the slot
        // were overwritten unread.
        Read();
        Cloud.SaveToCloud();
        slot = AndroidSync.SerializeNativeCloud();
    }
}
