using static com.vantorstudios.foundation.TechVariables;

namespace vantor.ui;

// Positions on a map are relative to its centre, so the centre is also the origin of every layer here.
public partial class MultiplayerMinimap
{
    const float SweepSeconds = 7;

    public readonly Widget containingRect;
    public readonly Image background = new Image { Fit = ImageFit.Stretch, Radius = Theme.Corner }.At(0, 0);
    public readonly Widget zonesParent = Layer("Zones");
    public readonly Widget arrowParent = Layer("Arrows");
    public readonly Widget footprintParent = Layer("Footprints");
    public readonly Widget tokensParent = Layer("Tokens");
    public readonly MultiplayerMinimapRebelDots rebelDotsManager = new();
    public readonly MultiplayerMinimapPerks perks = new();
    public readonly MultiplayerMinimapZoneRaycaster zoneRaycaster;
    public readonly Label zoneHoverTooltip = Theme.Text().Set(text => text.LineSpacing = 1.2f);

    /// <summary>Describes the zone under the pointer. The window places it beside the map.</summary>
    public readonly Widget zoneHoverTooltipRoot;

    /// <summary>Explains why an ability cannot be used in the zone under the pointer.</summary>
    public readonly Label refusal = Theme.Paragraph().Color(Tone.Bad).Inactive();

    /// <summary>A soft light that moves over the picture, as if a satellite were scanning it.</summary>
    public readonly Widget glitchEffect = new Drawing(PaintSweep) { IsIdleAnimation = true }.Fill();

    /// <summary>The window places these buttons.</summary>
    public readonly MinimapAAButton[] aaButtons;

    public MultiplayerMinimap(MultiplayerOverviewWindow overviewWindow)
    {
        this.overviewWindow = overviewWindow;
        aaButtons =
        [
            new(this, AbilityType.Ping, GiftCard.Type.Ping),
            new(this, AbilityType.Airstrike, GiftCard.Type.Airstrike),
            new(this, AbilityType.Fort, GiftCard.Type.Fort),
            new(this, AbilityType.Drone, GiftCard.Type.Drone),
            new(this, AbilityType.RebelCamp, GiftCard.Type.RebelCamp),
            new(this, AbilityType.RebelSpawn, GiftCard.Type.RebelSpawn),
            new(this, AbilityType.RebelMove, GiftCard.Type.RebelMove),
        ];
        containingRect = Stack(
                background.Containing(glitchEffect).Masked(),
                zonesParent,
                new Drawing((painter, _) => highlightedZone?.PaintHover(painter)).Fill(),
                rebelDotsManager.dotParent,
                arrowParent,
                footprintParent,
                tokensParent
            )
            .Named("Minimap")
            .CatchingPointer()
            .Masked();
        zoneHoverTooltipRoot = Column(Theme.Divider(), zoneHoverTooltip, refusal).Gap(8).Inactive();

        // Attach this first, so that the zone under the pointer is updated before other components use it.
        zoneRaycaster = containingRect.Attach(new MultiplayerMinimapZoneRaycaster());
        zoneRaycaster.onZoneHighlightChanged += OnZoneHighlightUpdated;
        containingRect.Attach(this);
    }

    public static Widget Layer(string name) => new Widget().Named(name).Size(0).At(0, 0).ClickThrough();

    static void PaintSweep(Painter painter, Rect area)
    {
        const float Reach = 96;
        var (clear, light) = (Theme.Cream.WithAlpha(0), Theme.Cream.WithAlpha(0.07f));
        float y = area.YMax + Reach - (area.Height + 2 * Reach) * Maths.Repeat(Time.Real / SweepSeconds, 1);
        painter.Gradient(area with { Y = y, Height = Reach }, clear, light);
        painter.Gradient(area with { Y = y - Reach, Height = Reach }, light, clear);
    }
}
