/*
 * Builds the map tokens of structures, depots and gifts, and the handles that go with them. A
 * token's method creates the game object, has Dress give it a TokenView, and then fills in the
 * fields that the object's own code uses, such as its state sprites. A handle's method wraps a new
 * HandleFace. Where a token and its handle both show states, they take them from the same
 * property, so that a state name means the same picture on both.
 */
namespace vantor.game;

/// <summary>The templates of both sides' structures, of depots and of gifts, and of their handles.</summary>
static class SiteTemplates
{
    static readonly Color Navy = Color.Hex("#2A5C8A");
    static readonly Color Earth = Color.Hex("#7A6248");

    static IEnumerable<(string state, Picture? picture)> HeadquartersStates =>
        UnitGlyphs.Pictures(("fine", MaterialIconKind.Flag), ("destroyed", MaterialIconKind.FlagOff));

    static IEnumerable<(string state, Picture? picture)> TankStates => UnitGlyphs.Pictures(("player", UnitGlyphs.Tank));

    /// <summary>
    /// Takes the state names from the enum, so a new gift type gets a state without a change here;
    /// GiftGlyph then finds its picture, at worst the plain gift.
    /// </summary>
    static IEnumerable<(string state, Picture? picture)> GiftStates =>
        UnitGlyphs.Pictures(Enum.GetNames<GiftCard.Type>().Select(name => (name, GiftGlyph(name))));

    [Template(Headquarter.Template)]
    static Headquarter Headquarters()
    {
        var headquarters = new Headquarter();
        var view = Dress(headquarters, Navy, MaterialIconKind.Flag, 60, "headquarters");
        headquarters.healthStatus = TokenKit.States(headquarters.sprite, HeadquartersStates);
        // The stages are the model's direct children in the order the model has them, so
        // reordering these parts changes the stages. Without a model the list is empty, not null.
        headquarters.stages = view.Model is { } model ? [.. model.Children] : [];
        return headquarters;
    }

    [Template(Headquarter.HandleTemplate)]
    static HeadquarterTokenHandle HeadquartersHandle()
    {
        var face = new HandleFace();
        // The states sit on a hidden image. The face and the handle share this one object, so a
        // state set through healthStatus is also the face's glyph state.
        face.GlyphStates = TokenKit.States(face.AddHidden(), HeadquartersStates);
        return new HeadquarterTokenHandle(face) { healthStatus = face.GlyphStates };
    }

    [Template(Fort.Template)]
    static Post Garrison() => DressPost(new Fort(), Theme.National, MaterialIconKind.ChessRook, "garrison");

    [Template(Fort.HandleTemplate)]
    static FillStatusHandle GarrisonHandle() => new(new HandleFace());

    [Template(VIP.Template)]
    static Post Embassy() => DressPost(new VIP(), Navy, MaterialIconKind.Bank, "embassy");

    [Template(VIP.HandleTemplate)]
    static FillStatusHandle EmbassyHandle() => new(new HandleFace());

    [Template(RebelBase.Template)]
    static RebelBase InsurgentBase()
    {
        var camp = new RebelBase();
        var view = Dress(camp, Theme.Insurgent, MaterialIconKind.Tent, 60, "insurgent_camp");
        camp.undiscovered = view.Marker;
        return camp;
    }

    [Template(RebelBase.HandleTemplate)]
    static FillStatusHandle InsurgentBaseHandle() => new(new HandleFace());

    [Template(CaveToken.Template)]
    static CaveToken Cave()
    {
        const float EmptyOpacity = 0.7f;
        var cave = new CaveToken();
        var view = Dress(cave, Earth, MaterialIconKind.Landslide, 44, "cave");
        // The two states mirror each other between opacity 1 and 0.7, with 0.85 halfway. Each also
        // sets the swell to 1, so that no size from another state remains.
        view.Animator.State("TokenFade", 0.6f, t => (view.Opacity, view.Swell) = (Maths.Lerp(1, EmptyOpacity, t), 1))
            .State("TokenFadeIn", 0.6f, t => (view.Opacity, view.Swell) = (Maths.Lerp(EmptyOpacity, 1, t), 1));
        // An occupied cave stays earth-coloured until it is discovered; otherwise its colour would
        // give the occupants away.
        cave.Node.With(
            new EveryFrame(() => view.SideColor = cave.discovered && cave.isOccupied ? Theme.Insurgent : Earth)
        );
        return cave;
    }

    [Template(CaveToken.HandleTemplate)]
    static FillStatusHandle CaveHandle() => new(new HandleFace());

    [Template(TankDepot.Template)]
    static TankDepot Tanks()
    {
        var depot = new TankDepot();
        Dress(depot, Earth, UnitGlyphs.Tank, 44, "tank_depot");
        depot.stateSprite = TokenKit.States(depot.sprite, TankStates);
        return depot;
    }

    [Template(TankDepot.HandleTemplate)]
    static TankDepotTokenHandle TanksHandle()
    {
        var face = new HandleFace();
        face.GlyphStates = TokenKit.States(face.AddHidden(), TankStates);
        return new TankDepotTokenHandle(face) { stateSprite = face.GlyphStates };
    }

    [Template(SpecialistDepot.Template)]
    static SpecialistDepot Specialists()
    {
        var depot = new SpecialistDepot();
        Dress(depot, Earth, MaterialIconKind.PackageVariant, 44, "depot");
        // The badge has a single glyph, so both fields refer to the same StateSprite: setting a
        // state through either one changes the same picture, and the last call wins.
        depot.toStateSprite = depot.fromStateSprite = TokenKit.States(
            depot.sprite,
            UnitGlyphs.Pictures(UnitGlyphs.Specialists)
        );
        return depot;
    }

    [Template(SpecialistDepot.HandleTemplate)]
    static SpecialistDepotTokenHandle SpecialistsHandle()
    {
        var face = new HandleFace();
        var kinds = face.GlyphStates = TokenKit.States(face.AddHidden(), UnitGlyphs.Pictures(UnitGlyphs.Specialists));
        return new SpecialistDepotTokenHandle(face) { toStateSprite = kinds, fromStateSprite = kinds };
    }

    [Template(GenericBuildingToken.Template)]
    static GenericBuildingToken Building()
    {
        var building = new GenericBuildingToken();
        // There is no model yet because it depends on the building's kind; BuildingLook.Show loads
        // it once the kind is known.
        var view = Dress(building, Earth, MaterialIconKind.Home, 44, model: null);
        // This fill sprite is hidden. What the player sees is the view's own fill, which
        // BuildingLook sets from the building every frame.
        building.fillSprite = new FillSprite(view.AddHidden("Building fill"));
        building.status = building.statusSprite;
        building.Node.With(new BuildingLook(building, view));
        return building;
    }

    [Template(GenericBuildingToken.HandleTemplate)]
    static GenericBuildingHandle BuildingHandle() => new(new HandleFace());

    [Template(DevAidBuilder.Template)]
    static DevAidBuilder AidBuilder()
    {
        var builder = new DevAidBuilder();
        Dress(builder, UnitGlyphs.ColorOf(Partisan.Expert), MaterialIconKind.Excavator, 44, "aid_builder");
        return builder;
    }

    [Template(GiftToken.Template)]
    static GiftToken Gift()
    {
        var gift = new GiftToken();
        Dress(gift, Theme.Warning, MaterialIconKind.Gift, 54, model: null);
        gift.state = TokenKit.States(gift.sprite, GiftStates);
        return gift;
    }

    [Template(GiftToken.HandleTemplate)]
    static GiftTokenHandle GiftHandle()
    {
        var face = new HandleFace();
        face.GlyphStates = TokenKit.States(face.AddHidden(), GiftStates);
        face.AddCaption(Theme.Text("Claim"));
        return new GiftTokenHandle(face) { typeSprite = face.GlyphStates };
    }

    /// <summary>
    /// Exact names are tried first. Other names are matched by their ending, ignoring case, against
    /// the unit kinds in order: a name such as "NationalTank" would end with "tank" and get the
    /// tank's glyph. The explicit default matters: without it, a name with no match would yield the
    /// enum's zero value instead of the gift.
    /// </summary>
    static MaterialIconKind GiftGlyph(string kind) =>
        kind switch
        {
            "Expert" => UnitGlyphs.Expert,
            "Airstrike" => MaterialIconKind.Airplane,
            "Money" => MaterialIconKind.Cash,
            "Drone" => MaterialIconKind.Quadcopter,
            "Fort" => MaterialIconKind.ChessRook,
            _ => UnitGlyphs
                .Kinds.FirstOrDefault(
                    unit => kind.EndsWith(unit.state, StringComparison.OrdinalIgnoreCase),
                    (state: "", glyph: MaterialIconKind.Gift)
                )
                .glyph,
        };

    /// <summary>
    /// Returns the post rather than its view, so that a template can be a single expression.
    /// </summary>
    static Post DressPost(Post post, Color side, MaterialIconKind glyph, string model)
    {
        Dress(post, side, glyph, 46, model);
        return post;
    }

    /// <summary>
    /// The model is a bare name, to which the resource folder is added: "cave" becomes
    /// "models/tokens/cave". Null means that the token has only its flat badge.
    /// </summary>
    static TokenView Dress(Token token, Color side, MaterialIconKind glyph, float size, string? model) =>
        TokenKit.Dress(
            token,
            new TokenStyle(side, glyph)
            {
                Size = size,
                HidesFullRing = true,
                Model = model == null ? null : $"models/tokens/{model}",
            }
        );
}
