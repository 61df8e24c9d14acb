/*
 * Builds the node trees for drones, jets, carrier planes and convoys, and joins them to the
 * components that run them. The methods marked with Template are the entry points, and
 * FrontEnd.IsTouch decides whether a vehicle is drawn as a flat glyph or as a loaded model. The
 * helpers below them create the pictures, shadows, models and animators. The animation callbacks
 * capture the nodes they change, so a node and its animator have to be built together.
 */
namespace vantor.game;

/// <summary>The templates of aircraft and convoys: models on the desktop map, and glyphs on the flat map.</summary>
static class VehicleTemplates
{
    const float CarrierHeight = 90;

    // The airplane glyph's nose points to the upper right. These angles turn it.
    const float NoseDown = 225;
    /// <summary>
    /// With the nose at 45 degrees and angles that grow counterclockwise, 45 - 45 gives 0, which is
    /// right, and 45 + 225 gives 270, which is down.
    /// </summary>
    const float NoseRight = -45;

    [Template(Drone.Template)]
    static Drone SurveillanceDrone() => CirclingAircraft("drone", MaterialIconKind.Quadcopter);

    [Template(Drone.HelicopterTemplate)]
    static Drone Gunship() => CirclingAircraft("helicopter", MaterialIconKind.Fan);

    [Template(FighterJet.Template)]
    static FighterJet Jet()
    {
        if (!FrontEnd.IsTouch)
        {
            var body = ModelNode("jet");
            return new Node("Jet", body, Shadow(MaterialIconKind.Airplane, NoseDown)).Attach(
                new FighterJet3d { meshRenderer = body, animator = Banking(body) }
            );
        }

        var (picture, shadow) = (
            AircraftSprite(MaterialIconKind.Airplane, NoseDown),
            Shadow(MaterialIconKind.Airplane, NoseDown)
        );
        // Banking scales just the node it is given, so the picture and its shadow need an animator
        // each to shrink together.
        return new Node("Jet", picture, shadow).Attach(
            new FighterJet2d
            {
                spriteRenderer = picture,
                shadow = shadow,
                animator = Banking(picture),
                shadowAnimator = Banking(shadow),
            }
        );
    }

    [Template(CarrierPlane.Template)]
    static CarrierPlane Carrier()
    {
        var picture = FrontEnd.IsTouch
            ? AircraftSprite(MaterialIconKind.Airplane, NoseRight)
            : Shadow(MaterialIconKind.Airplane, NoseRight);
        var node = new Node("CarrierPlane", picture);
        if (!FrontEnd.IsTouch)
        {
            // CarrierPlane fades its sprite, which on the desktop is only the shadow. So copy the sprite's alpha to the
            // model.
            var (model, fullAlpha) = (node.Add(ModelNode("carrier")), picture.Color.A);
            (model.Angle, model.Position, picture.Size) = (90, new Vector3(0, 0, -CarrierHeight), new Vector2(84));
            // The shadow starts at alpha 0.25, and that value counts as fully opaque: when the
            // fade reaches 0.125, the model gets 0.125 / 0.25 = 0.5. So fullAlpha has to be read
            // before a fade begins.
            node.With(new EveryFrame(() => model.Overrides.Set("_Opacity", picture.Color.A / fullAlpha)));
        }
        return node.Attach(new CarrierPlane { spriteRenderer = picture, animator = picture.Attach(new Animator()) });
    }

    [Template(Convoy.Template)]
    static Convoy SupplyConvoy()
    {
        var convoy = new Convoy();
        var view = TokenKit.Dress(
            convoy,
            new TokenStyle(Theme.Coalition, MaterialIconKind.Truck) { Size = 34, HidesFullRing = true }
        );
        convoy.Node.With(new EveryFrame(() => view.Fill.fill = convoy.health));
        return convoy;
    }

    [Template(Convoy.HandleTemplate)]
    static ConvoyTokenHandle ConvoyHandle() => new(new HandleFace());

    [Template(ConvoyUnit.Template)]
    static ConvoyUnit Truck()
    {
        var mark = new SpriteNode("Mark", FrontEnd.IsTouch ? BasicPictures.Disc : BasicPictures.Ring)
        {
            Size = new Vector2(FrontEnd.IsTouch ? 8 : 19),
            Color = Theme.Cream,
        };
        var model = FrontEnd.IsTouch ? null : ModelNode("truck");
        // Hiding shrinks evenly from 1 to 0. Splitting swells first: (1 + 3t)(1 - t) is 1 at t =
        // 0, about 1.33 at t = 1/3 and 0 at t = 1.
        var animator = new Animator()
            .State("ConvoyUnitHide", 0.4f, t => Resize(1 - t))
            .State("ConvoyUnitSplit", 0.5f, t => Resize((1 + 3 * t) * (1 - t)));
        var truck = new Node("ConvoyUnit", mark, animator);
        if (model != null)
            truck.Add(model);
        return truck.Attach(
            new ConvoyUnit
            {
                animator = animator,
                spriteRenderer = mark,
                mesh = model,
            }
        );

        void Resize(float size)
        {
            // Both animations end at size 0, and the floor of 0.001 keeps the scale from becoming
            // exactly zero.
            mark.Scale = new Vector3(MathF.Max(size, 0.001f));
            model?.Scale = mark.Scale;
        }
    }

    static Drone CirclingAircraft(string model, MaterialIconKind glyph)
    {
        Visual body = FrontEnd.IsTouch ? AircraftSprite(glyph, 0) : ModelNode(model);
        // One full sine cycle takes the scale from 1 to 1.03, down to 0.97 and back to 1, so the
        // loop repeats without a jump.
        var animator = body.Attach(
            new Animator { DefaultState = "fly" }.Looping(
                "fly",
                3,
                t => body.Scale = new Vector3(1 + 0.03f * MathF.Sin(t * MathF.Tau))
            )
        );
        Drone drone = body is MeshNode mesh
            ? new Drone3d { meshRenderer = mesh, animator = animator }
            : new Drone2d
            {
                spriteRenderer = (SpriteNode)body,
                shadow = Shadow(glyph, 0),
                animator = animator,
            };
        var node = new Node(model, body) { Scale = new Vector3(0.05f) };
        if (drone.shadow != null)
            node.Add(drone.shadow);
        return node.Attach(drone);
    }

    /// <summary>
    /// Half a sine wave shrinks the body from 1 to 0.85 at the middle of the turn and brings it
    /// back to 1.
    /// </summary>
    static Animator Banking(Node body) =>
        body.Attach(
            new Animator().State("turn", 0.8f, t => body.Scale = new Vector3(1 - 0.15f * MathF.Sin(t * MathF.PI)))
        );

    /// <summary>
    /// When the load returns null, the node is still created but has no mesh, so a missing model
    /// does not throw here.
    /// </summary>
    static MeshNode ModelNode(string model) =>
        new() { Name = model, Mesh = Resources.Load<Model>($"models/vehicles/{model}")?.Mesh };

    static SpriteNode AircraftSprite(MaterialIconKind glyph, float angle) =>
        new("Picture", Theme.Glyph(glyph))
        {
            Size = new Vector2(64),
            Color = Theme.Cream,
            Angle = angle,
            Draped = false,
            Order = 6,
        };

    static SpriteNode Shadow(MaterialIconKind glyph, float angle) =>
        new("Shadow", Theme.Glyph(glyph))
        {
            Size = new Vector2(56),
            Color = Color.Black.WithAlpha(0.25f),
            Angle = angle,
            Order = 1,
        };
}
