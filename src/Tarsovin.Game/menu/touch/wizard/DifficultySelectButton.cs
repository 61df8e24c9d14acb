/*
 * Builds one tappable difficulty tile, whose picture, emblem, name and description lines are all
 * looked up with the same difficulty index, and lets the owning screen enable or dim it.
 */
namespace vantor.menu;

/// <summary>The card of a difficulty.</summary>
public class DifficultySelectButton : Component
{
    /// <summary>
    /// Indexed by difficulty, so the order must match the numbers used by Difficulty.ByName and the
    /// emblem and description tables.
    /// </summary>
    static readonly string[] Scenes = ["peace", "natsoldiers", "soldiersfighting", "rebelfighting"];

    public readonly Button button;

    public DifficultySelectButton(int difficulty, Action onClick) =>
        button = TouchLook
            .Tile(
                Scenes[difficulty],
                MenuButtonDifficulty3d.Emblems[difficulty],
                Difficulty.ByName(difficulty),
                Column(MenuDifficulty3d.Descriptions[difficulty].Select(line => Theme.Caption(line).AlignCenter()))
                    .Gap(8),
                onClick
            )
            .With(this);

    public void Offer(bool isOffered)
    {
        button.Interactable = isOffered;
        TouchLook.Fade(button, isOffered ? 1 : 0.5f);
    }
}
