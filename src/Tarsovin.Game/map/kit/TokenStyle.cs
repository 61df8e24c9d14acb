namespace vantor.game;

/// <summary>
/// How a kind of token looks: a badge with the side's colour and a white glyph and, for some, a model up close.
/// </summary>
public record TokenStyle(Color SideColor, MaterialIconKind Glyph)
{
    /// <summary>
    /// The badge's diameter: in canvas units on the desktop, and in map units on the touch map, where it also depends
    /// on the zoom.
    /// </summary>
    public float Size { get; init; } = 48;

    /// <summary>Whether the ring is hidden when it is full, as for health and travel.</summary>
    public bool HidesFullRing { get; init; }

    /// <summary>Resource path of the model that replaces the badge up close.</summary>
    public string? Model { get; init; }

    /// <summary>The token's status states besides "none" and "pulse".</summary>
    public IReadOnlyList<(string state, MaterialIconKind glyph)> Statuses { get; init; } = [];
}
