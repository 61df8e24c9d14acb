namespace com.vantorstudios.foundation;

// The ground picture shows all of these from above, with their shadows, so a model can stand right on its own picture.
// Angles are degrees counter-clockwise from the x axis; colours are 0xRRGGBB.

/// <summary>A tree, with the radius of its crown.</summary>
public sealed record BakedTree(Vector2 Position, float Radius, BakedTreeKind Kind, int Colour);

public enum BakedTreeKind
{
    Broadleaf,
    Conifer,
    Palm,
    Bush,
}

/// <summary>A flat-roofed building.</summary>
public sealed record BakedHouse(Vector2 Position, Vector2 Size, float Angle, float Height, int Colour);

/// <summary>
/// A plot whose crop grows with the zone's support; it shows from level <paramref name="Tier"/> (0 to 2) on.
/// </summary>
public sealed record BakedField(Vector2 Position, Vector2 Size, float Angle, int Tier);
