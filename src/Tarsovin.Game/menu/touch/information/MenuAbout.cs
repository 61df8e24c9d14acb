/*
 * Builds the about page once in the constructor, but leaves the credits empty until UpdateCredits
 * is called, which the home screen does before it opens the page. An empty address hides its link,
 * or makes the credits panel impossible to tap. The link actions play a click and then hand the
 * address to the system, through Visit for web pages and through OpenEmail for the contact
 * address.
 */
namespace vantor.menu;

/// <summary>Shows the version, the credits, and those links whose address is set.</summary>
public class MenuAbout : MenuScreen2d
{
    /// <summary>
    /// Holds the English texts, which UpdateCredits translates line by line. This static table is
    /// therefore independent of the language in use when it is created.
    /// </summary>
    static readonly (string role, string people)[] Credits =
    [
        (Locale.T("Determined Design"), Locale.T("The Tarsovin project")),
        (Locale.T("Powerful Programming"), Locale.T("The project's contributors")),
        (Locale.T("Gorgeous Graphics"), Locale.T("Our own, with Roboto and Material Design Icons")),
        (Locale.T("Plucky Production"), Locale.T("The project's maintainers")),
        (Locale.T("Sublime Sound"), Locale.T("Synthesised from our own recipes")),
        (Locale.T("Additional Team"), Locale.T("The makers of .NET, SDL, Skia and our other libraries")),
    ];

    public readonly Label title = Theme.Heading("Tarsovin").AlignCenter();
    public readonly Label versionString = Theme.Caption().AlignCenter();
    public readonly Label creditText = Theme.Paragraph().Set(lines => lines.LineSpacing = 1.7f);

    /// <summary>Never shown: "Legal" opens a web page instead.</summary>
    public readonly Widget legalPopup = Theme.Scrim().OnClick(CloseLegalPopup).Inactive();

    public MenuAbout(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        versionString.Text = DovrexUtils.GetAppVersion();
        var credits = Theme.Paper(creditText.Anchor(Anchor.Center).Width(1120)).Width(1216);
        // The panel follows the height of its text: 500 gives 596, while 200 is raised to the
        // minimum of 400 and gives 496.
        creditText.Attach(
            new ExpandToFit
            {
                target = credits,
                matchAxis = ExpandToFit.Axis.Vertical,
                minSize = 400,
                padding = 96,
            }
        );
        // Uses the same test as the last credits line, so "Tap here" appears only when the panel
        // reacts to a tap.
        if (Addresses.TranslatorsURL != "")
            credits.OnClick(GoTranslatorsWebsite);
        var links = Theme.SidewaysScroll(
            Link("Contact Us", MaterialIconKind.Email, Addresses.ContactEmail, GoContactUs),
            Link("Rate us", MaterialIconKind.Star, Constants.RateusURL, GoRateUs),
            Link("Website", MaterialIconKind.Web, Addresses.WebsiteURL, GoVantorStudios),
            Link("Instagram", MaterialIconKind.Camera, Addresses.InstagramURL, GoInstagram),
            Link("Facebook", MaterialIconKind.AccountGroup, Addresses.FacebookURL, GoFacebook),
            Link("Twitter", MaterialIconKind.Bullhorn, Addresses.TwitterURL, GoTwitter),
            Link("Legal", MaterialIconKind.ScaleBalance, Addresses.LegalURL, GoLegalPopup)
        );
        Layout(
            "About",
            Row(Column(Theme.Picture("menu/icon").Height(280), title, versionString).Gap(16).Width(520), credits)
                .Gap(48)
                .Centered(),
            links.Gap(16)
        );
        // Added after Layout has built the page, and inactive from the start.
        Node.Add(legalPopup);
    }

    public static void GoContactUs()
    {
        SoundController.Click();
        DovrexUtils.OpenEmail(Addresses.ContactEmail, "Feedback");
    }

    public static void GoVantorStudios() => Visit(Addresses.WebsiteURL);

    public static void GoInstagram() => Visit(Addresses.InstagramURL);

    public static void GoFacebook() => Visit(Addresses.FacebookURL);

    public static void GoTwitter() => Visit(Addresses.TwitterURL);

    public static void GoRateUs() => Visit(Constants.RateusURL);

    public static void GoLegalPopup() => Visit(Addresses.LegalURL);

    public static void GoTranslatorsWebsite() => Visit(Addresses.TranslatorsURL);

    public static void CloseLegalPopup() => SoundController.Clack();

    /// <summary>
    /// Replaces the whole text, so it can be called repeatedly. Each line has the form
    /// "&lt;b&gt;role&lt;/b&gt; - people", and the translators come last because their text depends
    /// on the language and on whether an address is set.
    /// </summary>
    public void UpdateCredits()
    {
        // In languages that are read from right to left, this heading stays in English.
        string translators = Locale.T("Localisation Team");
        creditText.Text = string.Join(
            "\n",
            [
                .. Credits.Select(credit => Line(Locale.Text(credit.role), Locale.Text(credit.people))),
                Line(
                    Locale.CurrentLanguage.rightToLeft ? translators : Locale.Text(translators),
                    Addresses.TranslatorsURL == "" ? Locale.Text("The project's contributors") : Locale.Text("Tap here")
                ),
            ]
        );

        static string Line(string role, string people) => $"<b>{role}</b> - {people}";
    }

    /// <summary>
    /// The address is tested once, when the link is built. A link without one still exists in the
    /// row but is inactive.
    /// </summary>
    static Button Link(string name, MaterialIconKind icon, string address, Action onClick) =>
        Theme.QuietButton(name, onClick, icon).Height(Theme.ThumbHeight).Set(link => link.Active = address != "");

    static void Visit(string address)
    {
        SoundController.Click();
        Utils.OpenUrl(address);
    }
}
