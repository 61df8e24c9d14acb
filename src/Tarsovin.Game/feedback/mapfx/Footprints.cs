namespace vantor.game;

/// <summary>
/// A trail of footprints along the route that a dragged unit would take. The prints are reused for the next trail.
/// </summary>
public class Footprints : Component
{
    public const string Template = "prefabs/Footprints";

    public readonly List<StateSprite> spawnedPrints = [];
    public readonly RouteStrategy strategy = new();

    /// <summary>The footprints' sprite states, indexed by <see cref="Partisan"/>.</summary>
    public readonly string[] states = ["int_soldier", "nat_soldier", "expert"];

    public Node footprintRoot
    {
        get => field ??= Scenes.FindNamed("Top") ?? throw Unset.Link();
        set;
    }

    public void DrawRoute(PathRoute<ZoneController> route, Partisan party)
    {
        ClearRoute();
        strategy.Route(
            route,
            (position, rotation, flipped, number) =>
            {
                var print = Take(number);
                print.SwitchState(states[(int)party]);
                print.Node.Rotation = rotation;
                print.Node.Active = true;
                print.Node.Position = position;
                print.Node.Scale = new Vector3(1, flipped ? -1 : 1, 1);
            }
        );
    }

    public void ClearRoute()
    {
        foreach (var print in spawnedPrints.Where(print => print.Exists()))
            print.Node.Active = false;
    }

    /// <summary>Destroys the footprints, but not the component.</summary>
    public new void Destroy()
    {
        foreach (var print in spawnedPrints)
            print.Node.Destroy();
        spawnedPrints.Clear();
    }

    protected override void WhenDestroyed() => Destroy();

    StateSprite Take(int number)
    {
        if (spawnedPrints.ElementAtOrDefault(number) is { } kept && kept.Exists() && !kept.Node.Active)
            return kept;
        var print = Templates.Require<StateSprite>(Template, footprintRoot);
        spawnedPrints.Add(print);
        return print;
    }

    // The icon points north, but a footprint's direction is its node's x axis.
    [Template(Template)]
    static Node Print()
    {
        var shoes = Theme.Glyph(MaterialIconKind.ShoePrint);
        var sprite = new SpriteNode("Shoes")
        {
            Size = new(36),
            Angle = -90,
            Order = 1,
        };
        var print = new StateSprite { mode = StateSprite.Mode.SpriteRenderer, spriteRenderer = sprite }
            .State("int_soldier", shoes, Color.Lerp(Theme.Coalition, Color.White, 0.4f))
            .State("nat_soldier", shoes, Color.Lerp(Theme.Stable, Color.White, 0.6f))
            .State("expert", shoes, Theme.Cream);
        return new Node("Footprint", sprite).With(print);
    }
}

/// <summary>
/// A footprint in the interface. In a versus match, it marks the way of insurgents on the opponent's map.
/// </summary>
public class ScreenSpaceFootprint : ScreenSpaceObject
{
    public required StateSprite footprint;

    protected override void WhenDestroyed() => screenspace?.Remove(this);

    [Template("prefabs/Footprints3d")]
    static ScreenSpaceFootprint Build()
    {
        var shoes = new Image { Angle = -90 }
            .Fill()
            .Pivot(0.5f, 0.5f);
        var print = new StateSprite(shoes).State("rebel", Theme.Glyph(MaterialIconKind.ShoePrint), Theme.Cream);
        return new Widget(shoes)
            .Named("Footprint")
            .Size(48)
            .At(0, 0)
            .Pivot(0.5f, 0.5f)
            .Attach(new ScreenSpaceFootprint { footprint = print });
    }
}
