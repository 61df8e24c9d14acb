namespace vantor.menu;

/// <summary>
/// A screen with a text field for searching the scenario store. The browser searches when the player returns to it.
/// </summary>
public class MenuScenarioSearch2d : MenuScreen2d
{
    public readonly TextField inputField = Theme.Field("A word from its name", maxLength: 60);

    public MenuScenarioSearch2d(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        inputField.Submitted += OnSearchFinished;
        Layout(
            "Search",
            TouchLook.Sheet(1200, Theme.Heading("Which scenario are you looking for?"), inputField),
            Theme.ThumbButton("Search", GoBack, MaterialIconKind.Magnify)
        );
    }

    public string searchedText => inputField.Text;

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => inputField.Focus();

    public void OnSearchFinished(string text) => GoBack();

    public void ResetSearchInput() => inputField.SetWithoutNotify("");
}
