/*
 * Lays out the home screen once, in the constructor. The upper part holds the logo and main
 * entries beside a decorative briefing, and the lower row holds the news flags, the news bar and
 * the links to community pages. The flag row is still empty at this point; LoadFlags fills it
 * later through flagContainer. The click handlers belong to other parts of the class.
 */
namespace vantor.menu;

public partial class MenuHome3d
{
    public readonly Button loadGameButton;
    /// <summary>
    /// Created by its initialiser, so it exists before the constructor body places it and can be
    /// filled at any time afterwards.
    /// </summary>
    public readonly Widget flagContainer = Row().Gap(8);

    public MenuHome3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        var entries = Theme.Panel(
            Theme.MainButton("Single Player", GoSinglePlayer, MaterialIconKind.Play).Height(88),
            Theme.MenuButton(MaterialIconKind.AccountMultiple, "Multiplayer", "Co-op and versus", GoMultiplayer),
            loadGameButton = Theme.MenuButton(
                MaterialIconKind.FolderOpen,
                "Load Game",
                "Return to a saved operation",
                GoLoad
            ),
            Theme.MenuButton(
                MaterialIconKind.ChartBar,
                "Statistics",
                "Leaderboards and your record",
                GoStatsAndLeaderboards
            ),
            Theme.MenuButton(MaterialIconKind.Cog, "Settings", "Picture, sound and keys", GoSettings),
            Theme.MenuButton(
                MaterialIconKind.HelpCircle,
                "Help and Info",
                "Manual, credits and licences",
                GoHelpAndInfo
            ),
            Theme.QuietButton("Exit", GoExit, MaterialIconKind.ExitToApp)
        );
        // Link receives the handler and the address separately and does not compare them, so a
        // changed destination has to be changed in both.
        var links = Row(
                Link(MaterialIconKind.AccountGroup, "Facebook", GoFacebook, Addresses.FacebookURL),
                Link(MaterialIconKind.Bullhorn, "Twitter", GoTwitter, Addresses.TwitterURL),
                Link(MaterialIconKind.Forum, "Discord", GoDiscord, Addresses.DiscordInviteURL),
                Link(
                    MaterialIconKind.ClipboardText,
                    "Campaign feedback",
                    GoCampaignFeedback,
                    Addresses.CampaignFeedbackURL
                )
            )
            .Gap(8);
        // The upper row grows into the free height, while the lower one is fixed at 48. In the
        // lower row only the news bar grows, which keeps the flags on the left and the links on
        // the right, however many flags there are.
        Column(
                Row(
                        Column(Theme.Picture("menu/logo").Height(186), entries)
                            .Gap(24)
                            .Width(MenuLook.SideWidth - 40)
                            .AlignMiddle(),
                        DeskProps.Briefing()
                    )
                    .Gap(48)
                    .Grow(),
                Row(
                        flagContainer,
                        Stack(new NewsBar()).Grow(),
                        MenuDebug.HiddenEntry(() => mainMenu.GoForwardWithSound(mainMenu.debug)),
                        links
                    )
                    .Gap(24)
                    .Height(48)
            )
            .Pad(96, 32, 96, 32)
            .Gap(16)
            .MaxWidth(2080)
            .Fill()
            .With(this);
    }

    /// <summary>
    /// Returns the button that NeedsAddress hands back, so a link can be placed straight into the
    /// row.
    /// </summary>
    static Button Link(MaterialIconKind icon, string name, Action onClick, string address) =>
        MenuLook.NeedsAddress(Theme.IconButton(icon, name, onClick, filled: true), address);
}
