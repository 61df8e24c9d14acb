/*
 * Creates the window's tabs, cards and indicators, and arranges them into a header, a shared
 * content area and a footer. The constructor makes the parts, using NewTab, Indicator and Readout,
 * but does not place them in a window. Frame does that, and it reads the overview at that moment,
 * so the overview must be assigned before Frame is called.
 */
namespace vantor.ui;

// Both front ends have the same tabs, trees and bars, but different overviews.
public partial class CommandWindow
{
    /// <summary>
    /// Corruption risk runs from 0 to 1. The factor 100 / 1 therefore shows a value of 0.25 as 25%.
    /// </summary>
    const float FullCorruptionRisk = 1;

    /// <summary>
    /// Initialised before the constructor body runs, because NewTab puts each tab in this group.
    /// Frame then attaches the group to the header.
    /// </summary>
    readonly TabGroup tabs = new();

    public CommandWindow()
    {
        layout = new(this);
        techs = new TechCard();
        // Must exist before the Perks button, which binds to this card's ToggleList method.
        buff = new BuffCard(this);
        perksButton = Theme
            .IconButton(MaterialIconKind.CardsOutline, "Perks", buff.ToggleList, filled: true)
            .Set(button => button.Silent = true);
        closeButton = Theme.CloseButton(CloseWithSound).Set(button => button.Silent = true);

        tabOverview = NewTab("Overview", SwitchOverview);
        tabCivilian = NewTab("Civilian", SwitchCivilianTechs);
        tabGovernment = NewTab("Government", SwitchGovernmentTechs);
        tabMilitary = NewTab("Military", SwitchMilitaryTechs);
        // Starts inactive, so it has to be activated before a player can use it.
        tabMultiplayer = NewTab("Multiplayer", SwitchMultiplayerTechs).Inactive();

        teamCapacity = Theme.Money().FontSize(Theme.Largest);
        // This bar gets no Readout and hence no percentage; teamCapacity stands beside it as the
        // label for the money.
        fundsFill = Indicator(Theme.Gold, FullFunds);
        // The indicator is assigned to its field while it is passed on, so the field and the
        // displayed bar are the same object. The next two readouts do likewise.
        govSupportBox = Readout(
                MaterialIconKind.AccountHeart,
                "Support Level",
                proGovernment = Indicator(Theme.Stable),
                100 / Figures.FullSupport
            )
            .Tooltip(
                "What people think of your operation. The higher it is, the sooner they become Supporters. A zone with enough Supporters becomes stable."
            );
        inflationBox = Readout(
                MaterialIconKind.TrendingUp,
                "Inflation",
                inflationIndicator = Indicator(Theme.Warning),
                100 / Figures.FullInflation
            )
            .Tooltip("Spending quickly makes Initiatives dearer. Inflation falls again over time.");
        corruptionIndicatorBox = Readout(
                MaterialIconKind.HandCoin,
                "Corruption Risk",
                corruption = Indicator(Theme.Insurgent, FullCorruptionRisk),
                100 / FullCorruptionRisk
            )
            .Tooltip(
                "The level that corruption will reach. It costs support and Reputation, and Anti-Corruption Initiatives reduce it."
            );
    }

    /// <summary>The whole window with its <see cref="overview"/>. Additional buttons are placed beside Close.</summary>
    protected Box Frame(params IEnumerable<Node> shortcuts)
    {
        var header = Row([
            tabOverview,
            tabCivilian,
            tabGovernment,
            tabMilitary,
            tabMultiplayer,
            Spacer(),
            .. shortcuts,
            closeButton,
        ]);
        var funds = Row(
            Theme.Icon(MaterialIconKind.Cash, Theme.Largest).Color(Tone.Accent),
            teamCapacity,
            Stack(fundsFill).Grow()
        );
        // Passing a function instead of a finished text leaves the simulation unread while the
        // frame is being built, and lets the reasons follow its current state.
        funds.Tooltip(() => Reasons.Money(world.simulation));
        // The money section takes its width from the tech card's description, so the two stay
        // equally wide if that constant changes.
        var footer = Row(
            Row(govSupportBox, inflationBox, corruptionIndicatorBox).Gap(40).Grow(),
            funds.Gap(16).Pad(16, 0).AlignMiddle().Width(TechCard.DescriptionWidth)
        );
        return Theme
            .Window(
                header.Gap(8).AlignMiddle().With(tabs),
                null,
                Stack(overview, techs).Grow(),
                footer.Gap(24).AlignMiddle()
            )
            .Named("CommandWindow");
    }

    /// <summary>
    /// Layers three widgets from back to front: a translucent preview, the actual progress and a
    /// chevron. The progress bar hides its track, which would otherwise cover the preview. The
    /// chevron is pivoted on its centre at the left edge, which is where a value of 0 belongs.
    /// </summary>
    static ProgressIndicator Indicator(Color color, float full = 1)
    {
        var preview = Theme.Bar(color.WithAlpha(0.45f));
        var progress = Theme.Bar(color).Set(bar => bar.ShowsTrack = false);
        var chevron = Theme
            .Icon(MaterialIconKind.ChevronRight, Theme.Large)
            .Color(Theme.Cream)
            .Anchor(Anchor.Left)
            .Pivot(0.5f, 0.5f);
        return Stack(preview, progress, chevron)
            .Attach(
                new ProgressIndicator
                {
                    progress = progress,
                    preview = preview,
                    chevron = chevron,
                    max = full,
                    fillValue = 0,
                }
            );
    }

    /// <param name="percentPerUnit">The factor from the bar's value to the displayed percentage.</param>
    static Widget Readout(MaterialIconKind icon, string english, ProgressIndicator indicator, float percentPerUnit = 1)
    {
        // The indicator gets the label and the factor, so it writes the figure itself when its
        // value changes. With a factor of 100, 0.256 becomes 25.6 and is shown as 26%.
        var figure = Theme.Text().Bold();
        (indicator.valueLabel, indicator.labelScale) = (figure, percentPerUnit);
        indicator.SetFormat("{0:F0}%");
        var caption = Row(Theme.Icon(icon, Theme.Large).Color(Tone.Muted), Theme.Text(english).Muted().Grow(), figure);
        // A base width of 0 with Grow makes the three readouts share the footer equally, however
        // long their captions are.
        return Column(caption.Gap(8).AlignMiddle(), indicator).Gap(8).Width(0).Grow();
    }

    /// <summary>
    /// Joins the tab to the window's group and runs the given method on a click.
    /// </summary>
    Tab NewTab(string english, Action show)
    {
        var tab = Theme.Tab(new Tab { tabGroup = tabs }, english);
        tab.OnClick += show;
        return tab;
    }
}
