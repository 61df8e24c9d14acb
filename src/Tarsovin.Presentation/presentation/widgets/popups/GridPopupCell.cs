/*
 * Builds one button, which is also the background, around two pictures.
 */
namespace vantor.engine;

/// <summary>A cell of a <see cref="GridPopup"/>.</summary>
public class GridPopupCell : Component
{
    public readonly Button button;
    public readonly Box background;
    public readonly Image preview;
    public readonly Image foreground;

    public Action? onClick;

    public GridPopupCell()
    {
        background = button = new Button(preview = Theme.Picture().Fill(16), foreground = Theme.Picture().Fill())
            .Color(Tone.Raised)
            .Rounded(Theme.Corner)
            .Height(128)
            .With(this);
        // Reads the field at each click, so the action can be set or replaced after the cell is
        // built.
        button.Clicked += () => onClick?.Invoke();
    }
}
