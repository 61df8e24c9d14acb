/*
 * Maps each kind of card to a glyph and a colour with two independent switches. Of joins the two
 * into a badge, and States uses Of to give an image one state per kind, while plain icons can take
 * GlyphOf alone. Both switches have a fallback, so a kind without an entry gets a general picture
 * instead of an exception.
 */
using Glyph = vantor.ui.MaterialIconKind;

namespace vantor.ui;

/// <summary>The pictures of gifts, sabotage cards and multiplayer abilities.</summary>
public static class CardPictures
{
    public static Picture Of(GiftCard.Type type) => BadgePicture.Of(GlyphOf(type), ColorOf(type));

    /// <summary>Adds a state for each kind of card to an image. The states have the names of the kinds.</summary>
    public static StateSprite States(Image target) => BadgePicture.States<GiftCard.Type>(target, Of);

    /// <summary>
    /// The first arm depends on the numeric order of the enum: RebelCamp and all kinds with higher
    /// values get the insurgent colour. A new kind must therefore be placed on the right side of
    /// RebelCamp. Kinds below it that no arm names get the coalition colour.
    /// </summary>
    public static Color ColorOf(GiftCard.Type type) =>
        type switch
        {
            >= GiftCard.Type.RebelCamp => Theme.Insurgent,
            GiftCard.Type.NatSoldier
            or GiftCard.Type.NatTank
            or GiftCard.Type.NatUrban
            or GiftCard.Type.NatRural
            or GiftCard.Type.NatRemote
            or GiftCard.Type.Fort => Theme.National,
            GiftCard.Type.Money or GiftCard.Type.Ping or GiftCard.Type.Expert => Theme.Warning,
            _ => Theme.Coalition,
        };

    /// <summary>
    /// The Int and Nat variants of a kind share a glyph, so only the colour from ColorOf tells them
    /// apart. RebelSpawn without a number has no arm here and takes the last one, unlike the four
    /// numbered kinds with their dice.
    /// </summary>
    public static Glyph GlyphOf(GiftCard.Type type) =>
        type switch
        {
            GiftCard.Type.IntSoldier or GiftCard.Type.NatSoldier => Glyph.ShieldAccount,
            GiftCard.Type.IntTank or GiftCard.Type.NatTank => Glyph.Tank,
            GiftCard.Type.IntUrban or GiftCard.Type.NatUrban => Glyph.City,
            GiftCard.Type.IntRural or GiftCard.Type.NatRural => Glyph.Barley,
            GiftCard.Type.IntRemote or GiftCard.Type.NatRemote => Glyph.Terrain,
            GiftCard.Type.Expert => Glyph.AccountHardHat,
            GiftCard.Type.Airstrike => Glyph.Airplane,
            GiftCard.Type.Money => Glyph.Cash,
            GiftCard.Type.Drone => Glyph.Quadcopter,
            GiftCard.Type.Fort => Glyph.ChessRook,
            GiftCard.Type.Ping => Glyph.MapMarkerRadius,
            GiftCard.Type.RebelCamp => Glyph.Tent,
            GiftCard.Type.RebelFocus => Glyph.CrosshairsGps,
            GiftCard.Type.RebelAttackMission => Glyph.Pistol,
            GiftCard.Type.DestroyFort => Glyph.Bomb,
            GiftCard.Type.BuildCave => Glyph.ImageFilterHdr,
            GiftCard.Type.Ambush => Glyph.EyeOff,
            GiftCard.Type.Minefield => Glyph.Mine,
            GiftCard.Type.Tunnel => Glyph.Tunnel,
            GiftCard.Type.RebelMove => Glyph.RayStartArrow,
            GiftCard.Type.RebelMove2 => Glyph.Target,
            GiftCard.Type.RebelSpawn1 => Glyph.Dice1,
            GiftCard.Type.RebelSpawn2 => Glyph.Dice2,
            GiftCard.Type.RebelSpawn3 => Glyph.Dice3,
            GiftCard.Type.RebelSpawn4 => Glyph.Dice4,
            _ => Glyph.AccountMultiplePlus,
        };
}
