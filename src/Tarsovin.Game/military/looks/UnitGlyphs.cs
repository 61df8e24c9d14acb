namespace vantor.game;

/// <summary>The glyphs and colours of the player's units, on the map and in the training queue.</summary>
public static class UnitGlyphs
{
    public const MaterialIconKind Soldier = MaterialIconKind.ShieldAccount;
    public const MaterialIconKind Tank = MaterialIconKind.Tank;
    public const MaterialIconKind Expert = MaterialIconKind.AccountHardHat;

    public static readonly (string state, MaterialIconKind glyph)[] Specialists =
    [
        ("rural", MaterialIconKind.Barley),
        ("urban", MaterialIconKind.City),
        ("remote", MaterialIconKind.ImageFilterHdr),
    ];

    public static readonly (string state, MaterialIconKind glyph)[] Kinds =
    [
        ("soldier", Soldier),
        ("tank", Tank),
        .. Specialists,
    ];

    public static Color ColorOf(Partisan party) =>
        party switch
        {
            Partisan.International => Theme.Coalition,
            Partisan.National => Theme.National,
            _ => Color.Hex("#C9792B"),
        };

    /// <summary>The pictures that a <see cref="StateSprite"/> shows for these states.</summary>
    public static IEnumerable<(string state, Picture? picture)> Pictures(
        params IEnumerable<(string state, MaterialIconKind glyph)> states
    ) => states.Select(it => (it.state, (Picture?)Theme.Glyph(it.glyph)));
}
