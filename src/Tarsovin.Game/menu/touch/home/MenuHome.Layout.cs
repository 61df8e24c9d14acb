/*
 * Builds the home screen: the logo and menu buttons on the left, the news ticker, sign-in and Play
 * buttons at the lower right, and the container for the flags at the top right. The constructor
 * only arranges these widgets. The flags, the sign-in button's visibility and the first-steps mark
 * are set later by the other methods of the class.
 */
namespace vantor.menu;

public partial class MenuHome
{
    public readonly Widget flagContainer = Row().Gap(24).Anchor(Anchor.TopRight, 64, 0);
    public readonly Button socialLoginImage;
    public readonly Animator animator;
    public readonly NewsBar newsBar = new();

    /// <summary>
    /// Sits inside the "How to Play" button, and is passed to FirstSteps.Show whenever the home
    /// screen is about to appear.
    /// </summary>
    readonly Widget startHere = FirstSteps.Mark().Anchor(Anchor.TopRight, 84, 8);

    public MenuHome(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        var logo = Theme.Picture("menu/logo").Height(208);
        // The pulse follows a sine: the scale is 1 at t = 0, 1.05 at t = 0.5 and 1 again at t = 1,
        // so it ends at the size that the second state sets.
        animator = logo.Attach(
            new Animator()
                .State(LogoPulse, 1.2f, t => logo.Scale = new(1 + 0.05f * MathF.Sin(t * MathF.PI)))
                .State(IconVisible, 0.1f, _ => logo.Scale = Vector3.One)
        );
        // Starts fully transparent, so no empty bar is seen before the news bar reports its first
        // arrival.
        var ticker = new Box(newsBar).Color(Theme.Dark).Rounded(Theme.Corner).Height(Theme.MinControlSize).Opacity(0);
        newsBar.Arrived += () => ticker.Opacity = 1;

        var entries = Column(
            Column(logo).Grow().AlignMiddle(),
            Theme
                .MenuButton(MaterialIconKind.School, "How to Play", "Tutorials and the manual", GoHowToPlay)
                .Containing(startHere),
            Theme.MenuButton(MaterialIconKind.Trophy, "Progress", "High scores and achievements", GoProgress),
            Theme.MenuButton(MaterialIconKind.Cog, "Settings", "Sound, tips and language", GoSettings),
            Theme.MenuButton(MaterialIconKind.Information, "About", "Version and credits", GoAbout)
        );
        var actions = Column(
            ticker,
            Row(
                    MenuDebug.HiddenEntry(() => mainMenu.GoForwardWithSound(mainMenu.debug)),
                    socialLoginImage = Theme
                        .QuietButton("Sign in", GoSocialLogin, MaterialIconKind.AccountCircle)
                        .Shadowed(),
                    PlayButton()
                )
                .Gap(24)
                .AlignRight()
                .AlignBottom()
        );
        Stack(
                Row(entries.Gap(16).Width(680).AlignBottom(), actions.Gap(24).Grow().AlignBottom())
                    .Gap(64)
                    .Pad(64, 16, 64, 56)
                    .Fill(),
                flagContainer
            )
            .Fill()
            .With(this);
    }

    Button PlayButton()
    {
        var button = Theme
            .MainButton("Play", GoPlay, MaterialIconKind.Play)
            .Height(176)
            .MinWidth(520)
            .Rounded(Theme.PanelCorner)
            .Border(Theme.Dark, 6)
            .Shadowed();
        button.Label.FontSize = Theme.Largest;
        button.Icon.Size(88);
        return button;
    }
}
