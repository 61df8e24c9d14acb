/*
 * Sends a seeded outing through the game on two errands, with and without touch, and expects that
 * two ways home were recorded.
 */
namespace Tarsovin.Online.Tests;

public class OutingTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_outing_leads_from_the_splash_screen_through_the_menus_and_home_again(bool touch)
    {
        using var game = TestGame.Boot(touch: touch);
        var seen = new Sightings();
        using var outing = new Outing(game.Driver, seed: 1, seen);

        outing.Roam(errands: 2);

        Assert.Equal(2, seen.Of("Use", "ways home"));
    }
}
