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
    public void A_service_that_only_the_game_can_give_is_reported_and_answered_neutrally()
    {
        var services = new NoGame();
        Assert.Equal([Locale.EN], services.GetAvailableLanguages());
        Assert.Empty(errors);

        Assert.Equal((null, ""), (services.GetUserPreferredLanguage(), services.GetClickSound()));
        Assert.IsType<DefaultLocalizer>(Assert.Single(services.GetLocalizers(Locale.EN)));
        Assert.Equal(
            ["GetUserPreferredLanguage", "GetClickSound", "GetLocalizers"],
            errors.Select(line => line.Split('\'')[1])
        );
    }

    [Fact]
    public void An_observer_hears_each_notice_once_while_it_is_subscribed()
    {
        var (bell, ear) = (new Bell(), new Ear());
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
    public void The_cache_remembers_a_miss_and_takes_only_its_own_kinds()
    {
        Assert.Null(ResourcesCache.Load<Picture>("cached/late"));
        Resources.Provide<Picture>(path => path.StartsWith("cached/") ? Picture.Drawn(8, 8, _ => { }) : null);

        Assert.Null(ResourcesCache.Load<Picture>("cached/late"));
        Assert.NotNull(ResourcesCache.Load<Picture>("cached/early"));
        Assert.Null(ResourcesCache.Load<Model>("cached/early"));
        Assert.Contains("No cache exsists for type", lines[^1]);
    }
}
