namespace vantor.menu;

/// <summary>A difficulty's card.</summary>
public class DifficultySelectButton : Component
{
    static readonly string[] Scenes = ["peace", "fort", "soldiersfighting", "rebelfighting"];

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

    public void Offer(bool isOffered) => (button.Interactable, button.Opacity) = (isOffered, isOffered ? 1 : 0.5f);
}
