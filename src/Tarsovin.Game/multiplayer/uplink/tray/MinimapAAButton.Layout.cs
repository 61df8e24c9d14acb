/*
 * Builds the widgets of one ability button and exposes the parts that the rest of the class
 * changes later. The constructor takes glyph, fill, plate and animator from one AbilityFace, lays
 * the charge count over it, puts the title beneath, and attaches the tooltip and this component to
 * that column. The column and the note that can replace it share one outer widget, so the layout
 * keeps its room whichever of them is shown.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.ui;

public partial class MinimapAAButton
{
    public readonly Image icon;
    public readonly FillImage fill;
    public readonly Image plate;
    public readonly Animator animator;
    public readonly Label chargesText = Theme.Text().Bold().Outlined().Anchor(Anchor.BottomRight);
    public readonly ToolTip toolTip = new();

    /// <summary>Contains the button, and keeps its place free until the ability is offered.</summary>
    public readonly Widget place;

    /// <summary>Replaces the button while the ability is not offered.</summary>
    public readonly Label whyMissing = Theme
        .Caption()
        .Wrapped()
        .AlignCenter()
        .Set(label => label.ShrinksToFit = true)
        .MaxHeight(96)
        .Inactive();

    /// <summary>For one to four insurgents.</summary>
    public readonly Picture[] rebelSpawnImages =
    [
        .. Enumerable.Range(0, 4).Select(more => Theme.Glyph(CardPictures.GlyphOf(GiftCard.Type.RebelSpawn1 + more))),
    ];

    public MinimapAAButton(MultiplayerMinimap minimap, AbilityType abilityType, GiftCard.Type tokenType)
    {
        this.minimap = minimap;
        this.abilityType = abilityType;
        this.tokenType = tokenType;
        isForCoop = abilityType is AbilityType.Ping or AbilityType.Airstrike or AbilityType.Fort or AbilityType.Drone;
        var face = new AbilityFace();
        icon = face.Glyph;
        fill = face.Fill;
        animator = face.Animator;
        plate = face.Plate;
        icon.Picture = Theme.Glyph(CardPictures.GlyphOf(tokenType));
        // The token's active flag doubles as the record of a running drag, which CancelDeployment
        // and HideDraggable read, so it has to start off.
        dragToken.Node.Active = false;
        var name = Theme.Caption(tooltipTitles.GetValueOrDefault(abilityType)).Wrapped().AlignCenter().AlignTop();
        var button = Column(
                Column(Stack(face, chargesText)).AlignCenter(),
                name.Set(label => label.ShrinksToFit = true).MaxHeight(56)
            )
            .Gap(2)
            .Named(abilityType.ToString())
            .With(toolTip)
            .With(this);
        if (abilityType == AbilityType.RebelSpawn)
            whyMissing.English = Locale.T("Insurgent Deployment needs a camp");
        place = Column(button, whyMissing).Width(0).Grow();
    }

    public Node tokenParent
    {
        // WhenCreated reads this once to attach the drag token, so a parent assigned later does
        // not move a token that is already attached.
        get => field ?? Interface.Overlay;
        set;
    }
}
