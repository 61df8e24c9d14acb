/*
 * Builds the page for choosing a tactic, with tilted cards side by side and the insurgents' report
 * anchored at their centre. The public constructor makes a PerkMesh for each entry in Tilts, and
 * the private one puts each mesh into a card and gives the card a light. The meshes, cards and
 * lights therefore share their indices.
 */
namespace vantor.menu;

public partial class MenuPerkScreen3d
{
    /// <summary>
    /// One angle for each card. The length also sets the number of cards, so these three entries
    /// give three.
    /// </summary>
    static readonly float[] Tilts = [2, -1, -2.5f];

    public readonly PerkMesh[] perks;
    public readonly Box[] lights;
    public readonly PerkInfoStatic rebelPerk = new(200);
    public readonly Widget rebelPerkBoxParent;
    public readonly Box rebelBackgroundCanvasGroup = new Box().Color(Theme.Insurgent.Darken(0.5f).WithAlpha(0.3f));
    public readonly Label bottomText = Theme.Text(
        "The tactic that you take stays with you for the rest of the campaign."
    );
    public readonly Button perkButton;
    public readonly Button nextButton;

    readonly Widget offer;

    public MenuPerkScreen3d(DoZOR3d mainMenu)
        : this(mainMenu, [.. Tilts.Select(_ => new PerkMesh(320))]) { }

    /// <summary>
    /// Takes the finished meshes as a parameter because they are used twice: as the cards' pictures
    /// in the base call and in perks.
    /// </summary>
    MenuPerkScreen3d(DoZOR3d mainMenu, PerkMesh[] perks)
        : base(mainMenu, perks.Select(picture => new MenuPerkButton(picture)))
    {
        this.mainMenu = mainMenu;
        this.perks = perks;
        lights = [.. playerPerkButtons.Select(button => button.AddLight())];
        // Pairs by position: the first card gets 2, the second -1 and the third -2.5.
        foreach (var (button, tilt) in playerPerkButtons.Zip(Tilts))
            button.toggle.Size(464, 624).Angle = tilt;
        rebelFade.FadeOut();

        var page = Theme.Page(
            title,
            mainMenu.GoBackwardWithSound,
            Stack(
                    offer = Row(playerPerkButtons.Select(button => button.Node)).Gap(64).Centered().Fill(),
                    rebelPerkBoxParent = CampaignLook.IntelligenceReport(rebelPerk).Anchor(Anchor.Center)
                )
                .Grow(),
            Row(
                    bottomText,
                    Spacer(),
                    perkButton = MenuLook.PerkButton(ShowPerkList, showsFeatures: false),
                    nextButton = MenuLook.NextButton(OnNext)
                )
                .Gap(16)
                .Height(64)
                .AlignMiddle()
        );
        rebelPerkBoxParent.Angle = 1.5f;
        // The background starts fully transparent and lets clicks through, so it does not block
        // the page while it fills the screen.
        Stack(rebelBackgroundCanvasGroup.Opacity(0).Fill().ClickThrough(), page).Fill().With(this);
    }
}
