namespace vantor.ui;

public partial class MinimapGraphic
{
    /// <summary>The zones' colours are slightly transparent over a plain background, which makes them softer.</summary>
    public const float InkOpacity = 0.86f;

    static readonly Color LandShade = new(0.36f, 0.37f, 0.44f);
    static readonly Color BorderShade = new(0.62f, 0.6f, 0.6f);
    static readonly Color RoadShade = new(0.72f, 0.55f, 0.3f, 0.75f);
    static readonly Color ShoreShade = new(0.2f, 0.75f, 1);

    /// <summary>The panel that contains the map.</summary>
    public readonly Box minimapRect;

    /// <summary>The area in which the map is drawn. It is scaled to fit the panel.</summary>
    public readonly Widget layerRect;

    /// <summary>From back to front. Every method of the features is called in this order too.</summary>
    public readonly AbstractMinimapFeature[] features;

    public MinimapGraphic()
    {
        var interactive = new InteractiveZones
        {
            layer =
            {
                GradientStart = 0.72f,
                Color = Theme.Gold,
                rimWidth = 4,
            },
        };
        features =
        [
            new Hinterlands { layer = { Color = LandShade } },
            new ZonesBackground { layer = { shadingProfile = ShadingProfile.BlitProfile } },
            new Zones { layer = { alpha = InkOpacity } },
            new Water(),
            new Roads { layer = { Color = RoadShade } },
            new Borders { layer = { GradientStart = 0.1f, Color = BorderShade } },
            new ExtraBorders(),
            new ExtraWaterBorders { layer = { Color = ShoreShade } },
            interactive,
            new Icons(),
            new ZoneIdents(),
        ];

        layerRect = new Widget(features.Select(feature => feature.Node)).Size(1000, 530).At(0, 0);
        minimapRect = new Box(layerRect, interactive.tooltipParent)
            .Named("RegionMap")
            .Color(CustomColors.Minimap.hinterlands * LandShade)
            .Rounded(Theme.Corner)
            .Masked()
            .With(this);
    }
}
