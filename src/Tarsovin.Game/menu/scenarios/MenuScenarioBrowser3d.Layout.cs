/*
 * Builds the screen's widgets once, in the constructor, and connects their events to the methods
 * that act on them. The left side holds the tabs, the filters and the list, and the right side
 * stacks a hint and the panel of the chosen scenario. Widgets that are shown, hidden or filled
 * later are kept in fields. Changing a filter ends in ReloadGui, and ChosenTags reads the
 * dropdowns when the next query is made.
 */
namespace vantor.menu;

public partial class MenuScenarioBrowser3d
{
    public readonly TabStrip tabs;
    public readonly Label secondaryHeader = Theme.Overline();
    public readonly Widget rightPanel;
    public readonly Button playButton;
    public readonly Button updateButton;
    public readonly Button removeButton;
    public readonly Widget workshopInfo;
    public readonly Button voteup;
    public readonly Button votedown;
    public readonly Widget downloadIndicator = Row(Theme.Spinner(32), Theme.Text("Downloading")).Gap(16).Centered();
    public readonly Dropdown categoryDropdown;
    public readonly Dropdown languageDropdown;
    public readonly TextField textSearchField = Theme.Field("Search, then press Enter", maxLength: 60);
    public readonly Widget filterSearchParent;

    readonly Widget nothingSelected = Theme.Panel(
        Theme.EmptyState(MaterialIconKind.CursorDefaultClickOutline, "Choose a scenario to read its briefing.").Grow()
    );
    /// <summary>
    /// Holds both the hint and rightPanel, so that ShowList can hide the whole right side in one
    /// step.
    /// </summary>
    readonly Widget details;
    /// <summary>
    /// Kept so that OnScenarioSelect can scroll each new briefing back to its start.
    /// </summary>
    readonly ScrollView briefing;

    public MenuScenarioBrowser3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        this.mainMenu = mainMenu;
        // In the order of BrowserListType, whose values are used as the tabs' indices.
        Action[] handlers = [OnOfficialTab, OnSubscribedTab, OnPopularTab, OnNewTab, OnSearchTab, OnLocalFilesTab];
        tabs = Theme.Tabs(tab => handlers[tab](), "Official", "Subscribed", "Popular", "New", "Search", "Local");
        // The first category gives way to "Any Category", so a dropdown index is also the index in
        // scenarioCategories: 3 means scenarioCategories[3].
        categoryDropdown = Theme.Dropdown(
            scenarioCategories.Skip(1).Select(option => option.title ?? "").Prepend(Locale.T("Any Category")),
            onChange: _ => ReloadGui()
        );
        // Nothing is skipped here, so the indices shift by one: 3 means languageCategories[2].
        // ChosenTags subtracts that one and must change together with this list.
        languageDropdown = Theme.Dropdown(
            languageCategories.Select(option => option.title ?? "").Prepend(Locale.T("Any Language")),
            onChange: _ => ReloadGui()
        );
        // Typed text takes effect only when it is submitted. Changing a dropdown reloads with the
        // last submitted term, not with text still in the field.
        textSearchField.Submitted += _ => SearchWorkshop();
        filterSearchParent = Row(
                textSearchField.Width(0).Grow(),
                categoryDropdown.Width(240),
                languageDropdown.Width(240)
            )
            .Gap(16)
            .Pad(0, 0, 16, 0);
        leftPanel.Containing(
            Row(Theme.Overline("SCENARIO").Grow(), secondaryHeader).Pad(8, 0, 40, 0),
            scroller.scroller.Pad(0, 0, 16, 0).Grow()
        );

        // The fields are assigned inside the row, so the order of the arguments is the order on
        // screen. Which of them are visible is decided later, by ReloadGui and
        // RefreshPlayButtonUI.
        var actions = Row(
            voteup = Theme.IconButton(MaterialIconKind.ThumbUp, "I like it", OnVoteUp),
            votedown = Theme.IconButton(MaterialIconKind.ThumbDown, "I do not like it", OnVoteDown),
            workshopInfo = Theme.IconButton(MaterialIconKind.FlagOutline, "Report", OnReport),
            removeButton = Theme.IconButton(MaterialIconKind.DeleteOutline, "Delete", GoRemove),
            Spacer(),
            downloadIndicator.Width(280),
            updateButton = Theme.QuietButton("Update", GoUpdate, MaterialIconKind.Update),
            playButton = MenuLook.NextButton(GoSubscribePlay, "Play")
        );
        rightPanel = Theme.Paper(
            preview.Height(288).Set(image => image.Radius = Theme.Corner),
            title.Margin(0, 8, 0, 0),
            briefing = Theme.Scroll(description.FontSize(Theme.Large)).Pad(0, 0, 16, 0).Grow(),
            actions.Gap(8).Height(64).AlignMiddle()
        );

        // The left side grows into the width that the fixed 760 of the right side leaves.
        // rightPanel starts inactive because nothing is selected yet, and OnScenarioSelect then
        // switches between it and nothingSelected.
        var page = Row(
            Theme
                .Panel(tabs, filterSearchParent, leftPanel.Gap(8).Grow(), EmptyPanel())
                .Pad(24, 24, 8, 24)
                .Gap(16)
                .Width(0)
                .Grow(),
            details = Stack(nothingSelected.Fill(), rightPanel.Pad(24).Gap(16).Fill().Inactive()).Width(760)
        );
        Stack(Theme.Page("Scenarios", OnBack, page.Gap(24).Grow())).Fill().With(this);
    }
}
