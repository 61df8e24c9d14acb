namespace vantor.ui;

public partial class CommandWindow3d
{
    const float FullCorruptionRisk = 1;

    public readonly Label operationTitle = Theme.Heading();
    public readonly Animator partnerAnimator;
    public readonly MiniView commandWorldMiniView;

    /// <summary>A match uses the same tabs as any other game.</summary>
    public readonly Tab multiplayerMilitaryTab;

    readonly Button uplinkButton;
    readonly TabGroup tabs = new();
    readonly Image television = Theme.Picture();

    [SetsRequiredMembers]
    public CommandWindow3d()
    {
        var portrait = Theme.Picture().Cover();
        var headquarters = Theme.Picture().Cover().Fill();
        partnerAnimator = portrait.Attach(PortraitsOn(portrait));
        commandWorldMiniView = new MiniView { rawImage = headquarters };
        buff = new BuffCard(this);
        perksButton = Theme
            .IconButton(MaterialIconKind.CardsOutline, "Perks", buff.ToggleList, filled: true)
            .Set(button => button.Silent = true);

        var view = Theme.Well(
            headquarters,
            Theme.Strip(operationTitle).MaxWidth(480).Anchor(Anchor.BottomLeft, 16),
            Theme.Panel(television.Size(160, 90)).Pad(8).Anchor(Anchor.BottomRight, 16),
            Stack(buff).Width(432).Anchor(Anchor.LeftEdge).Margin(16, 16, 0, 96),
            perksButton.Anchor(Anchor.TopRight, 16)
        );
        var summary = new CommandOverview3d(view.Masked(), portrait);
        overview = summary;
        corruptionBox = summary.corruptionBox;
        techs = new TechCard();

        var header = Row(
                tabOverview = NewTab("Overview", SwitchOverview),
                tabCivilian = NewTab("Civilian", SwitchCivilianTechs),
                tabGovernment = NewTab("Government", SwitchGovernmentTechs),
                tabMilitary = multiplayerMilitaryTab = NewTab("Military", SwitchMilitaryTechs),
                tabMultiplayer = NewTab("Multiplayer", SwitchMultiplayerTechs).Inactive(),
                Spacer(),
                uplinkButton = Theme.IconButton(MaterialIconKind.SatelliteUplink, "Uplink", OnUplink).Inactive(),
                Theme.IconButton(MaterialIconKind.Map, "Region", OnRegion),
                Theme.IconButton(MaterialIconKind.ChartLine, "Statistics", OnStats),
                closeButton = Theme.CloseButton(CloseWithSound).Set(button => button.Silent = true)
            )
            .Gap(8)
            .AlignMiddle()
            .With(tabs);

        var funds = Row(
            Theme.Icon(MaterialIconKind.Cash, 48).Color(Tone.Accent),
            teamCapacity = Theme.Money().FontSize(Theme.Largest),
            Stack(fundsFill = Indicator(Theme.Gold, FullFunds)).Grow()
        );
        var bars = Row(
            govSupportBox = Readout(
                MaterialIconKind.AccountHeart,
                "Support Level",
                proGovernment = Indicator(Theme.Stable)
            ),
            inflationBox = Readout(
                MaterialIconKind.TrendingUp,
                "Inflation",
                inflationIndicator = Indicator(Theme.Warning)
            ),
            corruptionIndicatorBox = Readout(
                MaterialIconKind.HandCoin,
                "Corruption Risk",
                corruption = Indicator(Theme.Insurgent, FullCorruptionRisk)
            )
        );
        var footer = Row(bars.Gap(40).Grow(), funds.Gap(16).Pad(16, 0).AlignMiddle().Width(448).Tooltip("Money"))
            .Gap(24)
            .AlignMiddle();

        Theme
            .Window(header, null, Stack(overview, techs).Grow(), footer)
            .Named("CommandWindow")
            .With(commandWorldMiniView)
            .With(this)
            .Inactive();
    }

    static Animator PortraitsOn(Image portrait) =>
        Partner.All.Aggregate(
            new Animator(),
            (animator, governor) =>
                animator.State(governor.ident.ToLowerInvariant(), 0.2f, _ => portrait.Picture = governor.GetImage())
        );

    static ProgressIndicator Indicator(Color color, float full = 1)
    {
        var preview = Theme.Bar(color.WithAlpha(0.45f));
        var progress = Theme.Bar(color).Set(bar => bar.ShowsTrack = false);
        return Stack(preview, progress)
            .Attach(
                new ProgressIndicator
                {
                    progress = progress,
                    preview = preview,
                    max = full,
                    fillValue = 0,
                }
            );
    }

    static Widget Readout(MaterialIconKind icon, string english, ProgressIndicator indicator) =>
        Column(Row(Theme.Icon(icon, 24).Color(Tone.Muted), Theme.Text(english).Muted()).Gap(8).AlignMiddle(), indicator)
            .Gap(8)
            .Width(0)
            .Grow();

    Tab NewTab(string english, Action show)
    {
        var tab = Theme.Tab(new Tab { tabGroup = tabs }, english);
        tab.OnClick += show;
        return tab;
    }
}
