/*
 * Lets a seeded MonkeySession walk two menu paths, with and without touch, and reads from the
 * Coverage passed to it that the return home was counted twice.
 */
namespace Tarsovin.Playing.Tests;

public class MonkeySessionTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_can_go_from_the_splash_screen_through_the_menus_and_back_to_the_home_screen(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var seen = new Coverage();
        using var session = new MonkeySession(game.Driver, seed: 1, seen);

        session.Run(menuPaths: 2);

        Assert.Equal(2, seen.Of("Use", "returns to the home screen"));
    }
}
