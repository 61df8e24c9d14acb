using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class CommandOverview2d
{
    // The picture is always square. Its frame crops only the land around the headquarters.
    const float InsetSide = 1240;

    /// <param name="overlays">Widgets that the window shows over the picture of the headquarters.</param>
    [SetsRequiredMembers]
    public CommandOverview2d(CommandWorld2d headquarters, params IEnumerable<Node> overlays)
    {
        commandWorld = headquarters.Node;
        infoValues = [Theme.Text(), Theme.Text(), Theme.Heading().Wrapped(), Theme.Text(), Theme.Text()];
        partner = new StateSprite(Theme.Picture().Cover().Fill());
        foreach (var governor in Partner.All)
            partner.State(governor.ident.ToLowerInvariant(), governor.GetImage());

        // Marked as idle animation, because the camera pans only a few pixels a second: six redraws a second are
        // enough.
        var inset = new Image(headquarters.camera.camera.Target) { IsIdleAnimation = true }
            .Size(InsetSide)
            .At(0, 0);
        miniview = new MiniView
        {
            camera = headquarters.camera,
            rawImage = inset,
            view = inset,
        };
        var view = Theme.Well([
            inset,
            Theme.Strip(operationTitle = Theme.Heading()).Pad(24, 8).Anchor(Anchor.BottomLeft, 16),
            .. overlays,
        ]);

        var facts = Theme.Paper(
            Row(Theme.Card(partner).Size(112, 128).Masked(), Column(infoValues[GovernorRow], advisers).Grow())
                .Gap(24)
                .AlignMiddle(),
            Fact(MaterialIconKind.Flag, MissionRow),
            Fact(MaterialIconKind.CalendarMonth, LengthRow),
            Fact(MaterialIconKind.Cash, BudgetRow),
            Fact(MaterialIconKind.Speedometer, DifficultyRow),
            Spacer(),
            Theme.Divider(),
            corruptionBox
        );
        Row(view.Masked().Grow(), facts.Gap(8).Pad(32, 20).Width(800))
            .Named("Overview")
            .Gap(24)
            .With(miniview)
            .With(this);
    }

    Widget Fact(MaterialIconKind icon, int row) =>
        Row(Theme.Icon(icon, Theme.Large).Muted(), infoValues[row].Grow()).Gap(16).AlignMiddle();
}
