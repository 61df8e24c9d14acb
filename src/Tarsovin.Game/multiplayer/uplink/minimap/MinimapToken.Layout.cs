/*
 * Builds the widgets of a token and chooses their pictures. The constructor gives the icon its
 * states from TokenType and the corner badge its states from Status, using the two PictureOf
 * overloads. ShowAndUpdate then selects a state by the name of the enum value, sets the health bar
 * and makes the token visible. A new enum value therefore needs a picture here as well as its
 * number in the enum.
 */
using Glyph = vantor.ui.MaterialIconKind;

namespace vantor.ui;

public partial class MinimapToken
{
    public readonly StateSprite icon;
    /// <summary>
    /// Only active while health is below 1, so an undamaged token has no bar. SetHealthColor sets
    /// the colours of the remaining and the lost part.
    /// </summary>
    public readonly FillImage healthFill;
    public readonly StateSprite cornerStatus;
    public readonly Widget canvasGroup;

    /// <summary>
    /// The size is the side of the square in canvas units. MinimapTokenCluster keeps 42 for the top
    /// row and passes 34 for the bottom row.
    /// </summary>
    public MinimapToken(float size = 42)
    {
        icon = BadgePicture.States<TokenType>(new Image().Fill(), PictureOf);
        // The anchors run from 0.6 to 1.15 of the token, so the badge overlaps its corner and
        // sticks out by 15%. On a token of 42 units it is about 23 units wide.
        cornerStatus = BadgePicture.States<Status>(new Image().Anchor(new(0.6f), new Vector2(1.15f)), PictureOf);
        // The lost health fills the bar from its end.
        healthFill = new FillImage
        {
            Radius = 3,
            minFill = 1,
            maxFill = 0,
            flip = true,
        }
            .Height(6)
            .Anchor(Anchor.BottomEdge, 2, -6);
        canvasGroup = Stack(icon, healthFill, cornerStatus).Named("MinimapToken").Size(size).With(this);
    }

    /// <summary>
    /// Returns null for None and for numbers outside the enum, which leaves that state without a
    /// picture.
    /// </summary>
    static Picture? PictureOf(TokenType type)
    {
        // Everything outside the range of IsCoalition gets the National colour, even a Cave. So
        // only the arms that pair an Int type with a Nat type may use this value, and the others
        // name their own colour.
        var side = IsCoalition(type) ? Theme.Coalition : Theme.National;
        return type switch
        {
            TokenType.IntSoldier or TokenType.NatSoldier => BadgePicture.Of(Glyph.ShieldAccount, side),
            TokenType.IntTank or TokenType.NatTank => BadgePicture.Of(Glyph.Tank, side),
            TokenType.IntUrban or TokenType.NatUrban => BadgePicture.Of(Glyph.City, side),
            TokenType.IntRemote or TokenType.NatRemote => BadgePicture.Of(Glyph.Terrain, side),
            TokenType.IntRural or TokenType.NatRural => BadgePicture.Of(Glyph.Barley, side),
            TokenType.Airstrike => BadgePicture.Of(Glyph.Airplane, Theme.Coalition),
            TokenType.Drone => BadgePicture.Of(Glyph.Quadcopter, Theme.Coalition),
            TokenType.HQ => BadgePicture.Of(Glyph.Flag, Theme.Coalition),
            TokenType.Garrison => BadgePicture.Of(Glyph.ChessRook, Theme.National),
            TokenType.ExpertFort => BadgePicture.Of(Glyph.HomeAccount, Theme.Warning),
            TokenType.Expert => BadgePicture.Of(Glyph.AccountHardHat, Theme.Warning),
            TokenType.VIP => BadgePicture.Of(Glyph.AccountStar, Theme.Warning),
            TokenType.Cave => BadgePicture.Of(Glyph.ImageFilterHdr, Theme.Brown),
            TokenType.CaveOccupied => BadgePicture.Of(Glyph.ImageFilterHdr, Theme.Insurgent),
            TokenType.Tunnel => BadgePicture.Of(Glyph.Tunnel, Theme.Insurgent),
            TokenType.InsurgentCamp => BadgePicture.Of(Glyph.Tent, Theme.Insurgent),
            TokenType.Stronghold => BadgePicture.Of(Glyph.Castle, Theme.Insurgent),
            TokenType.Mines => BadgePicture.Of(Glyph.Mine, Theme.Insurgent),
            TokenType.OpiumFarm => BadgePicture.Of(Glyph.FlowerPoppy, Theme.Insurgent),
            TokenType.Move1 => BadgePicture.Of(Glyph.RayStartArrow, Theme.Insurgent),
            TokenType.Move2 => BadgePicture.Of(Glyph.Target, Theme.Insurgent),
            _ => null,
        };
    }

    /// <summary>
    /// The last arm draws the hammer for Building, and would do so for a new status without its own
    /// arm. Undefined numbers do not get that far, because ShowAndUpdate turns them into None,
    /// which has no picture.
    /// </summary>
    static Picture? PictureOf(Status status) =>
        status == Status.None
            ? null
            : BadgePicture.Of(
                status switch
                {
                    Status.Withdrawing => Glyph.ExitRun,
                    Status.Travelling => Glyph.Walk,
                    Status.Fighting => Glyph.Pistol,
                    Status.ClearingCave => Glyph.Flashlight,
                    Status.CollectingDepo => Glyph.PackageVariant,
                    Status.ClearingOpium => Glyph.Fire,
                    Status.Mission => Glyph.FlagTriangle,
                    Status.Supporting => Glyph.ShieldPlus,
                    Status.Searching => Glyph.Magnify,
                    _ => Glyph.Hammer,
                },
                Theme.Dark
            );
}
