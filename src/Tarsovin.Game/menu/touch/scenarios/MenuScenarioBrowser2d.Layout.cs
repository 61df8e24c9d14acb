/*
 * Builds the widget tree of the touch scenario browser once, in the constructor. The tab buttons
 * lead to the tab handlers; the left panel holds the scrolling list and the right one the details
 * of the selected scenario. Several readonly fields are assigned in the middle of the layout
 * expressions, where the widget is also placed. Texts, visibility and button states are set later
 * by ReloadGui, UpdateDetailsPanel and UpdatePlayDownloadUI.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;

namespace vantor.menu;

public partial class MenuScenarioBrowser2d
{
    public readonly Label scenarioDetails = Theme.Caption();
    public readonly Widget tabs;
    public readonly Widget rightPanel;
    public readonly Button playButton;
    public readonly Button reportButton;
    public readonly Button deleteButton;
    public readonly Shields shields = new(48);

    /// <summary>
    /// ReloadGui goes through this map to mark the button whose key equals displayType, so a new
    /// tab needs an entry here as well as a handler.
    /// </summary>
    readonly Dictionary<BrowserListType, Button> tabButtons;
    readonly ScrollView briefing;

    public MenuScenarioBrowser2d(DoZOR2d mainMenu, MenuScenarioSearch2d searchScreen)
        : base(mainMenu)
    {
        (this.mainMenu, this.searchScreen) = (mainMenu, searchScreen);
        tabButtons = new()
        {
            [Official] = Theme.Tab(new Button(), "Official").OnClick(OnOfficialTab),
            [Subscribed] = Theme.Tab(new Button(), "Downloaded").OnClick(OnDownloadedTab),
            [New] = Theme.Tab(new Button(), "New").OnClick(OnNewTab),
            [Search] = Theme.Tab(new Button(), "Search").OnClick(OnSearchTab),
        };
        // The tabs start inactive. ReloadGui decides whether there is more than the official list
        // to offer.
        tabs = Row(tabButtons.Values).Gap(16).Inactive();
        leftPanel.Containing(scroller.scroller.Gap(12).Pad(ScenarioBrowserItem2d.SelectionGrowth, 0, 32, 0).Grow());
        rightPanel = Theme.Paper(
            Row(
                    preview.Size(336, 224).Set(image => image.Radius = Theme.Corner),
                    Column(title, scenarioDetails, shields).Gap(8).Width(0).Grow()
                )
                .Gap(24)
                .AlignMiddle(),
            briefing = Theme.Scroll(description).Pad(0, 0, 24, 0).Grow()
        );

        Stack(
                Theme.TouchPage(
                    Row(Theme.Title("Scenarios").Grow(), tabs).AlignMiddle(),
                    OnBack,
                    Row(
                            TouchLook.Share(Theme.Panel(leftPanel.Grow(), EmptyPanel()).Pad(16)),
                            rightPanel.Pad(24).Gap(16).Width(1000)
                        )
                        .Gap(TouchLook.Gap),
                    reportButton = Theme.QuietButton("Report", GoReport, MaterialIconKind.FlagOutline),
                    deleteButton = Theme.DangerButton("Delete", GoDelete, MaterialIconKind.Delete),
                    playButton = Theme.ThumbButton("Play", GoPlay)
                )
            )
            .Fill()
            .With(this);
    }
}
