namespace vantor.ui;

// All pieces of the theme are automatically larger in the touch front end.
public static partial class Theme
{
    /// <summary>
    /// The smallest width and height that a control is drawn with in the touch front end. The area that reacts to a
    /// finger is larger: leave <see cref="Interface.MinTouchSize"/> between the centres of controls.
    /// </summary>
    public const float MinControlSize = 88;

    /// <summary>The height of the buttons at the bottom of a touch page.</summary>
    public const float ThumbHeight = 112;

    /// <summary>The width of the gold outline of selected items.</summary>
    public static float Outline => DesktopOrTouch(2, 5);

    /// <summary>Returns the first value in the desktop front end, and the second one in the touch front end.</summary>
    public static float DesktopOrTouch(float desktop, float touch) => FrontEnd.IsTouch ? touch : desktop;

    /// <summary>
    /// A full page of the touch front end. The title is at the top. At the bottom, the back button is on the left, and
    /// the actions are on the right, with the main one last. The content has at least 1,824 × 568 units. The page has
    /// no background.
    /// </summary>
    public static Widget TouchPage(
        string english,
        Action? onBack,
        Widget content,
        params IEnumerable<Widget> actions
    ) => TouchPage(Title(english), onBack, content, actions);

    public static Widget TouchPage(Node header, Action? onBack, Widget content, params IEnumerable<Widget> actions)
    {
        var foot = Row().Gap(24).Height(ThumbHeight).AlignMiddle();
        if (onBack != null)
            foot.Add(AtBottom(QuietButton("Back", onBack, MaterialIconKind.ArrowLeft)));
        foot.Add(Row(actions.Select(AtBottom)).Gap(24).Grow().AlignRight().AlignMiddle());
        return Column(Stack(header).MinHeight(MinControlSize), content.Grow(), foot)
            .Named("Page")
            .Gap(24)
            .Fill()
            .Pad(48, 32)
            .MaxWidth(2400);
    }

    /// <summary>The main button at the bottom of a touch page.</summary>
    public static Button ThumbButton(string english, Action? onClick, MaterialIconKind? icon = null) =>
        MainButton(english, onClick, icon).MinWidth(400);

    static Widget AtBottom(Widget action) =>
        action is Button ? action.Height(ThumbHeight).MinWidth(MathF.Max(action.MinWidth, ThumbHeight)) : action;

    // The touch front end has wider dialogs, because its text is larger.
    static float WiderOnTouch(float desktopWidth) => DesktopOrTouch(desktopWidth, MathF.Min(desktopWidth * 1.6f, 1840));
}
