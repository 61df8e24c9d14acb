namespace vantor.game;

/// <summary>The traffic of a zone's city, on the desktop map.</summary>
public class City : Component
{
    public required ZoneController zone;
    public int maxDots = 40;

    /// <summary>Has no effect.</summary>
    public float dotSpeed = 1;

    /// <summary>Only z is used, and only affects what the dots are drawn over.</summary>
    public Vector3 dotsOffset;
    public readonly List<CityDot> dots = [];
    Vector3 originalDotScale = Vector3.One;
    bool setup;
    RandomPicker<Hex>? hexPicker;

    public float dotSize
    {
        get;
        set
        {
            foreach (var dot in dots)
                dot.Node.Scale = originalDotScale * value;
            field = value;
        }
    } = 1;

    /// <summary>An urban cell away from the border; null if the zone has none.</summary>
    public Hex? RandomTraversableHex()
    {
        hexPicker ??= new(zone.hexes.Where(hex => hex is { terrain: Hex.Terrain.Urban, isBorder: false }));
        return hexPicker.Count > 0 ? hexPicker.Pick() : null;
    }

    public Vector2 RandomTraversablePosition()
    {
        if (RandomTraversableHex() is { } hex)
            return hex.position;
        Log.Warning("WARNING: zone has a city but no non-border urban hexes.");
        return zone.position;
    }

    protected override void WhenCreated()
    {
        while (dots.Count < maxDots && Templates.Create<CityDot>("PC/prefabs/CityDot3d", Node) is { } dot)
        {
            originalDotScale = dot.Node.Scale;
            dot.Node.WorldPosition = Ground.Drape(zone.position.ToVector3(0));
            dot.Node.Scale *= dotSize;
            dots.Add(dot);
        }
    }

    protected override void EachFrame()
    {
        // The level's objects get frames before the world has been built.
        if (setup || zone.index < 0)
            return;
        foreach (var dot in dots)
            dot.InitWithCity(this);
        setup = true;
    }

    protected override void WhenDestroyed()
    {
        foreach (var dot in dots.Where(dot => dot.Exists()))
            dot.DissipateAndDestroy();
    }
}
