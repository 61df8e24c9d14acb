/*
 * Checks which links the home screen offers and what they open, and that a failed account check
 * leaves the player there. Opened addresses are read from the host's list, so no browser is
 * involved.
 */
namespace Tarsovin.Game.Tests;

/// <summary>The links of the desktop home screen, and its check of the player's account.</summary>
public class HomeScreenTests
{
    const string Site = "https://example.org";

    /// <summary>
    /// The captions between the bars are clicked in turn, and the first is also the one that must
    /// be missing without an address. A null `opened` means that the contact screen appears and
    /// nothing is opened.
    /// </summary>
    [Theory]
    [InlineData("FACEBOOK_URL", "Facebook|Yes", Site)]
    [InlineData("TWITTER_URL", "Twitter|Yes", Site)]
    [InlineData("DISCORD_URL", "Discord|Yes", Site)]
    [InlineData("FEEDBACK_URL", "Campaign feedback|Yes", Site)]
    [InlineData("MORBALT_URL", "Morbalt|Get it Now!", Site)]
    [InlineData("LINK_URL", "Tarsovin: The Board Game|Get it Now!", Site + "/named?n=buyboardgame&l=en")]
    [InlineData("LINK_URL", "Tarsovin: The Board Game|More Information", Site + "/named?n=boardgame&l=en")]
    [InlineData("SUPPORT_URL", "Tarsovin|Share your thoughts", null)]
    public void A_link_is_visible_only_if_its_address_is_configured_and_opens_it(
        string setting,
        string path,
        string? opened
    )
    {
        using var game = TestGame.Boot();
        App.sharedSettings.selectedLanguageIdentifier = "en";
        var (player, clicks) = (new MenuPlayer(game.Host).OpenMenu(), path.Split('|'));
        Assert.Null(MenuPlayer.Find(clicks[0]));

        using var address = new TestAddress(setting, Site);
        // The menu is loaded again because the first one was opened before the address was set.
        var menu = player.OpenMenu().Click(clicks).Menu;

        Assert.Equal(opened, game.Host.OpenedUrls.SingleOrDefault());
        Assert.Same(opened == null ? menu.contact : menu.home, menu.Top);
    }

    [Fact]
    public void The_menu_stays_on_the_home_screen_if_an_account_cannot_be_verified()
    {
        using var game = TestGame.Boot().ExpectError("no answer");
        var player = new MenuPlayer(game.Host).OpenMenu();

        // Calls the error handler directly in place of a failed reply from the service.
        player.Menu.home.OnMultiplayerBanListError("no answer");

        Assert.True(MenuPlayer.Sees("Unable to validate account permissions"));
        Assert.Same(player.Menu.home, player.Settle().Click("Close").Menu.Top);
    }
}
