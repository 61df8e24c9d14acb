namespace vantor.ui;

/// <summary>Widgets that several of the multiplayer screens share.</summary>
public static class LobbyLook
{
    /// <summary>
    /// Not wider than a region's picture in <see cref="MPMapSelect"/>, so that an open chat covers only one region.
    /// </summary>
    public const float ChatWidth = 528;

    public static Picture? DifficultyPicture(int difficulty) =>
        Resources.Load<Picture>(Insignia.OfDifficulty(difficulty));

    public static Picture? TierPicture(VersusManager.TierBundle tier) =>
        Resources.Load<Picture>(Insignia.OfTier(tier.Index));

    public static Picture? ModePicture(bool isCoop) =>
        Resources.Load<Picture>(isCoop ? "multiplayer/coop" : "multiplayer/versus");

    public static Picture ModeGlyph(bool isCoop) =>
        Theme.Glyph(isCoop ? MaterialIconKind.Handshake : MaterialIconKind.SwordCross);

    /// <summary>A player's badge. <see cref="ShowBadge"/> sets its level.</summary>
    public static StateSprite Badge(float size)
    {
        var badge = new StateSprite(Theme.Picture().Size(size));
        for (int level = 0; level <= Insignia.MaxBadge; level++)
            badge.State($"{level}", Resources.Load<Picture>(Insignia.OfBadge(level)));
        return badge;
    }

    public static void ShowBadge(this StateSprite badge, int level) =>
        badge.SwitchState($"{Maths.Clamp(level, 0, Insignia.MaxBadge)}");

    /// <summary>The player's animal in a ring of the player's colour.</summary>
    public static Box Medallion(Image animal, float size, bool isLocal) =>
        new Box(animal.Fill(2 + size / 20))
            .Size(size)
            .Rounded()
            .Color(Theme.Dark)
            .Border(Theme.PlayerColour(isLocal), 2 + size / 40);

    /// <summary>
    /// For names that a player has typed. They are never interpreted as markup, and shrink instead of being cut off.
    /// </summary>
    public static Label Typed(this Label label) => label.Verbatim().Set(it => it.ShrinksToFit = true);
}
