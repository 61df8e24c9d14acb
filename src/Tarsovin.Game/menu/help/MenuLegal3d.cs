namespace vantor.menu;

/// <summary>Shows a long text, such as the licences, on a sheet of paper.</summary>
public class MenuLegal3d : MenuScreen3d
{
    public readonly ScrollView scrollRect = Theme.Scroll().Gap(48).Pad(0, 0, 32, 0).Grow();

    readonly string textPath;

    public MenuLegal3d(DoZOR3d mainMenu, string title, string textPath)
        : base(mainMenu)
    {
        this.textPath = textPath;
        Theme
            .Page(title, OnBack, Row(Theme.Paper(scrollRect).Pad(56, 40, 16, 40).Width(1200)).AlignCenter().Grow())
            .With(this);
    }

    public override void WillShowFirstTime()
    {
        foreach (var (title, paragraphs) in Booklet.Read(textPath))
            scrollRect.Add(Booklet.Section(title, paragraphs));
        // IsEnglish looks a text up in the translation sheet. Texts that are not there, such as the licences, stay
        // English in every language, so they must not be mirrored.
        foreach (var text in scrollRect.GetAllInChildren<Label>())
            text.IsLeftToRight = !Locale.IsEnglish(text.English ?? "");
    }
}
