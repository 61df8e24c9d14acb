/*
 * Builds the touch window, with a row of four tabs above a stack of four cards, and wires each
 * tab's click to the method that switches to its card.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.game;

public partial class RegionWindow2d
{
    [SetsRequiredMembers]
    public RegionWindow2d()
    {
        // Must be created before the tabs, because NewTab hands this field to each of them.
        tabGroup = new TabGroup();
        var tabs = Row(
            worldTab = NewTab("Region", SwitchWorldOverview),
            statsTab = NewTab("Statistics", SwitchStats),
            securityTab = NewTab("Security", SwitchSecurity),
            authorityTab = NewTab("Reputation", SwitchAuthority)
        );
        var cards = Stack(
            worldOverview = new WorldOverview2d(),
            stats = new StatsCard(),
            security = new SecurityCard(),
            authority = new AuthorityCard()
        );
        Theme.Window(tabs.Gap(8).With(tabGroup), CloseWithSound, cards.Grow()).Named("RegionWindow").With(this);
    }

    Tab NewTab(string english, Action show) =>
        Theme.Tab(new Tab { tabGroup = tabGroup }, english).Set(tab => tab.OnClick += show);
}
