/*
 * Builds a page of buttons that lead to the manual, the support contact, the credits and the legal
 * texts, with the app's version underneath. The constructor does all the layout. The Go methods
 * each pass one of the main menu's screens to GoForwardWithSound, whereas the manual button uses a
 * handler of the single-player menu.
 */
namespace vantor.menu;

/// <summary>The menu's page with help, information and the version of the game.</summary>
public class MenuHelpInfo3d : MenuScreen3d
{
    public readonly Label version = Theme.Caption().AlignCenter().Margin(0, 8);

    /// <summary>
    /// The manual's handler is taken from mainMenu.singlePlayer right here, so that menu must exist
    /// before this page is constructed. The Go methods look up their target screens only when a
    /// button is pressed, so those screens may be created later.
    /// </summary>
    public MenuHelpInfo3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        version.Text = DovrexUtils.GetAppVersion();
        MenuLook
            .ButtonPage(
                "Help and Info",
                OnBack,
                Theme.MenuButton(
                    MaterialIconKind.BookOpenPageVariant,
                    "Manual",
                    "How it all works",
                    mainMenu.singlePlayer.OnManual
                ),
                MenuLook.NeedsAddress(
                    Theme.MenuButton(
                        MaterialIconKind.Email,
                        "Contact Us",
                        "Report a bug or make a suggestion",
                        GoContactUs
                    ),
                    Addresses.SupportRootURL
                ),
                Theme.MenuButton(MaterialIconKind.AccountGroup, "Credits", "What the game is made of", GoCredits),
                Theme.MenuButton(
                    MaterialIconKind.ShieldLock,
                    "Privacy Policy",
                    "What is stored, and what is sent",
                    GoPrivacyPolicy
                ),
                Theme.MenuButton(
                    MaterialIconKind.License,
                    "Licences",
                    "The open-source software that we use",
                    GoLicenses
                ),
                version
            )
            .With(this);
    }

    public void GoContactUs() => mainMenu.GoForwardWithSound(mainMenu.contact);

    public void GoCredits() => mainMenu.GoForwardWithSound(mainMenu.credits);

    public void GoPrivacyPolicy() => mainMenu.GoForwardWithSound(mainMenu.privacyPolicy);

    public void GoLicenses() => mainMenu.GoForwardWithSound(mainMenu.licenses);
}
