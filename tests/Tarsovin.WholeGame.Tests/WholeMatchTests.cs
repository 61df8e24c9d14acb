/*
 * Each test runs one match through Autoplay.Run, which returns a report per player, and checks the
 * results and the kinds of exchange that took place.
 */
using System.Threading.Tasks;

namespace Tarsovin.WholeGame.Tests;

/// <summary>Plays a match between two processes on a real hub, from the home screen to the result.</summary>
public class WholeMatchTests
{
    [Fact]
    public async Task Two_partners_finish_a_coop_match_despite_an_interrupted_connection()
    {
        var players = await Autoplay.Run("--mode coop --difficulty 0 --seed 6 --cut 20");

        Assert.Equal(["won", "won"], players.Select(player => player.Result));
        Assert.All(players, player => Assert.Contains("lossWindow", ExchangesOf(player)));
        // One partner with this exchange is enough, unlike the one above.
        Assert.Contains("garrison", players.SelectMany(ExchangesOf));
    }

    [Fact]
    public async Task Two_opponents_finish_a_versus_match_over_a_slow_connection()
    {
        var players = await Autoplay.Run("--mode versus --difficulty 3 --delay 200");

        // Either opponent may win, so the results are sorted first.
        Assert.Equal(["lost", "won"], players.Select(player => player.Result).Order());
        Assert.All(players, player => Assert.Empty(new[] { "camp", "deployment" }.Except(ExchangesOf(player))));
    }

    /// <summary>
    /// A report without exchanges gives an empty sequence, so the assertions fail instead of
    /// throwing on null.
    /// </summary>
    static IEnumerable<string> ExchangesOf(GameReport player) => player.Exchanges?.Keys ?? [];
}
