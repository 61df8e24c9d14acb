namespace vantor.game;

/// <summary>
/// How a kind of token looks: the side's colour and a white glyph from afar, and perhaps a model up close.
/// </summary>
public record TokenStyle(Color Side, MaterialIconKind Glyph)
{
    /// <summary>Across the badge: canvas units on the desktop, map units on the touch map.</summary>
    public float Size { get; init; } = 48;

    /// <summary>The ring shows only while it is short of full, as suits health and travel.</summary>
    public bool HidesFullRing { get; init; }

    /// <summary>Resource path of the model that takes the badge's place up close.</summary>
    public string? Model { get; init; }

    /// <summary>The token's status states besides "none" and "pulse".</summary>
    public IReadOnlyList<(string state, MaterialIconKind glyph)> Statuses { get; init; } = [];
}
