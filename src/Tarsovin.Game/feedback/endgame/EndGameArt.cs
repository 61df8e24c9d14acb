/*
 * Builds the sprites of the end-of-game pages, with pictures and colours stored under state names.
 * The cards keep the sprite they get here and later call SwitchState with one of these names, so a
 * name changed here must also change in EndGameCard and EndStatsCard. Some names are put together
 * at run time: GetEndCardInfo joins "brutal_challenge_" and "lose", so a text search for the whole
 * name misses that use.
 */
namespace vantor.ui;

/// <summary>The pictures of the game-over window, which change with the result.</summary>
static class EndGameArt
{
    static readonly Color Defeat = Theme.InkOnDark.Bad;

    /// <summary>An icon for every way in which a game can end.</summary>
    public static StateSprite Outcome(float size) =>
        new StateSprite(new Image().Size(size))
            .State("win", Theme.Glyph(MaterialIconKind.FlagVariant), Theme.Gold)
            .State("lose", Theme.Glyph(MaterialIconKind.FlagVariantOff), Defeat)
            .State("lose dam", Theme.Glyph(MaterialIconKind.HomeFlood), Defeat)
            .State("lose VIP", Theme.Glyph(MaterialIconKind.OfficeBuildingRemove), Defeat)
            .State("standard_challenge", Theme.Glyph(MaterialIconKind.Trophy), Theme.Reputation)
            .State("standard_challenge_win", Theme.Glyph(MaterialIconKind.Trophy), Theme.Reputation)
            .State("standard_challenge_lose", Theme.Glyph(MaterialIconKind.TrophyBroken), Theme.Sand)
            .State("brutal_challenge", Theme.Glyph(MaterialIconKind.TrophyAward), Confetti.Brutal)
            .State("brutal_challenge_win", Theme.Glyph(MaterialIconKind.TrophyAward), Confetti.Brutal)
            .State("brutal_challenge_lose", Theme.Glyph(MaterialIconKind.TrophyBroken), Confetti.Brutal);

    /// <summary>A picture of the region after the game.</summary>
    public static StateSprite Scene() =>
        new StateSprite(new Image().Cover().Height(Theme.DesktopOrTouch(256, 340)))
            .State("win", Resources.Load<Picture>("victory"))
            .State("lose", Resources.Load<Picture>("rebelsymbol"))
            .State("lose dam", Resources.Load<Picture>("dam_destroyed"));

    /// <summary>
    /// The "none" state has no picture, for a game without a special mode.
    /// EndStatsCard.ShowHeadings also hides the node then, while EndGameCard only switches to
    /// "speedrun" or "scenario".
    /// </summary>
    public static StateSprite GameMode() =>
        new StateSprite(new Image().Size(Theme.DesktopOrTouch(32, 56)))
            .State("none", null)
            .State("speedrun", Theme.Glyph(MaterialIconKind.TimerOutline), Theme.Sand)
            .State("challenge", Theme.Glyph(MaterialIconKind.CalendarStar), Theme.Sand)
            .State("scenario", Theme.Glyph(MaterialIconKind.ScriptText), Theme.Sand);

    /// <summary>
    /// The two empty states differ only in colour, and ShowStars picks between them by the result.
    /// A full star needs no variant for defeat, because StarsEarned gives 0 then.
    /// </summary>
    public static StateSprite Star() =>
        new StateSprite(new Image().Size(Theme.DesktopOrTouch(72, 120)))
            .State("winEmpty", Theme.Glyph(MaterialIconKind.StarOutline), Theme.Sand)
            .State("loseEmpty", Theme.Glyph(MaterialIconKind.StarOutline), Theme.Track)
            .State("full", Theme.Glyph(MaterialIconKind.Star), Theme.Gold);

    /// <summary>The line under "Victory" or "Defeat".</summary>
    public static StateSprite Rule() =>
        new StateSprite(new Image { Fit = ImageFit.Stretch }.Size(160, 2))
            .State("off", null)
            .State("win", BasicPictures.Square, Theme.Gold)
            .State("lose", BasicPictures.Square, Defeat);

    /// <summary>The background of a row of figures.</summary>
    public static StateSprite Stripe(float strength) =>
        ColorLayer(("normal", Theme.Cream.WithAlpha(strength)), ("challenge", Theme.Reputation.WithAlpha(2 * strength)))
            .State("none", null);

    /// <summary>A plain colour that covers the whole parent.</summary>
    public static StateSprite ColorLayer(params IEnumerable<(string state, Color color)> states)
    {
        // Fill and Stretch let the one square picture cover the parent whatever its proportions.
        var wash = new StateSprite(new Image { Fit = ImageFit.Stretch }.Fill());
        foreach (var (state, color) in states)
            wash.State(state, BasicPictures.Square, color);
        // The caller can add more states to the result, as Stripe does with "none".
        return wash;
    }

    /// <summary>
    /// Puts both states on the image that the caller passes in, so its size and fit stay the
    /// caller's choice.
    /// </summary>
    public static StateSprite OnOff(Image image, MaterialIconKind on, MaterialIconKind off) =>
        new StateSprite(image).State("off", Theme.Glyph(off), Theme.Sand).State("on", Theme.Glyph(on), Theme.Gold);
}
