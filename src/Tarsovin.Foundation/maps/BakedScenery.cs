namespace com.vantorstudios.foundation;

// The ground's picture already shows these objects from above, with their shadows. The 3D models stand on it at the
// same positions. Angles are in degrees, counter-clockwise from the x axis; colours are 0xRRGGBB.

/// <summary>A tree. The radius is that of its crown.</summary>
public sealed record BakedTree(Vector2 Position, float Radius, BakedTreeKind Kind, int Colour);

public enum BakedTreeKind
{
    Broadleaf,
    Conifer,
    Palm,
    Bush,
}

/// <summary>A building with a flat roof.</summary>
public sealed record BakedHouse(Vector2 Position, Vector2 Size, float Angle, float Height, int Colour);

/// <summary>
/// A field whose crops grow with the zone's support. Tier 0 is always there, tier 1 appears with some support, and tier
/// 2 only with much.
/// </summary>
public sealed record BakedField(Vector2 Position, Vector2 Size, float Angle, int Tier);
