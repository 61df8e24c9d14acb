/*
 * Plays whole games through the autoplay command and compares their reports. Autoplay.Run itself
 * fails on an error, a missing report or an unfinished game, so tests that just await it still
 * check something. The last two tests compare state hashes to show that a seed determines the
 * game, across processes and within one.
 */
using System.Threading.Tasks;

namespace Tarsovin.WholeGame.Tests;

public class WholeGameTests
{
    [Fact]
    public async Task Every_map_plays_to_its_end()
    {
        var games = await Autoplay.Run("--map all");

        // Sorting both sides ignores the order of play but still catches a map that is missing or
        // played twice.
        Assert.Equal(Launcher.All.Select(map => map.ident).Order(), games.Select(game => game.Map).Order());
    }

    [Fact]
    public Task A_touch_game_a_challenge_and_an_official_scenario_play_to_their_ends() =>
        Task.WhenAll(
            Autoplay.Run("--touch --difficulty 0"),
            Autoplay.Run("--mode challenge --seed 1409"),
            Autoplay.Run("--scenario ImmortalFortress --difficulty 0")
        );

    [Fact]
    public async Task The_sensible_automatic_player_wins_on_Casual_and_an_idle_one_loses()
    {
        var games = await Task.WhenAll(Autoplay.Run("--difficulty 0"), Autoplay.Run("--strategy idle"));

        // Task.WhenAll keeps the order of its tasks, so "won" belongs to the Casual game.
        Assert.Equal(["won", "lost"], games.Select(only => only.Single().Result));
    }

    // The three special maps save additional data: for a dam, for poppy fields and for wells.
    [Fact]
    public Task Every_save_is_identical_after_loading_and_the_game_can_be_played_to_its_end() =>
        Task.WhenAll(
            new[] { Launcher.AzureDam, Launcher.OpiumTrail, Launcher.BlackGold }.Select(map =>
                Autoplay.Run($"--map {map.ident} --difficulty 0 --reload-every 25")
            )
        );

    [Fact]
    public async Task A_seed_gives_the_same_game_in_every_process()
    {
        var games = await Task.WhenAll(new[] { 3, 3, 3, 4 }.Select(seed => Autoplay.Run($"--seed {seed}")));
        var hashes = games.Select(only => only.Single().StateHash).ToArray();

        Assert.Single(hashes[..3].Distinct());
        // Without a different seed, a hash that never changes would pass.
        Assert.NotEqual(hashes[0], hashes[3]);
    }

    [Fact]
    public async Task A_later_game_of_a_process_is_the_same_as_its_first()
    {
        var alone = (await Autoplay.Run("--seed 3")).Single();

        // The second game would differ if the first left state behind in the process. The map and
        // the plan's defaults must match those of the command above.
        string[] hashes =
        [
            .. Enumerable.Range(0, 2).Select(_ => AutomaticGame.Play(new(Launcher.FloodPlains, 3)).StateHash),
        ];

        Assert.Equal([alone.StateHash, alone.StateHash], hashes);
    }
}
