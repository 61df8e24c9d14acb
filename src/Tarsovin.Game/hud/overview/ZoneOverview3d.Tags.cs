/*
 * Builds the coloured chips that tell the player what is in a zone, created once as fields of the
 * window. Tag makes a chip with one fixed look, and StateTag builds on Tag for chips whose icon
 * and colour follow a named state. PresenceTags lays them out after the stability chip.
 * ShowOwnForces and ShowInsurgents then switch them on or off, so the state names given here must
 * match the strings that ShowOwnForces passes to SwitchState.
 */
namespace vantor.ui;

// The tags that show what is in the zone. Each is visible only while it applies.
public partial class ZoneOverview3d
{
    static readonly Color Friendly = Theme.InkOnDark.Good;
    static readonly Color Hostile = Theme.InkOnDark.Bad;

    /// <summary>
    /// The states change only the icon and colour. ShowOwnForces rewrites the label itself, to
    /// "Garrison" when the zone has just a fort.
    /// </summary>
    public readonly StateSprite iconFortsAndHQ = StateTag(
        "Headquarters",
        ("Headquarter", MaterialIconKind.Flag, Friendly),
        ("Fort", MaterialIconKind.ChessRook, Friendly)
    );
    public readonly StateSprite iconSoldier = StateTag(
        "Soldiers",
        ("soldier int", MaterialIconKind.ShieldAccount, Theme.Coalition),
        ("soldier nat", MaterialIconKind.ShieldAccount, Friendly)
    );
    public readonly Widget iconDrone = Tag(
        "Drone",
        MaterialIconKind.Quadcopter,
        Theme.Coalition,
        "A drone is watching this zone"
    );
    public readonly Widget iconAirstrike = Tag(
        "Airstrike",
        MaterialIconKind.Airplane,
        Theme.Coalition,
        "A jet is over this zone"
    );
    public readonly Widget iconTank = Tag("Tanks", MaterialIconKind.Tank, Friendly, "There are tanks in this zone");
    public readonly Widget iconSecurityInitiative = Tag(
        "Local security",
        MaterialIconKind.PoliceBadge,
        Friendly,
        "Police or militia guard this zone"
    );
    public readonly Widget iconRebels = Tag(
        "Insurgents",
        MaterialIconKind.Pistol,
        Hostile,
        "Insurgents are in this zone"
    );
    public readonly Widget iconRebelCamp = Tag(
        "Insurgent base",
        MaterialIconKind.Tent,
        Hostile,
        "The Insurgents have a base in this zone"
    );
    public readonly Widget iconRebelStrength = Tag("Strong force", MaterialIconKind.ArmFlex, Hostile, null);
    public readonly Widget iconRebelTerritory = Tag(
        "Insurgent territory",
        MaterialIconKind.FlagVariant,
        Hostile,
        "Insurgents control this zone"
    );
    public readonly Widget iconPreviousAttacks = Tag(
        "Attacked before",
        MaterialIconKind.Fire,
        Theme.Warning,
        "This zone has been fought over"
    );

    Widget PresenceTags() =>
        Flow(
                Theme.Chip(stabilityValue),
                iconFortsAndHQ,
                iconSoldier,
                iconTank,
                iconDrone,
                iconAirstrike,
                iconSecurityInitiative,
                iconRebels,
                iconRebelCamp,
                iconRebelStrength,
                iconRebelTerritory,
                iconPreviousAttacks
            )
            .Gap(8);

    /// <summary>
    /// The colour goes to the chip's Image, the same one that StateTag hands to its sprite, so a
    /// later state can replace it.
    /// </summary>
    static Box Tag(string english, MaterialIconKind icon, Color color, string? tooltip)
    {
        var chip = Theme.Chip(english, icon: icon).Color(Tone.Raised).Tooltip(tooltip);
        chip.Need<Image>().Color = color;
        return chip;
    }

    /// <summary>
    /// Needs at least one look, because the first supplies the icon and colour until SwitchState is
    /// called. An empty list would throw at looks[0]. Returns the sprite and not the chip, so
    /// callers reach the widget through its Node.
    /// </summary>
    static StateSprite StateTag(string english, params (string state, MaterialIconKind icon, Color color)[] looks)
    {
        var chip = Tag(english, looks[0].icon, looks[0].color, null);
        var sprite = chip.Attach(new StateSprite { image = chip.Need<Image>() });
        foreach (var (state, icon, color) in looks)
            sprite.State(state, Theme.Glyph(icon), color);
        return sprite;
    }
}
