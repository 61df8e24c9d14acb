namespace vantor.menu;

/// <summary>Shows a <see cref="Booklet"/> on a sheet of paper.</summary>
public class MenuLegal3d : MenuScreen3d
{
    public readonly ScrollView scrollRect = Theme.Scroll().Gap(48).Pad(0, 0, 32, 0).Grow();

    readonly string textPath;
    readonly bool isTranslated;

    public MenuLegal3d(DoZOR3d mainMenu, string title, string textPath, bool isTranslated = true)
        : base(mainMenu)
    {
        (this.textPath, this.isTranslated) = (textPath, isTranslated);
        Theme
            .Page(title, OnBack, Row(Theme.Paper(scrollRect).Pad(56, 40, 16, 40).Width(1200)).AlignCenter().Grow())
            .With(this);
    }

    public override void WillShowFirstTime()
    {
        foreach (var (title, paragraphs) in Booklet.Read(textPath))
            scrollRect.Add(Booklet.Section(title, paragraphs));
        foreach (var text in scrollRect.GetAllInChildren<Label>())
            text.IsLeftToRight = !isTranslated;
    }
}
