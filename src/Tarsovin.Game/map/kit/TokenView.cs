namespace vantor.game;

/// <summary>
/// Draws a token. Each frame it copies the token's sprite, fill and status to a badge. On the desktop, the badge is
/// part of the token's handle, which is a widget over the map. In the touch front end it lies on the map.
/// </summary>
public sealed class TokenView : Component
{
    const float HalfCanvasHeight = 540;

    /// <summary>The speed at which a badge moves aside, slow enough to follow with the eye or a finger.</summary>
    const float GlideRate = 5;

    readonly Token token;
    readonly SpriteNode rim;
    readonly SpriteNode plate;
    readonly SpriteNode glyph;
    readonly SpriteNode ring;
    readonly SpriteNode chip;
    readonly SpriteNode status;
    readonly Node flatBadge;
    readonly CircleCollider collider;
    ModelStand? modelStand;
    bool wasDiscovered;

    // The offset from the token's real position at which it is drawn, so that it does not overlap another.
    Vector2 aside;
    float placedAtRadius;
    float overlapAtPlace;

    public TokenView(Token token, TokenStyle style)
    {
        this.token = token;
        Style = style;
        SideColor = style.SideColor;
        flatBadge = token.Node.Add(
            new Node(
                "Badge",
                ring = Flat("Ring", BasicPictures.Disc, 1.24f, Theme.Gold),
                rim = Flat("Rim", BasicPictures.Disc, 1, Theme.Cream),
                plate = Flat("Plate", BasicPictures.Disc, 0.89f, style.SideColor),
                glyph = Flat("Glyph", null, 0.58f, Color.White),
                chip = Flat("Chip", BasicPictures.Disc, 0.5f, Theme.Dark),
                status = Flat("Status", null, 0.36f, Color.White)
            )
        );
        for (int i = 0; i < flatBadge.Children.Count; i++)
            flatBadge.Children[i].Position = new Vector3(0, 0, -0.001f * i);
        foreach (var corner in (Node[])[chip, status])
            corner.Position += new Vector3(0.42f, 0.42f, 0) * style.Size;

        token.sprite = AddHidden("Sprite", Theme.Glyph(style.Glyph));
        token.statusSprite = TokenKit.States(AddHidden("Status source"), TokenKit.StatusStates(style.Statuses));
        var fillSource = AddHidden("Fill source");
        token.fillSprite = Fill = fillSource.Attach(new FillSprite { spriteRenderer = fillSource });

        var marker = token.Node.Add(
            Flat("Marker", Theme.Glyph(MaterialIconKind.HelpRhombus), 0.8f, Theme.Insurgent.WithAlpha(0))
        );
        Marker = marker.Attach(new VisualProxy { spriteRender = marker });

        // An AnimatorHelper switches its animator's node off, so the animator gets a node of its own.
        token.animator = Animator = token.Node.Add(new Node("Animator")).Attach(StandardStates());
        collider = token.Node.Attach(new CircleCollider(style.Size / 2));
        if (style.Model != null && Resources.Load<Model>(style.Model) is { } model)
            SetModel(model.Build());
    }

    public TokenStyle Style { get; }

    /// <summary>The badge's colour, for a token that changes sides.</summary>
    public Color SideColor { get; set; }

    /// <summary>The token's own progress. The ring shows it unless the handle's fill is active and not empty.</summary>
    public FillSprite Fill { get; }

    /// <summary>
    /// The marker of unknown activity on the flat map. Visible, with its own alpha, until the token is discovered.
    /// </summary>
    public VisualProxy Marker { get; }

    /// <summary>
    /// Contains the standard states. Add the token's own, which animate <see cref="Opacity"/> and <see cref="Swell"/>.
    /// </summary>
    public Animator Animator { get; }

    /// <summary>The model's root, with a child for each of its parts.</summary>
    public Node? Model { get; private set; }

    /// <summary>The point on the map where the badge or model is drawn.</summary>
    public Vector2 Spot => token.position + aside;

    /// <summary>Null while the token is not visible.</summary>
    public CoveredCircle? CoveredCircle { get; private set; }

    public float Opacity { get; set; }

    /// <summary>A factor for the size of the badge or the model.</summary>
    public float Swell { get; set; } = 1;

    /// <summary>Gives the token a model, which stands on the ground and is visible up close.</summary>
    public void SetModel(Node model)
    {
        Model = model;
        modelStand = new ModelStand { Active = false };
        modelStand.Carry(model);
        token.meshToken3d = token
            .Node.Add(new Node("Stand", modelStand, model))
            .Attach(new TerrainObject { meshGroups = [model] });
    }

    /// <summary>Adds the rings that show whether the token accepts what is being dragged.</summary>
    public void AddDropIndicators()
    {
        token.applicableIndicator = token.Node.Add(Indicator("Applicable", Color.White));
        token.inapplicableIndicator = token.Node.Add(Indicator("Inapplicable", Theme.Insurgent));
    }

    /// <summary>An invisible sprite for the token's code, such as the target of a <see cref="StateSprite"/>.</summary>
    public SpriteNode AddHidden(string name, Picture? picture = null) =>
        token.Node.Add(new SpriteNode(name, picture) { Size = Vector2.Zero, IsIdleAnimation = true });

    protected override void WhenStarted()
    {
        if (!token.tokenHandle.Exists())
            token.SpawnTokenHandle<TokenHandle>(TokenKit.DefaultHandle);
    }

    protected override void LateFrame()
    {
        if (token.discovered != wasDiscovered)
        {
            wasDiscovered = token.discovered;
            token.ToggleTokenHandleVisibility(token.world.tokens.ShouldTokenHandleShow());
        }

        var face = token.tokenHandle.Exists() ? token.tokenHandle.Node as HandleFace : null;
        var look = Look();
        flatBadge.Active = face == null && look.Opacity > 0;
        Marker.Node.Active = face == null && !token.discovered;
        // While the model is visible, the badge must not take the pointer. It appears on hover, would cover the model,
        // and so end the hover.
        bool showsModel = Model is { Active: true };
        face?.Show(token, look, takesPointer: !showsModel);
        if (flatBadge.Active)
            ShowOnMap(look);

        collider.Radius = showsModel ? ModelStand.Radius : Style.Size / 2;
        if (FrontEnd.IsTouch)
            ScaleForTouch();
        CoveredCircle = look.Opacity > 0 && token.discovered ? new(Spot, RadiusOnMap(showsModel)) : null;
        MoveAside();
        UpdateModel();
        bool isSeen = token.discovered || Marker.alpha > 0;
        collider.Enabled = !token.destroyAndDissipate && isSeen && (face == null || showsModel);
    }

    // A badge is larger on the map when zoomed out. A touch just beside a small one counts for it too.
    void ScaleForTouch()
    {
        var camera = token.world.gameCamera;
        float scale = Maths.Lerp(0.85f, 1.55f, camera.GetZoom());
        token.Node.Scale = new Vector3(scale / camera.Widening, scale, 1);
        float mapUnitsPerCanvasUnit = 2 * camera.cam.OrthographicSize / Interface.Size.Y;
        collider.Reach = MathF.Max(collider.Radius, Interface.MinTouchSize / 2 * mapUnitsPerCanvasUnit / scale);
    }

    // A handle has a fixed size on the screen, so it covers more of the map when zoomed out.
    float RadiusOnMap(bool showsModel) =>
        showsModel ? 1.08f * ModelStand.Radius
        : FrontEnd.IsTouch ? 0.55f * Style.Size * token.Node.Scale.Y
        : 0.6f * Style.Size * token.world.gameCamera.cam.HalfHeightAt(token.position.ToVector3()) / HalfCanvasHeight;

    void MoveAside()
    {
        bool isPlaced = placedAtRadius > 0;
        var wanted =
            token.lockMovement && CoveredCircle is { } own ? PlaceFor(own.Radius) - token.position : Vector2.Zero;
        if (wanted == Vector2.Zero && aside == Vector2.Zero)
            return;

        aside =
            !isPlaced || aside.IsNear(wanted)
                ? wanted
                : Vector2.Lerp(aside, wanted, MathF.Min(1, GlideRate * Time.Delta));
        collider.Offset = aside / token.Node.Scale.XY();
        flatBadge.Position = collider.Offset.ToVector3();
        if (!token.tokenHandle.Exists())
            return;
        token.tokenHandle.offset = (
            ScreenSpace.PixelOf(Spot.ToVector3()) - ScreenSpace.PixelOf(token.position.ToVector3())
        ).XY();
        token.tokenHandle.UpdatePosition();
    }

    // Keeps the current place until another token comes too near, so that a badge does not move away from a finger. It
    // does not move back when the other token leaves. If the radius has changed, as by zooming, chooses a new place.
    Vector2 PlaceFor(float radius)
    {
        if (radius == placedAtRadius && LargestOverlap(new(Spot, radius)) <= overlapAtPlace + 1)
            return Spot;
        var place = ClearPlace(radius);
        (placedAtRadius, overlapAtPlace) = (radius, LargestOverlap(place));
        return place.Spot;
    }

    CoveredCircle ClearPlace(float radius)
    {
        var place = new CoveredCircle(token.position, radius);
        if (token.zone is { } zone)
            for (int i = 0; i < zone.tokens.Count; i++)
                if (CircleToAvoid(zone.tokens, i) is { } taken)
                {
                    // If it would leave the zone, place it on the opposite side of the other token.
                    var clear = place.ClearOf(taken);
                    bool staysInside = clear == place || zone.Contains(clear.Spot);
                    place = staysInside ? clear : clear with { Spot = 2 * taken.Spot - clear.Spot };
                }
        return place;
    }

    /// <summary>The largest overlap between a place and the circles that it must avoid.</summary>
    float LargestOverlap(CoveredCircle place)
    {
        float deepest = 0f;
        if (token.zone is { } zone)
            for (int i = 0; i < zone.tokens.Count; i++)
                if (CircleToAvoid(zone.tokens, i) is { } taken)
                    deepest = MathF.Max(
                        deepest,
                        place.Radius + taken.Radius - Vector2.Distance(place.Spot, taken.Spot)
                    );
        return deepest;
    }

    // The circle that another token covers if this one must avoid it, otherwise null. Structures avoid the units, and
    // the structures that were in the zone before them.
    CoveredCircle? CircleToAvoid(ZoneTokens all, int index)
    {
        var other = all[index];
        bool isOtherNewer = all.tokens.IndexOf(token, 0, index) >= 0;
        return other == token || other.isMoving || (isOtherNewer && other.lockMovement)
            ? null
            : other.Get<TokenView>()?.CoveredCircle;
    }

    TokenLook Look() =>
        new(
            SideColor,
            Fill.toSprite ?? token.sprite.Picture,
            token.sprite.Color.WithAlpha(1),
            Style.Size,
            Swell * token.sprite.Scale.X,
            Opacity * token.sprite.Color.A,
            Fill.Node.Active ? Fill.fill : 0,
            TokenKit.PictureOf(token.statusSprite),
            token.statusSprite?.alpha ?? 0,
            Style.HidesFullRing
        );

    void ShowOnMap(in TokenLook look)
    {
        flatBadge.Scale = new Vector3(look.Scale, look.Scale, 1);
        ring.Fill = look.RingFor(look.Progress);
        ring.Color = Theme.Gold.WithAlpha(look.Opacity);
        rim.Color = Theme.Cream.WithAlpha(look.Opacity);
        plate.Color = look.SideColor.WithAlpha(look.Opacity);
        glyph.Picture = look.Glyph;
        glyph.Color = look.GlyphTint.WithAlpha(look.Opacity);
        float statusAlpha = look.Status == null ? 0 : look.StatusAlpha * look.Opacity;
        chip.Color = Theme.Dark.WithAlpha(statusAlpha);
        status.Picture = look.Status;
        status.Color = Color.White.WithAlpha(statusAlpha);
    }

    void UpdateModel()
    {
        modelStand?.Active = Model is { Active: true };
        if (Model is not { Active: true, Parent: { } stand })
            return;
        modelStand?.SideColor = SideColor;
        Model.Position = new Vector3(0, 0, -ModelStand.Height);
        stand.WorldPosition = Ground.Drape(Spot.ToVector3(0));
        stand.Scale = new Vector3(token.destroyAndDissipate ? MathF.Max(Opacity, 0.01f) : MathF.Max(Swell, 0.01f));
    }

    SpriteNode Flat(string name, Picture? picture, float relativeSize, Color color) =>
        new(name, picture)
        {
            Size = new Vector2(Style.Size * relativeSize),
            Color = color,
            Order = 2,
            IsIdleAnimation = true,
        };

    Node Indicator(string name, Color color) => Flat(name, BasicPictures.Ring, 1.6f, color).Inactive();

    Animator StandardStates() =>
        new Animator()
            .State("initial", 0.05f, _ => Pose(0, 1))
            .State("idle", 0.05f, _ => Pose(1, 1))
            .State("spawn", 0.45f, Spawn)
            .State("destroy", 0.4f, t => Pose(1 - t, 1 - 0.6f * t * t))
            .State("success", 0.5f, t => Pose(1 - t, 1 + 0.5f * t))
            .State("failure", 0.5f, t => Pose(1 - t, 1 - 0.8f * t))
            .State("TokenFade", 0.6f, t => Pose(1 - t, 1))
            .State("TokenFadeIn", 0.6f, t => Appear(t, 1));

    // Grows slightly beyond the final size and then shrinks to it.
    void Spawn(float t) => Appear(MathF.Min(1, 3 * t), 1 + (t - 1) * (t - 1) * (2.7f * (t - 1) + 1.7f));

    void Appear(float opacity, float swell)
    {
        // The headquarters sets its alpha to 0 when it spawns, and relies on the spawn animation to restore it.
        if (token.sprite.Color.A == 0)
            token.SetAlpha(1);
        Pose(opacity, swell);
    }

    void Pose(float opacity, float swell) => (Opacity, Swell) = (opacity, swell);
}

/// <summary>What a token's badge should show this frame.</summary>
public readonly record struct TokenLook(
    Color SideColor,
    Picture? Glyph,
    Color GlyphTint,
    float Size,
    float Scale,
    float Opacity,
    float Progress,
    Picture? Status,
    float StatusAlpha,
    bool HidesFullRing
)
{
    public float RingFor(float progress) => HidesFullRing && progress >= 1 ? 0 : progress;
}
