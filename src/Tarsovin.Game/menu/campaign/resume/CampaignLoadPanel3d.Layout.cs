/*
 * Builds the page for resuming a campaign: a panel at the side, a map sheet on the desk, and the
 * buttons that call Delete and Load. The panel contains both yesQuicksaveUI and noQuicksaveUI, and
 * OnWillBecomeVisible activates exactly one of them. The other widgets are kept in fields so that
 * the Show methods can fill them each time.
 */
namespace vantor.menu;

public partial class CampaignLoadPanel3d
{
    public readonly Label title = Theme.Title();
    public readonly MapSheet previewImage = new(1000, 1.5f);
    public readonly SavedStageSummary yesQuicksaveUI = new();
    public readonly Widget noQuicksaveUI;
    public readonly Label nextCampaignStage = Theme.Heading("The next region is waiting.").Wrapped();
    public readonly Label difficulty = Theme.Figure();
    public readonly Label playerPerksHeader = Theme.Subheading("Player Tactics").Color(Tone.Good);
    public readonly Label rebelPerksHeader = Theme.Subheading("Rebel Tactics").Color(Tone.Bad);
    /// <summary>
    /// The box receives the method and not a finished icon, so it can make a new icon whenever it
    /// needs one.
    /// </summary>
    public readonly GenericPerkBox playerIcons = new() { template = DescribedIcon };
    public readonly GenericPerkBox rebelIcons = new() { template = DescribedIcon };

    public CampaignLoadPanel3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        // Shown when there is no saved game. ShowIcons hides a header together with its icons if
        // that side has no perks.
        noQuicksaveUI = Column(
                nextCampaignStage,
                Theme.StatLine("Difficulty", difficulty, MaterialIconKind.ShieldHalfFull),
                playerPerksHeader,
                playerIcons,
                rebelPerksHeader,
                rebelIcons
            )
            .Gap(16);
        Theme
            .Page(
                title,
                OnBack,
                Row(
                        Column(Theme.Panel(yesQuicksaveUI, noQuicksaveUI).Pad(32))
                            .Width(MenuLook.SideWidth)
                            .AlignMiddle(),
                        DeskProps.Area(previewImage.At(16, 0), DeskProps.Pencil(-10).At(300, -336))
                    )
                    .Gap(24)
                    .Grow(),
                Row(Theme.DangerButton("Forfeit", Delete), Spacer(), MenuLook.NextButton(Load, "Continue"))
                    .AlignMiddle()
            )
            .With(this);
    }

    /// <summary>The map of the whole campaign. Shown if there is no saved game to continue.</summary>
    public Picture defaultImage => mainMenu.menuCampaignMinimap.rt;

    /// <summary>
    /// These rows have no text beside the icons, so the description goes into the tooltip.
    /// </summary>
    static PerkIcon DescribedIcon() => new(72) { tooltipPerkDescription = true };
}
