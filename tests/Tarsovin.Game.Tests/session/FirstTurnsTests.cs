/*
 * Checks that a new game gets past its first turns and that a paused one hardly allocates.
 */
namespace Tarsovin.Game.Tests;

public class FirstTurnsTests
{
    [Fact]
    public void A_new_game_runs_once_the_headquarters_is_placed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(10);

        Assert.True(game.Turn >= 10);
        Assert.Equal(25, game.World.zones.Length);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_frame_of_a_paused_game_allocates_next_to_nothing(bool touch)
    {
        const int Frames = 100;
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(10);
        game.World.gameView.clock.OnPause();
        // These frames take the one-time allocations, such as first calls and caches, out of the
        // measurement.
        game.PlayFrames(Frames);

        long before = GC.GetAllocatedBytesForCurrentThread();
        game.PlayFrames(Frames);

        // Integer division rounds down, so up to 102,499 bytes in 100 frames pass.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0, 1024);
    }
}
