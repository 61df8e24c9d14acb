/*
 * Checks the fallbacks of game services, the observer list and the resource cache. NoGame
 * overrides nothing, so its answers are those of the base class. Bell makes Notify callable from a
 * test, and Ear collects what it hears.
 */
namespace Tarsovin.Foundation.Tests;

public class ServiceTests : HostedTest
{
    sealed class NoGame() : FoundationServices(isInitialised: false);

    sealed class Bell : Subject
    {
        public void Ring(string news) => Notify(news);
    }

    sealed class Ear : List<string>, IObserver
    {
        public void OnNotify(string id) => Add(id);
    }

    [Fact]
    public void A_service_that_the_game_has_not_provided_logs_an_error_and_returns_a_default_value()
    {
        var services = new NoGame();
        // English is a regular default here and not a missing service, so no error is logged.
        Assert.Equal([Locale.EN], services.GetAvailableLanguages());
        Assert.Empty(errors);

        Assert.Equal((null, ""), (services.GetUserPreferredLanguage(), services.GetClickSound()));
        Assert.IsType<DefaultLocalizer>(Assert.Single(services.GetLocalizers(Locale.EN)));
        // The text between the first quotes of each error is the name of the method, in the order
        // of the calls above.
        Assert.Equal(
            ["GetUserPreferredLanguage", "GetClickSound", "GetLocalizers"],
            errors.Select(line => line.Split('\'')[1])
        );
    }

    [Fact]
    public void An_observer_that_has_subscribed_twice_is_notified_only_once_until_it_unsubscribes()
    {
        var (bell, ear) = (new Bell(), new Ear());
        // RAAI subscribes at once and unsubscribes at the end of the block. One Unsubscribe is
        // enough despite the second Subscribe, because the duplicate was not added.
        using (new RAAI(() => bell.Subscribe(ear), () => bell.Unsubscribe(ear)))
        {
            bell.Subscribe(ear);
            bell.Ring("early");
        }
        bell.Ring("late");

        Assert.Equal(["early"], ear);
        Assert.EndsWith("duplicate observer to Subject", Assert.Single(lines));
    }

    [Fact]
    public void The_resource_cache_remembers_missing_resources_and_supports_only_its_own_types()
    {
        Assert.Null(ResourcesCache.Load<Picture>("cached/late"));
        Resources.Provide<Picture>(path => path.StartsWith("cached/") ? Picture.Drawn(8, 8, _ => { }) : null);

        // The provider could deliver this picture now, but the failed first load is remembered.
        Assert.Null(ResourcesCache.Load<Picture>("cached/late"));
        Assert.NotNull(ResourcesCache.Load<Picture>("cached/early"));
        Assert.Null(ResourcesCache.Load<Model>("cached/early"));
        Assert.Contains("No cache exsists for type", lines[^1]);
    }
}
