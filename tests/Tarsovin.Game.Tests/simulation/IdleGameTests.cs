/*
 * Plays whole games without any input, one for each map, until the score card appears. The loop
 * checks the state after each turn, and the asserts at the end check that the insurgency really
 * started, moved and overran a zone. The fixed seed makes a failure repeatable.
 */
using System.Reflection;

namespace Tarsovin.Game.Tests;

public class IdleGameTests
{
    public static TheoryData<string> Maps => [.. Launcher.All.Select(map => map.ident)];

    [Theory]
    [MemberData(nameof(Maps))]
    public void The_insurgency_wins_against_a_player_who_does_nothing(string ident)
    {
        using var game = TestGame.Start(Launcher.All.Single(map => map.ident == ident), seed: 3);
        var (world, global) = (game.World, game.World.simulation);
        world.simulator.SetSpeedInterval(Simulator.GameSpeed.Uber);
        bool hasWalked = false;

        // The limit ends a game that nobody wins, and the missing score card then fails the test.
        while (world.playerScoreCard == null && game.Turn < 1000)
        {
            game.PlayTurns(1);
            // Travelling is momentary, so it is collected over the turns.
            hasWalked |= global.rebel_rebel_traveling > 0;
            Assert.False(world.dotsystem.RunSelfCheck("idle game"));
            if (game.Turn % 10 == 0)
                Assert.Empty(world.zones.SelectMany(zone => NonFinite(zone.local)).Concat(NonFinite(global)));
        }

        Assert.NotNull(world.playerScoreCard);
        Assert.True(global.stability < global.stability_target);
        Assert.True(global.insurgency_started && hasWalked);
        Assert.NotEqual(0, global.num_rebel_base_ever);
        Assert.Contains(world.zones, zone => zone.local.times_overrun_by_rebels > 0);
    }

    /// <summary>
    /// Names the fields that hold NaN or infinity. It looks at plain float fields and does not
    /// descend into arrays or nested objects.
    /// </summary>
    static IEnumerable<string> NonFinite(object state) =>
        state
            .GetType()
            .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => field.GetValue(state) is float value && !float.IsFinite(value))
            .Select(field => field.Name);
}
