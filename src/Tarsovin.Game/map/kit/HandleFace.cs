namespace vantor.ui;

/// <summary>
/// The widget of a token's handle: its badge, status chip, marker of unknown activity and drop indicators.
/// </summary>
public sealed class HandleFace : Widget
{
    readonly TokenBadge chip;
    readonly Widget markerHolder;
    readonly Widget marker;
    readonly Widget target;
    readonly TouchArea collider = new();

    /// <param name="statuses">The states of the status chip, besides "none" and "pulse".</param>
    public HandleFace(params IEnumerable<(string state, MaterialIconKind glyph)> statuses)
    {
        Name = "Handle";
        Size = new Vector2(48);
        Pivot = new Vector2(0.5f);
        ReceivesPointer = false;
        IsIdleAnimation = true;

        marker = new TokenBadge(Theme.Glyph(MaterialIconKind.Help))
        {
            IsDiamond = true,
            Color = Theme.Insurgent,
            Opacity = 0,
        };
        // Camps and poppy fields look up this proxy to fade the marker in.
        marker.Attach(new VisualProxy { canvasgroup = marker });
        markerHolder = Add(new Widget(marker.Anchor(new(0.15f), new Vector2(0.85f))).Fill());

        Badge = Add(new TokenBadge { Opacity = 0, Pivot = new Vector2(0.5f) }.Fill());
        chip = Badge.Add(new TokenBadge { Color = Theme.Dark, Active = false }.Anchor(new(0.66f), new Vector2(1.16f)));
        Fill = Add(new FillImage { Opacity = 0 }.Fill());
        Status = TokenKit.States(AddHidden(), TokenKit.StatusStates(statuses));

        // The badge itself lets the pointer through. This collider gets the touches instead, through the game's own
        // input code.
        target = Add(
            new Widget { Layer = Layers.Interface, Pivot = new Vector2(0.5f) }
                .Fill()
                .With(collider)
        );
    }

    /// <summary>Add a token's own pieces to this; they fade and bounce with it.</summary>
    public TokenBadge Badge { get; }

    /// <summary>
    /// While it is active and not empty, its amount drives the progress ring. Its toSprite, if set, replaces the
    /// token's glyph.
    /// </summary>
    public FillImage Fill { get; }

    /// <summary>Its state is shown on the small chip at the badge's corner.</summary>
    public StateSprite Status { get; }

    /// <summary>When set, its state chooses the glyph.</summary>
    public StateSprite? GlyphStates { get; set; }

    /// <summary>An invisible image for the token's code to write to, such as the target of a state sprite.</summary>
    public Image AddHidden() => Add(new Image { Opacity = 0 }.Fill());

    public void SendTouchesTo(TokenHandle handle) => target.With(new HandlePicker(handle));

    /// <summary>
    /// Adds a text near the badge, in an area whose corners are given in fractions of the badge. Touching it counts as
    /// touching the badge.
    /// </summary>
    public void AddLabel(Widget label, Vector2 min, Vector2 max)
    {
        collider.Label = label;
        Badge.Add(Row(label).AlignCenter().Anchor(min, max));
    }

    /// <summary>Adds a small text on a plate at the badge's lower edge.</summary>
    public void AddCaption(Label text) =>
        AddLabel(Theme.Panel(text.FontSize(Theme.Small)).Pad(8, 0).AlignMiddle(), new(-1, -0.28f), new(2, 0.12f));

    /// <summary>Adds the rings that show whether the token accepts what is being dragged.</summary>
    public void AddDropIndicators(TokenHandle handle)
    {
        handle.applicableIndicator = Add(Indicator(Color.White));
        handle.inapplicableIndicator = Add(Indicator(Theme.Insurgent));

        // The badge must be in front, because its chip overlaps the rings.
        handle.applicableIndicator.MoveToBack();
        handle.inapplicableIndicator.MoveToBack();
    }

    public void Show(Token token, in TokenLook look, bool takesPointer)
    {
        Width = Height = look.Size;
        Badge.Color = look.SideColor;
        Badge.Opacity = look.Opacity;
        Badge.Scale = new Vector3(look.Scale, look.Scale, 1);
        Badge.Glyph.Picture = TokenKit.PictureOf(GlyphStates) ?? Fill.toSprite ?? look.Glyph;
        Badge.Glyph.Color = look.GlyphTint;
        Badge.Ring.FillAmount = look.RingFor(Fill.Active && Fill.fill > 0 ? Fill.fill : look.Progress);

        var ownStatus = TokenKit.PictureOf(Status);
        chip.Glyph.Picture = ownStatus ?? look.Status;
        chip.Opacity = ownStatus == null ? look.StatusAlpha : Status.alpha;
        chip.Active = chip.Glyph.Picture != null;

        markerHolder.Active = !token.discovered;
        bool isSeen = token.discovered ? look.Opacity > 0 : marker.IsLive && marker.Opacity > 0;
        collider.Radius = look.Size / 2;
        collider.Enabled = takesPointer && isSeen && Opacity > 0 && !token.destroyAndDissipate;
    }

    static Gauge Indicator(Color color) =>
        new Gauge
        {
            FillAmount = 1,
            Thickness = 0.06f,
            Color = color,
            Active = false,
        }.Anchor(new(-0.28f), new Vector2(1.28f));

    /// <summary>The badge's circle and its label.</summary>
    sealed class TouchArea() : CircleCollider(0)
    {
        public Widget? Label { get; set; }

        protected override bool ContainsLocal(Vector2 point) =>
            base.ContainsLocal(point)
            || (Label is { IsLive: true } && Label.ScreenRect.Contains(Node.ToWorld(point.ToVector3()).XY()));
    }

    /// <summary>Sends touches to the handle, and hovering to the token, which forwards it to the handle.</summary>
    sealed class HandlePicker(TokenHandle handle) : EventHandler
    {
        public override Outcome TouchBegin(TouchEvent touch) => handle.TouchBegin(touch);

        public override Outcome TouchMove(TouchEvent touch) => handle.TouchMove(touch);

        public override void TouchEnd(TouchEvent touch) => handle.TouchEnd(touch);

        public override Outcome HoverBegin(TouchEvent touch) => handle.token.HoverBegin(touch);

        public override Outcome HoverMove(TouchEvent touch) => handle.token.HoverMove(touch);

        public override void HoverEnd(TouchEvent touch) => handle.token.HoverEnd(touch);
    }
}
