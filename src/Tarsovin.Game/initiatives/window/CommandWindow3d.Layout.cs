/*
 * Builds the desktop window's widgets: the headquarters picture with a title, television and perks
 * button over it, the governor's portrait, and a frame with buttons for other windows. The
 * constructor also sets the required members of the base class, so callers need no initializer.
 * The headquarters picture stays empty until ConfigureCommandWorld connects a camera to the mini
 * view.
 */
namespace vantor.ui;

public partial class CommandWindow3d
{
    public readonly Label operationTitle = Theme.Heading();
    public readonly Animator partnerAnimator;
    public readonly MiniView commandWorldMiniView;

    /// <summary>
    /// The same as <see cref="CommandWindow.tabMilitary"/>, because a match has no military tab of its own.
    /// </summary>
    public readonly Tab multiplayerMilitaryTab;

    /// <summary>
    /// Stays inactive until ShowMatchControls activates it together with the multiplayer tab.
    /// </summary>
    readonly Button uplinkButton;
    readonly Image television = Theme.Picture();

    [SetsRequiredMembers]
    public CommandWindow3d()
    {
        var portrait = Theme.Picture().Cover();
        var headquarters = Theme.Picture().Cover().Fill();
        partnerAnimator = portrait.Attach(PortraitsOn(portrait));
        commandWorldMiniView = new MiniView { rawImage = headquarters };

        // Marked as idle animation, because the camera turns one degree a second and the films are small: six redraws a
        // second are enough.
        headquarters.IsIdleAnimation = television.IsIdleAnimation = true;

        // The order matters if children are drawn in sequence: the picture comes first and the
        // rest lies over it. The title's row fills the whole view, so it lets clicks through to
        // what is below.
        var view = Theme.Well(
            headquarters,
            Row(Theme.Strip(operationTitle)).AlignBottom().Pad(16).Fill().ClickThrough(),
            Theme.Panel(television.Size(160, 90)).Pad(8).Anchor(Anchor.TopLeft, 16),
            perksButton.Anchor(Anchor.TopRight, 16)
        );
        var perks = buff.Need<Widget>().Width(432);
        var summary = new CommandOverview3d(Row(perks, view.Masked().Grow()).Gap(24), portrait);
        overview = summary;
        corruptionBox = summary.corruptionBox;
        multiplayerMilitaryTab = tabMilitary;

        Frame(
                uplinkButton = Theme.IconButton(MaterialIconKind.SatelliteUplink, "Uplink", OnUplink).Inactive(),
                Theme.IconButton(MaterialIconKind.Map, "Region", OnRegion),
                Theme.IconButton(MaterialIconKind.ChartLine, "Statistics", OnStats)
            )
            .With(commandWorldMiniView)
            .With(this)
            .Inactive();
    }

    static Animator PortraitsOn(Image portrait)
    {
        var motion = portrait.Attach(new PortraitMotion(portrait));
        // Folds all partners into one animator with a state for each. The state's name is the
        // ident in lower case, and ShowGovernor must build it the same way to find it.
        return Partner.All.Aggregate(
            new Animator(),
            (animator, governor) =>
                animator.State(
                    governor.ident.ToLowerInvariant(),
                    0.2f,
                    _ =>
                    {
                        portrait.Picture = governor.GetImage();
                        motion.MoveLike(governor);
                    }
                )
        );
    }
}
