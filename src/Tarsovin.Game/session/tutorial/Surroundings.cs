namespace vantor.game;

/// <summary>
/// Finds what a tutorial's bubble should not cover, and what the holes in its <see cref="Cloak"/> should not cut. All
/// areas are in screen pixels.
/// </summary>
static class Surroundings
{
    /// <summary>Larger pictures are backgrounds, which a bubble may cover.</summary>
    const float LargestIcon = 160;

    public static List<Rect> Texts(GameView gameView) => Visible<Label>(gameView).ConvertAll(AreaOf);

    /// <summary>The texts, and the badges, seals and rising numbers on the map, unless a window covers it.</summary>
    public static IEnumerable<Rect> TextsAndBadges(GameView gameView) =>
        gameView.mainMapUI.Opacity > 0 ? [.. Texts(gameView), .. Badges(gameView)] : Texts(gameView);

    static IEnumerable<Rect> Badges(GameView gameView) =>
        [
            .. gameView
                .world.tokens.GetTokens<Token>(token => token is { discovered: true, isMoving: false })
                .Select(AreaOf),
            .. gameView.world.zones.Select(zone => zone.Get<ZoneMarks>()?.SealArea).OfType<Rect>(),
            .. gameView.world.verticalNotifications.notifications.Select(number => number.rect.ScreenRect),
        ];

    public static List<Rect> TextsIconsAndTokens(GameView gameView)
    {
        var areas = Texts(gameView);
        areas.AddRange(
            Visible<Image>(gameView)
                .Where(image => image is { Visible: true, Picture: not null } && image.Size.Y < LargestIcon)
                .Select(image => image.ScreenRect)
        );
        areas.AddRange(Visible<HexPlate>(gameView).Where(plate => plate.Color.A > 0).Select(plate => plate.ScreenRect));
        if (gameView.mainMapUI.Opacity > 0)
            areas.AddRange(gameView.world.tokens.GetTokens<Token>(token => token.discovered).Select(AreaOf));

        areas.AddRange(
            Visible<Button>(gameView).Where(button => button.Size.Y < LargestIcon).Select(button => button.ScreenRect)
        );

        // The parts of a tile, such as its price, count as one thing.
        return areas.FindAll(area => !areas.Exists(whole => whole != area && Holds(whole, area)));
    }

    public static bool Holds(Rect whole, Rect part) => whole.Contains(part.Min) && whole.Contains(part.Max);

    // A number on a disc counts with its disc.
    static Rect AreaOf(Label label) =>
        label.Parent is Image { Picture: var plate } disc && plate == BasicPictures.Disc
            ? disc.ScreenRect
            : Rect.FromCorners(label.ToScreen(label.TextRect.Min), label.ToScreen(label.TextRect.Max));

    static Rect AreaOf(Token token) => ScreenShapes.Of(token.GetInteractiveObject(), Tutorial.ObjectMargin);

    // The lessons themselves and the pause window are on canvases of their own.
    static List<T> Visible<T>(GameView gameView)
        where T : Widget
    {
        List<T> found = [];
        foreach (var layer in gameView.canvas.Children)
            if (layer is not Canvas)
                Collect(layer, found);
        return found;
    }

    static void Collect<T>(Node node, List<T> found)
        where T : Widget
    {
        if (!node.Active || node is Widget { Opacity: < 0.05f })
            return;
        if (node is T match and not Label { Text: "" })
            found.Add(match);
        foreach (var child in node.Children)
            Collect(child, found);
    }
}
