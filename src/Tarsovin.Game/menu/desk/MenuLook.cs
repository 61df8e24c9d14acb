namespace vantor.menu;

/// <summary>Widgets that several of the menu's screens share.</summary>
public static class MenuLook
{
    /// <summary>The usual width of the column beside a page's main part.</summary>
    public const float SideWidth = 600;

    static readonly string[] StepNames = ["Region", "Governor", "Advisors", "Difficulty", "Name"];

    /// <summary>A page with a panel of buttons on the left and decorations on the right.</summary>
    public static Widget ButtonPage(string title, Action onBack, params IEnumerable<Node> entries) =>
        Theme.Page(
            title,
            onBack,
            Row(Column(Theme.Panel(entries)).Width(SideWidth), DeskProps.Briefing()).Gap(24).Grow()
        );

    /// <summary>A page with one centred panel.</summary>
    public static Widget Sheet(string title, Action onBack, float width, params IEnumerable<Node> content) =>
        Theme.Page(title, onBack, Row(Theme.Panel(content).Pad(32).Gap(16).Width(width)).AlignCenter().Grow());

    /// <summary>A page for one step of setting up a game. The trail of all steps is beside its title.</summary>
    public static Widget Step(
        DoZOR3d.Step step,
        string title,
        Action onBack,
        Widget content,
        params IEnumerable<Node> foot
    ) =>
        Theme.Page(
            Row(Theme.Title(title).Grow(), new StepTrail(step)),
            onBack,
            content.Grow(),
            Row(foot).Gap(16).Height(64).AlignMiddle()
        );

    /// <summary>
    /// A list that the mouse wheel does not scroll, because the screen uses the wheel to change the selected row.
    /// </summary>
    public static ScrollView SelectionList() => Theme.Scroll().Pad(0, 0, 16, 0).Grow().Set(list => list.WheelStep = 0);

    /// <summary>A round portrait that fits into a hexagon.</summary>
    public static Image RoundPortrait(float size) =>
        Theme.Picture().Cover().Size(size).Anchor(Anchor.Center).Set(image => image.Radius = size / 2);

    public static Button NextButton(Action onClick, string english = "Next") =>
        Theme.MainButton(english, onClick).MinWidth(280).Height(64);

    /// <summary>A button that opens the list of a campaign's tactics. It is hidden at first.</summary>
    /// <param name="showsFeatures">Whether its text also mentions the features of the region.</param>
    public static Button PerkButton(Action onClick, bool showsFeatures = true) =>
        Theme
            .QuietButton(showsFeatures ? "Tactics and Features" : "Tactics", onClick, MaterialIconKind.ChessKnight)
            .Inactive();

    /// <summary>Hides a control that opens a web address if that address is not set.</summary>
    public static T NeedsAddress<T>(T control, string address)
        where T : Widget => address == "" ? control.Inactive() : control;

    public static Box StepChip(string name, int stepsAhead) =>
        stepsAhead switch
        {
            < 0 => Theme.Chip(name, icon: MaterialIconKind.Check),
            0 => Theme.Chip(name, Theme.Cream),
            _ => Theme.Chip(name).Opacity(0.55f),
        };

    /// <summary>
    /// The steps of setting up a game, with the current one highlighted. Campaigns have another order, and scenarios
    /// and speed runs skip steps, so they show no trail.
    /// </summary>
    public sealed class StepTrail : Widget
    {
        public StepTrail(DoZOR3d.Step step) =>
            this.Containing(StepNames.Select((name, index) => StepChip(name, index - (int)step)))
                .AsRow()
                .Gap(8)
                .AlignMiddle();

        protected override void WhenEnabled() =>
            Opacity = Scenes.Find<DoZOR>()
                is { activeCampaign: not null }
                    or { launcher.isScenario: true }
                    or { launcher.isSpeedrun: true }
                ? 0
                : 1;
    }
}
