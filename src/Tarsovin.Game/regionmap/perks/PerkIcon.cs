/*
 * Stacks three pictures on a square plate, and fills them in Init for a given perk. The processor
 * supplies the pictures, the type of the perk decides the border, and the tooltip gets the text if
 * there is one. Init replaces all of this, so an icon can be given another perk.
 */
namespace vantor.ui;

/// <summary>
/// The icon of a perk, with its overlay and corner badge, framed in the colour of the side that it belongs to.
/// </summary>
public class PerkIcon : Component
{
    const float DescribedWidth = 350;

    public readonly Image tech;
    public readonly Image corner;
    public readonly Image overlay;
    public ToolTip? toolTip;

    /// <summary>Adds the description of the perk to the tooltip.</summary>
    public bool tooltipPerkDescription;

    readonly Box plate;

    public PerkIcon(float size = 48, bool hasTooltip = true)
    {
        // The inset grows with the icon: 5.76 at the default size of 48. The corner badge spans
        // 38% of the plate each way.
        plate = new Box(
            tech = new Image().Fill(size * 0.12f),
            overlay = new Image().Fill(size * 0.12f),
            corner = new Image().Anchor(new(0.58f, 0.04f), new Vector2(0.96f, 0.42f))
        )
            .Named("PerkIcon")
            .Size(size)
            .Color(Theme.Desk)
            .Rounded(Theme.Corner)
            .With(this);
        if (hasTooltip)
            toolTip = plate.Attach(new ToolTip());
        else
            plate.ClickThrough();
    }

    public static Color ColorOf(PerkType type) =>
        type switch
        {
            PerkType.REBEL => Theme.Insurgent,
            PerkType.PLAYER_MINOR or PerkType.PLAYER_MAJOR => Theme.Stable,
            _ => Theme.Sand,
        };

    public void Init(
        Perk perk,
        PerkIconProcessor processor,
        PerkIconProcessor.IconScale scale = PerkIconProcessor.IconScale.Medium
    )
    {
        (tech.Picture, overlay.Picture, corner.Picture) = processor.NewPerkIcon(perk, null, scale);
        // A perk may lack some of its pictures. Setting each layer's visibility both ways also
        // brings back a layer that was hidden for an earlier perk.
        foreach (var layer in (Image[])[tech, overlay, corner])
            layer.Visible = layer.Picture != null;
        plate.Border(ColorOf(perk.perktype), PerkIconProcessor.ShouldGlow(perk) ? 4 : 2);

        if (toolTip == null)
            return;
        string text = Locale.Text(perk.title);
        // The width is fixed for the long text with a description, while a bare title leaves it
        // alone.
        if (tooltipPerkDescription)
            (toolTip.fixedWidth, text) = (DescribedWidth, $"{text} - {Locale.Text(perk.description)}");
        toolTip.SetText(text);
    }
}
