/*
 * Maps a difficulty to its name and emblem by comparing it with Difficulty.Normal alone, so any
 * other value gets the brutal ones, and Emblem supplies an image without a picture.
 */
namespace vantor.menu;

/// <summary>The names and emblems of the week's two challenges.</summary>
public static class ChallengeLook
{
    public static string NameOf(int difficulty) =>
        difficulty == Difficulty.Normal ? Locale.T("Standard Challenge") : Locale.T("Brutal Challenge");

    public static Picture? EmblemOf(int difficulty) =>
        Resources.Load<Picture>(
            difficulty == Difficulty.Normal ? "ui/challenge_difficulty_normal" : "ui/challenge_difficulty_brutal"
        );

    public static Image Emblem() => Theme.Picture().Size(Theme.DesktopOrTouch(96, 120));
}
