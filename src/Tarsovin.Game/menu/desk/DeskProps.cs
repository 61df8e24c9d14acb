/*
 * Builds the decorations that fill the space beside a screen's controls. Area stacks objects
 * around its centre and lets clicks through, and Briefing fills such an area with a map, a folder,
 * portraits and a pencil. The map is the last one in Launcher.All that is available, so there must
 * be at least one, or Last throws.
 */
namespace vantor.menu;

/// <summary>Groups of objects that decorate the desk beside a screen's controls.</summary>
public static class DeskProps
{
    /// <summary>Fills the remaining space of a row. Place objects with <c>At</c>, relative to its centre.</summary>
    public static Widget Area(params IEnumerable<Node> things) => Stack(things).Grow().ClickThrough();

    /// <summary>The region that the player has reached, the first governors and a folder with orders.</summary>
    public static Widget Briefing() =>
        Area(
            MapSheet
                .Of(Launcher.All.Last(map => UnlockManager.IsAvailable(map.unlockable_ident)), 1080, 2.5f)
                .At(0, 120),
            Orders().At(270, -235),
            Polaroid.Of(Partner.General, 180, 8).At(-465, -262),
            Polaroid.Of(Partner.Economist, 180, -7).At(-98, -300),
            Polaroid.Of(Partner.CivilServant, 196, 2).At(-280, -272),
            Pencil(-4).At(-230, -428)
        );

    /// <summary>
    /// Paints a pencil that points to the left, in layers from the shadow to the band, and then
    /// turns the whole widget.
    /// </summary>
    public static Widget Pencil(float angle) => new Drawing(
            (painter, rect) =>
            {
                // Leaves 36 units for the sharpened tip, so 244 of the 280 remain for the body.
                var body = new Rect(rect.X + 36, rect.Y, rect.Width - 36, rect.Height);
                var tip = new Vector2(rect.X, rect.Center.Y);
                painter.Box(body with { Y = body.Y - 6 }, Color.Black.WithAlpha(0.3f), 4);
                painter.Polygon([tip, body.Min, new(body.X, body.YMax)], Theme.Parchment);
                // The lead follows the slope of the wood: 8 units of half height over 36 make
                // about 2.7 over 12.
                painter.Polygon([tip, tip + new Vector2(12, -2.7f), tip + new Vector2(12, 2.7f)], Theme.Dark);
                painter.Gradient(body, Theme.Insurgent, Color.Lerp(Theme.Insurgent, Theme.Dark, 0.5f), 2);
                painter.Box(body with { X = body.XMax - 36, Width = 16 }, Theme.Sand);
            }
        ).Size(280, 16).Set(pencil => pencil.Angle = angle);

    /// <summary>
    /// Press is not called on the stamp, so it appears already on the paper.
    /// </summary>
    static Folder Orders() =>
        new Folder(
            "OPERATION ORDERS",
            Theme.Overline("TO THE GOVERNOR"),
            Theme.Heading("Stabilise the region"),
            Theme.Paragraph("Win the people over. Contain the insurgency. Keep your reputation.").MaxWidth(320),
            new Stamp("CLASSIFIED", Theme.Larger).Anchor(Anchor.BottomRight, 40, 60).Opacity(0.85f)
        )
            .AlignLeft()
            .Size(520, 380)
            .Set(folder => folder.Angle = -5);
}
