/*
 * Builds the soldiers and experts of the map and the handles by which they are dragged. The units'
 * own code writes its states, fills and background colours to sprites and images that are mostly
 * hidden; an EveryFrame component then translates these into what the player sees, such as the
 * side colour, the fill and the glyph. DressUnit holds what both kinds of unit share, and
 * SoldierHandle serves both armies. Tint and Tinted work as a pair: the first exposes a
 * background's colour to the unit, the second turns it into the badge's colour.
 */
namespace vantor.game;

/// <summary>The templates of soldiers and experts, and of their handles.</summary>
static class UnitTemplates
{
    /// <summary>
    /// The map token and the handle's face both use this table, so a status has the same glyph on
    /// both.
    /// </summary>
    static readonly (string state, MaterialIconKind glyph)[] SoldierStatuses =
    [
        ("withdraw", MaterialIconKind.ExitRun),
        ("traveling", MaterialIconKind.Walk),
        ("fighting", MaterialIconKind.SwordCross),
        ("clearcave", MaterialIconKind.Flashlight),
        ("collectingdepo", MaterialIconKind.PackageVariant),
        ("clearopium", MaterialIconKind.Fire),
        ("mission", MaterialIconKind.HandBackRight),
        ("supporting", MaterialIconKind.Crosshairs),
        ("searching", MaterialIconKind.Magnify),
        ("building", MaterialIconKind.Hammer),
        ("idle", MaterialIconKind.Sleep),
    ];

    /// <summary>
    /// "idle" has no picture on purpose: ExpertHandle hides its chip when the current picture is
    /// null.
    /// </summary>
    static IEnumerable<(string state, Picture? picture)> ExpertStatuses =>
        UnitGlyphs
            .Pictures(("building", MaterialIconKind.Hammer), ("traveling", MaterialIconKind.Walk))
            .Prepend(("idle", null));

    [Template(IntSoldier.Template)]
    static Soldier Coalition() => Dress(new IntSoldier(), Partisan.International, "models/tokens/coalition_soldiers");

    [Template(NatSoldier.Template)]
    static Soldier National() => Dress(new NatSoldier(), Partisan.National, "models/tokens/national_soldiers");

    [Template(IntSoldier.HandleTemplate)]
    static SoldierTokenHandle CoalitionHandle() => SoldierHandle();

    [Template(NatSoldier.HandleTemplate)]
    static SoldierTokenHandle NationalHandle() => SoldierHandle();

    [Template(Expert.Template)]
    static Expert CivilianExpert()
    {
        var expert = new Expert();
        var view = DressUnit(
            expert,
            new TokenStyle(UnitGlyphs.ColorOf(Partisan.Expert), UnitGlyphs.Expert) { Model = "models/tokens/expert" }
        );
        // The expert has one fill for its shelter and one for travel, but the badge shows only
        // one. Both stay hidden, and the per-frame function below copies the one that fits the
        // current mode.
        expert.squareFillImage = new FillSprite(view.AddHidden("Fort fill"));
        expert.pentagonFillImage = new FillSprite(view.AddHidden("Travel fill"));
        // Both fields share one proxy, so reading pentagonBackground below also catches a colour
        // that was set through squareBackground.
        expert.squareBackground = expert.pentagonBackground = Tint(view.AddHidden("Background"));
        var activity = expert.Node.Add(
            new SpriteNode("Activity")
            {
                Size = new Vector2(20),
                Order = 3,
                Position = new Vector3(24, 24, 0),
            }
        );
        expert.generalStatus = TokenKit.States(activity, ExpertStatuses);
        if (view.Model?.Find("Compound") is { } compound)
            expert.meshToken3d?.toEnableOnUpgrade.Add(compound);

        // The glyphs are looked up once here, not in every frame.
        var (working, besieged) = (Theme.Glyph(UnitGlyphs.Expert), Theme.Glyph(MaterialIconKind.ShieldHome));
        expert.Node.With(
            new EveryFrame(() =>
            {
                view.SideColor = Tinted(view.Style.SideColor, expert.pentagonBackground.color);
                view.Fill.fill = (expert.fortMode ? expert.squareFill : expert.pentagonFill).fill;
                expert.sprite.Picture = expert.fortMode ? besieged : working;
                // This can only hide the activity sprite, never show it. While the expert has a
                // handle, the handle's chip shows the status instead.
                activity.Active &= !expert.tokenHandle.Exists();
            })
        );
        return expert;
    }

    [Template(Expert.HandleTemplate)]
    static ExpertTokenHandle ExpertHandle()
    {
        var face = new HandleFace();
        // The chip is half as large as the badge and juts out over its corner by 0.16 of the
        // badge's size.
        var chip = face.Badge.Add(new TokenBadge { Color = Theme.Dark }.Anchor(new(0.66f), new Vector2(1.16f)));
        var background = Tint(face.AddHidden());
        // Both fill images are transparent but still needed: ExpertTokenHandle takes the picture
        // for dragging from fillPentagon.toSprite, and refuses to be picked up while fillSquare is
        // active. The latter also hides the chip below.
        var handle = new ExpertTokenHandle(face)
        {
            fillPentagon = face.Add(new FillImage { Opacity = 0, toSprite = Theme.Glyph(UnitGlyphs.Expert) }.Fill()),
            fillSquare = face.Add(new FillImage { Opacity = 0 }.Fill()),
            generalStatus = TokenKit.States(face.AddHidden(), ExpertStatuses),
            squareBackground = background,
            pentagonBackground = background,
            flyingText = face.Add(new FlyingText { isMoney = true }),
        };
        face.With(
            new EveryFrame(() =>
            {
                chip.Glyph.Picture = TokenKit.PictureOf(handle.generalStatus);
                chip.Active = chip.Glyph.Picture != null && !handle.fillSquare.Active;
            })
        );
        return handle;
    }

    static Soldier Dress(Soldier soldier, Partisan party, string model)
    {
        var view = DressUnit(
            soldier,
            new TokenStyle(UnitGlyphs.ColorOf(party), UnitGlyphs.Soldier) { Model = model, Statuses = SoldierStatuses }
        );
        // The idle state swells from 1 to 1.04 at t = 0.5 and is back at 1 when t = 1, so it can
        // repeat without a jump. The glint peaks at 1.25 halfway and also ends at 1.
        view.Animator.State(
                "SoldierIdle",
                2.4f,
                t => (view.Opacity, view.Swell) = (1, 1 + 0.02f * (1 - MathF.Cos(t * MathF.Tau)))
            )
            .State("SoldierGlint3d", 0.6f, t => (view.Opacity, view.Swell) = (1, 1 + 0.25f * MathF.Sin(t * MathF.PI)));
        view.AddDropIndicators();
        soldier.background = Tint(view.AddHidden("Background"));
        // As with the depots, one glyph serves both fields, so they share a StateSprite.
        soldier.toStateSprite = soldier.fromStateSprite = TokenKit.States(
            soldier.sprite,
            UnitGlyphs.Pictures(UnitGlyphs.Kinds)
        );
        var flatBar = FlatBattleBar(soldier.Node);
        soldier.battleBar = flatBar;
        if (!FrontEnd.IsTouch)
            soldier.Node.With(new Firefight(soldier, view, flatBar));

        // The model has a part for each attachment, with the attachment's name.
        var troops = view.Model?.Find("Troops");
        // The parts are looked up once, by the enum's member names, so renaming a member or a part
        // of the model breaks the link without an error. A missing model or part gives null, which
        // the loop below skips.
        var equipment = Array.ConvertAll(
            Enum.GetValues<TechVariables.AttachmentType>(),
            type => (type, part: view.Model?.Find(type.ToString()))
        );
        soldier.Node.With(
            new EveryFrame(() =>
            {
                view.SideColor = Tinted(view.Style.SideColor, soldier.background.color);
                // Hide the battle bar while the unit is being dragged. On the desktop, Firefight does this.
                if (FrontEnd.IsTouch)
                    flatBar.Node.Scale = new Vector3(soldier.isHovering ? 0.001f : 1);
                foreach (var (type, part) in equipment)
                    part?.Active = soldier.HasAttachment(type);
                // A tank takes the place of the troops in the model, so the two are not shown
                // together.
                troops?.Active = !soldier.HasAttachment(TechVariables.AttachmentType.Tank);
            })
        );
        return soldier;
    }

    // The usual "initial" state hides a token. A unit's shows it, unless the unit has not been discovered.
    static TokenView DressUnit(Token unit, TokenStyle style)
    {
        // The size and the ring setting are the same for soldiers and experts, and replace
        // whatever the given style contains.
        var view = TokenKit.Dress(unit, style with { Size = 54, HidesFullRing = true });
        view.Animator.State("initial", 0.05f, _ => (view.Opacity, view.Swell) = (unit.discovered ? 1 : 0, 1));
        return view;
    }

    static SoldierTokenHandle SoldierHandle()
    {
        var face = new HandleFace(SoldierStatuses);
        var kinds = face.GlyphStates = TokenKit.States(face.AddHidden(), UnitGlyphs.Pictures(UnitGlyphs.Kinds));
        var bar = new FillImage
        {
            fromColor = Theme.Insurgent,
            toColor = Theme.Stable,
            fillType = FillType.Horizontal,
            Radius = 3,
        };
        // The track starts inactive, so a new handle shows no battle bar. It lets clicks through,
        // so that it does not get in the way of dragging.
        var track = new Widget(new Box().Color(Theme.Dark).Rounded(5).ClickThrough().Fill(), bar.Fill(2)).Inactive();
        face.Badge.Add(track.Anchor(new Vector2(-0.1f, -0.36f), new Vector2(1.1f, -0.14f)));

        var glow = new Gauge
        {
            FillAmount = 1,
            Thickness = 0.05f,
            Color = Theme.Cream,
            Active = false,
        };
        var handle = new SoldierTokenHandle(face)
        {
            battlebar = track.Attach(new BattleBar3d { fillImage = bar }),
            background = Tint(face.AddHidden()),
            toStateSprite = kinds,
            fromStateSprite = kinds,
            glow = face.Badge.Add(glow.Anchor(new(-0.2f), new Vector2(1.2f))),
        };
        // This has to follow the initializer above, which adds the glow to the badge: only then
        // does it have siblings to go behind.
        glow.MoveToBack();
        face.AddDropIndicators(handle);
        // The glyph states sit on a hidden image, so their current picture has to be copied to the
        // visible fill in each frame.
        face.With(new EveryFrame(() => face.Fill.toSprite = TokenKit.PictureOf(face.GlyphStates)));
        return handle;
    }

    /// <summary>
    /// Builds the bar from three strips on one node. The warning strip, 68 by 14, lies behind the
    /// progress strip, 64 by 10, and so leaves a border of 2 units around it. The node starts
    /// inactive, and Firefight later moves and scales it on the desktop.
    /// </summary>
    static BattleBar2d FlatBattleBar(Node token)
    {
        var (warning, progress) = (Strip("Warning", 68, 14), Strip("Progress", 64, 10));
        _ = new FillSprite(warning)
        {
            fromColor = Theme.Dark,
            toColor = Theme.Warning,
            fillType = FillType.Transparency,
        };
        _ = new FillSprite(progress)
        {
            fromColor = Theme.Insurgent,
            toColor = Theme.Stable,
            fillType = FillType.Horizontal,
        };
        var notch = Strip("Notch", 2, 14);
        // Strip gives each sprite order 2; these two are raised so that the notch lies over the
        // progress and the progress over the warning.
        progress.Order = 3;
        notch.Order = 4;
        var bar = token.Add(
            new Node("Battle bar", warning, progress, notch) { Position = new Vector3(0, -42, 0), Active = false }
        );
        // With the bar as their common pivot the strips turn together; with one pivot each they
        // could drift apart.
        foreach (var strip in (SpriteNode[])[warning, progress, notch])
            strip.FacingPivot = bar;
        return bar.Attach(
            new BattleBar2d
            {
                background = warning,
                progress = progress,
                verticalNotch = notch,
            }
        );

        static SpriteNode Strip(string name, float width, float height) =>
            new(name, BasicPictures.Square) { Size = new Vector2(width, height), Order = 2 };
    }

    static VisualProxy Tint(SpriteNode source) => source.Attach(new VisualProxy { spriteRender = source });

    /// <summary>
    /// The image starts white, which Tinted treats as no tint, so the party's colour shows until
    /// the unit's code sets another.
    /// </summary>
    static VisualProxy Tint(Image source) => source.Attach(new VisualProxy { image = source, color = Color.White });

    // A white background keeps the party's colour; another colour, such as that of a sick unit, replaces it. A
    // transparent one makes the badge greyer instead of transparent, so that it stays readable on any ground.
    static Color Tinted(Color partyColor, Color background)
    {
        // Green times blue measures how close the background is to white. White gives 1 and so the
        // pure party colour; red (1, 0, 0) gives 0 and stays red; pink (1, 0.5, 0.5) gives 0.25, a
        // quarter of the way to the party's colour.
        var hue = Color.Lerp(background.WithAlpha(1), partyColor, MathF.Min(1, background.G * background.B));
        // The cube makes the colour fade quickly: alpha 1 keeps all of it, alpha 0.5 leaves 0.2 +
        // 0.8 * 0.125 = 0.3, and alpha 0 still leaves 0.2.
        return Color.Lerp(Theme.Track, hue, 0.2f + 0.8f * MathF.Pow(background.A, 3));
    }
}
