/*
 * Builds a zone's widgets, picks its colours and paints it. Rescale turns the raw outline into the
 * collider's points and two inset outlines, and nothing is painted until it has run. UpdateControl
 * derives the fill and outline colours from the metadata and from the card or ability being
 * deployed, so it must run again whenever one of these changes. Paint reads those results together
 * with the flash strength that the animator writes, while PaintHover is a separate pass for the
 * highlighted zone.
 */
using Clipper2Lib;

namespace vantor.ui;

// The zones are transparent, so that the land remains visible. Each outline is inside its own zone, so that it does not
// overlap its neighbour's.
public partial class MultiplayerMinimapZone
{
    public const string FlashState = "flash";

    const float OutlineWidth = 3;
    const float HighlightWidth = 4;
    const float PingWidth = 6.5f;
    const int Flashes = 3;

    public static readonly Color rebelControlFillMaterial = Theme.Insurgent.WithAlpha(0.5f);
    public static readonly Color govControlFillMaterial = Theme.Stable.WithAlpha(0.4f);
    public static readonly Color neutralControlFillMaterial = Theme.Cream.WithAlpha(0.04f);
    public static readonly Color noIntelControlFillMaterial = Color.Grey.Darken(0.2f).WithAlpha(0.82f);
    /// <summary>
    /// Also serves as a marker: isShowingAsUndeployable compares zoneFill with this colour, so no
    /// other fill may be equal to it.
    /// </summary>
    public static readonly Color cannotDeployAAMaterial = Theme.Desk.WithAlpha(0.78f);

    public static readonly Color rebelControlOutlineColor = Theme.Insurgent;
    public static readonly Color govControlOutlineColor = Theme.InkOnDark.Good;
    public static readonly Color neutralControlOutlineColor = Theme.Cream.WithAlpha(0.25f);
    public static readonly Color noIntelControlOutlineColor = Theme.Sand.WithAlpha(0.45f);

    public readonly PolygonCollider polygonCollider = new();
    public readonly MinimapTokenCluster tokenCluster;

    /// <summary>
    /// Marks the target of <see cref="TechVariables.AbilityType.RebelFocus"/>. It draws none of the support arrows that
    /// other combat tokens draw.
    /// </summary>
    public readonly MultiplayerMinimapCombatToken rebelFocus;
    public readonly Widget tokensRoot;
    public readonly Animator flashAnimator;

    Vector2[] outline = [];
    Vector2[] pingOutline = [];

    public MultiplayerMinimapZone(MultiplayerMinimap minimap)
    {
        this.minimap = minimap;
        tokenCluster = new MinimapTokenCluster(minimap.arrowParent);
        rebelFocus = new Image(CardPictures.Of(GiftCard.Type.RebelFocus))
            .Size(28)
            .At(36, 24)
            .Inactive()
            .Attach(new MultiplayerMinimapCombatToken(minimap.arrowParent));
        // The tokens have their own root, which Init adds to the minimap's token parent. They are
        // not children of the zone's shape, so Rescale has to position them itself.
        tokensRoot = MultiplayerMinimap.Layer("ZoneTokens").Containing(tokenCluster, rebelFocus);
        // The sine's absolute value gives one peak for each flash: with three, at t = 1/6, 1/2 and
        // 5/6. It is back at zero when t reaches 1.
        flashAnimator = new Animator().State(
            FlashState,
            2.4f,
            t => flashAlpha = MathF.Abs(MathF.Sin(Flashes * MathF.PI * t))
        );

        var shape = new Drawing(Paint).Named("Zone").Size(0).At(0, 0);
        // The raycaster picks on this layer and then asks the node it hit for its
        // MultiplayerMinimapZone, so the collider, the zone and the layer must stay on the same
        // node.
        shape.With(polygonCollider).With(flashAnimator).With(this).Layer = MultiplayerMinimapZoneRaycaster.Layer;
    }

    public Color zoneFill { get; private set; }
    public Color zoneOutline { get; private set; }
    public float flashAlpha { get; private set; }

    /// <summary>In co-op, whether the other player has selected this zone. Always false in versus.</summary>
    public bool opponentSelectOutline { get; private set; }

    /// <summary>The area that the zone's tokens cover; null if there are none.</summary>
    public CoveredCircle? CoveredCircle
    {
        get
        {
            const float Margin = 8;
            // Half the longer side makes the radius: a cluster of 40 by 24 gives 20 + 8 = 28. The
            // rebelFocus picture is not counted.
            var size = tokenCluster.Need<Widget>().Size;
            return tokenCluster.IsEmpty ? null : new(tokensRoot.Position.XY(), MathF.Max(size.X, size.Y) / 2 + Margin);
        }
    }

    /// <summary>
    /// A finished animation may remain the current one, so the time is checked too. StopFlashing
    /// relies on this by jumping to the end.
    /// </summary>
    public bool IsFlashing => flashAnimator is { Current: not null, NormalizedTime: < 1 };

    public void Rescale(MultiplayerMinimap.RescalePosition scalePosition)
    {
        var edge = polygonCollider.Points = Array.ConvertAll(rawZoneOutline, point => scalePosition(point));
        // A line is centred on its path, so moving the path inwards by half the width puts the
        // line's outer side on the zone's edge: 1.5 for the outline, 3.25 for the ping.
        outline = Inset(edge, OutlineWidth / 2);
        pingOutline = Inset(edge, PingWidth / 2);
        // This is the middle of the bounding box, not the average of the points, so an edge with
        // many points does not pull the tokens towards it.
        tokensRoot.Position = ((edge.Aggregate(Vector2.Min) + edge.Aggregate(Vector2.Max)) / 2).ToVector3();
    }

    /// <summary>
    /// Later steps override earlier ones: control, then missing intel, then a blocked card, then
    /// the ability. Only the first step sets the outline, so a co-op zone under insurgent control
    /// without full intel gets the grey fill but keeps the insurgent outline.
    /// </summary>
    public void UpdateControl()
    {
        bool isUnknown = minimap.isCoop && !metadata.full_intel;
        (zoneFill, zoneOutline) =
            metadata.zone_rebel_control ? (rebelControlFillMaterial, rebelControlOutlineColor)
            : metadata.zone_gov_control ? (govControlFillMaterial, govControlOutlineColor)
            : (neutralControlFillMaterial, isUnknown ? noIntelControlOutlineColor : neutralControlOutlineColor);
        // While a card is being deployed, the dark fill gives way to the neutral one, so that a
        // zone without intel does not look like a blocked one.
        if (isUnknown)
            zoneFill = cardBeingDeployed == null ? noIntelControlFillMaterial : neutralControlFillMaterial;
        if (cardBeingDeployed != null && cardBlock)
            zoneFill = cannotDeployAAMaterial;

        if (abilityBeingDeployed == TechVariables.AbilityType.None)
            return;
        // In versus, a zone that can take the ability loses its control colour and turns neutral.
        // In co-op it keeps the fill chosen above.
        if (!CanDeployCurrentAbility())
            zoneFill = cannotDeployAAMaterial;
        else if (!minimap.isCoop)
            zoneFill = neutralControlFillMaterial;
    }

    public void UpdateSelectedState() => opponentSelectOutline = minimap.isCoop && metadata.isSelectedByOpponent;

    /// <summary>
    /// Makes the zone flash, unless it is hidden: the animation would then play when the window next opens.
    /// </summary>
    public void Flash() => flashAnimator.Play(FlashState, normalizedTime: Node.IsLive ? 0 : 1);

    public void StopFlashing() => flashAnimator.Play(FlashState, normalizedTime: 1);

    /// <summary>
    /// Draws the outline of the zone under the pointer. The minimap calls this after drawing all zones, so that no
    /// other zone covers it.
    /// </summary>
    public void PaintHover(Painter painter)
    {
        if (!ShouldShowHoverOutline())
            return;
        // Uses the full edge instead of the inset outline, so half of the line's width lies
        // outside the zone.
        painter.Polygon(polygonCollider.Points, Theme.Cream.WithAlpha(0.12f));
        painter.Polyline(polygonCollider.Points, Theme.Cream, HighlightWidth, closed: true);
    }

    static Vector2[] Inset(Vector2[] edge, float by)
    {
        PathD path = [.. edge.Select(point => new PointD(point.X, point.Y))];
        // Shrinking can split a narrow shape into several loops, of which the one with the most
        // points is kept. If the shape vanishes altogether, the original edge is used.
        var largest = Clipper.InflatePaths([path], -by, JoinType.Miter, EndType.Polygon).MaxBy(loop => loop.Count);
        return largest == null ? edge : [.. largest.Select(point => new Vector2((float)point.x, (float)point.y))];
    }

    void Paint(Painter painter, Rect area)
    {
        if (outline.Length == 0)
            return;
        painter.Polygon(polygonCollider.Points, zoneFill);
        // The outline keeps its colour but only 40% of its opacity, so who controls an
        // undeployable zone can still be seen.
        var rim = isShowingAsUndeployable ? zoneOutline.WithAlpha(zoneOutline.A * 0.4f) : zoneOutline;
        painter.Polyline(outline, rim, OutlineWidth, closed: true);
        if (opponentSelectOutline)
            painter.Polyline(outline, Theme.PlayerColour(isLocal: false), HighlightWidth, closed: true);
        if (!IsFlashing)
            return;
        // The flash goes on top of the fill and outlines. At a peak, the fill is 30% white and the
        // ping line fully white.
        painter.Polygon(polygonCollider.Points, Color.White.WithAlpha(0.3f * flashAlpha));
        painter.Polyline(pingOutline, Color.White.WithAlpha(flashAlpha), PingWidth, closed: true);
    }
}
