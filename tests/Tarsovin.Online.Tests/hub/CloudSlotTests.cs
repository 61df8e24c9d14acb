using System.Text.Json;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

public sealed class CloudSlotTests : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly TestGame game = TestGame.Boot();
    readonly HubClient otherComputer;

    public CloudSlotTests(LocalHubFixture fixture)
    {
        fixture.Hub.SignIn("Mira");
        otherComputer = HubClient.Create(HubProfile.Read(Application.DataFolder));
        AndroidSync.displayPopups = false;
        (Cloud.games_won, Cloud.games_lost) = (5, 2);
        game.PlayFrames(30);
    }

    static CloudSettings Cloud => App.sharedSettings.cloud;

    public void Dispose() => game.Dispose();

    // The other computer can write before any step of the synchronisation. Its data must never be lost.
    [Fact]
    public void Two_computers_that_synchronise_at_the_same_time_lose_no_data()
    {
        for (int headStart = 0; headStart < 10; headStart++)
        {
            // A second synchronisation can begin before the first has ended.
            AndroidSync.SyncGameFile(upload: false);
            AndroidSync.SyncGameFile(upload: false);
            game.PlayFrames(headStart);
            WriteFromElsewhere($"id.round{headStart}", 7);
            game.PlayFrames(30);
        }
        AndroidSync.SyncGameFile(upload: false);
        game.PlayFrames(30);

        var slot = Values(ReadSlot());
        Assert.All(
            Enumerable.Range(0, 10),
            round => Assert.Equal((7, 7), (slot[$"id.round{round}"], Cloud.GetInt($"round{round}")))
        );
        Assert.Equal((5, 2), (slot["games_won"], slot["games_lost"]));
    }

    [Fact]
    public void Games_won_on_two_computers_in_turn_are_all_counted_although_a_page_stays_open()
    {
        new MenuPlayer(game.Host).OpenMenu().Click("Multiplayer", "Versus").Settle();
        WriteFromElsewhere("games_won", 6);
        long version = ReadSlot().Version;
        game.PlayFrames(30);
        Assert.Equal((6, version), (Cloud.games_won, ReadSlot().Version));

        Cloud.games_won++;
        AndroidSync.SyncGameFile(upload: false);
        game.PlayFrames(30);
        Assert.Equal(7, Values(ReadSlot())["games_won"]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_upload_after_a_failed_download_loses_no_data(bool opens)
    {
        WriteFromElsewhere("games_won", 12);
        Cloud.games_lost = 8;
        Platform.SavedGames = new Unreadable(new HubSavedGames(SteamManager.Hub), opens);
        new MenuPlayer(game.Host).OpenMenu();
        AndroidSync.displayPopups = true;

        AndroidSync.SyncGameFile(upload: false);
        game.PlayFrames(30);

        var slot = Values(ReadSlot());
        Assert.Equal((12, 8), (slot["games_won"], slot["games_lost"]));
        Assert.Contains(
            Scenes.FindAll<MenuPopup>(),
            popup => popup.description.Text.Contains("Unable to open game data for download")
        );
    }

    static Dictionary<string, long> Values(CloudSlot slot) =>
        slot.Bytes is [] ? [] : JsonSerializer.Deserialize<AndroidSync.CloudDataStruct>(slot.Bytes)?.cloudLong ?? [];

    CloudSlot ReadSlot()
    {
        CloudSlot? slot = null;
        otherComputer.Ask(hub => hub.ReadSlot(), read => slot = read);
        game.Host.StepUntil(() => slot != null, 1);
        return Assert.IsType<CloudSlot>(slot);
    }

    void WriteFromElsewhere(string key, long value)
    {
        SlotReceipt? receipt = null;
        otherComputer.Ask(
            async hub =>
            {
                SlotReceipt? last = new(false, await hub.ReadSlot());
                while (last is { Written: false })
                {
                    var merged = new AndroidSync.CloudDataStruct(new(Values(last.Slot)) { [key] = value }, [], []);
                    last = await hub.WriteSlot(last.Slot with { Bytes = JsonSerializer.SerializeToUtf8Bytes(merged) });
                }
                return last;
            },
            answer => receipt = answer
        );
        Assert.True(game.Host.StepUntil(() => receipt != null, 1));
    }

    /// <summary>A slot that cannot be read, or not even opened for the download. An upload succeeds.</summary>
    sealed class Unreadable(ISavedGameClient real, bool opens) : ISavedGameClient
    {
        public void Open(
            string slot,
            bool networkOnly,
            ISavedGameClient.Conflict onConflict,
            Action<SavedGameStatus> onOpened
        ) =>
            real.Open(
                slot,
                networkOnly,
                onConflict,
                status => onOpened(opens || !networkOnly ? status : SavedGameStatus.TimeoutError)
            );

        public void Read(string slot, Action<SavedGameStatus, byte[]> onRead) =>
            onRead(SavedGameStatus.TimeoutError, []);

        public void Commit(string slot, byte[] data, Action<SavedGameStatus> onCommitted) =>
            real.Commit(slot, data, onCommitted);
    }
}
