namespace vantor.game;

/// <summary>The cells that belong to the zone with that ident.</summary>
public record HexZoneBundle(string ident, Hex[] hexes);
