namespace vantor.ui;

// Under the touch front end every piece of the theme comes out larger by itself.
public static partial class Theme
{
    /// <summary>
    /// The least that a control is drawn each way under touch. A finger hits it in an area of <see cref="Interface.Fingertip"/>,
    /// so keep its neighbours that far apart.
    /// </summary>
    public const float Fingertip = 88;

    /// <summary>The height of the buttons along a touch page's foot.</summary>
    public const float ThumbHeight = 112;

    /// <summary>The gold line round what is chosen.</summary>
    public static float Outline => Sized(2, 5);

    /// <summary>A measure that differs between the front ends.</summary>
    public static float Sized(float desktop, float touch) => FrontEnd.IsTouch ? touch : desktop;

    /// <summary>
    /// A whole touch page: a title over the content, and under the thumbs Back on the left and the actions on the
    /// right, the main one last. The content has at least 1,824 × 568 units. The page draws no backdrop.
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
            foot.Add(UnderAThumb(QuietButton("Back", onBack, MaterialIconKind.ArrowLeft)));
        foot.Add(Row(actions.Select(UnderAThumb)).Gap(24).Grow().AlignRight().AlignMiddle());
        return Column(Stack(header).MinHeight(Fingertip), content.Grow(), foot)
            .Named("Page")
            .Gap(24)
            .Fill()
            .Pad(48, 32)
            .MaxWidth(2400);
    }

    /// <summary>The gold button at the foot of a touch page.</summary>
    public static Button ThumbButton(string english, Action? onClick, MaterialIconKind? icon = null) =>
        MainButton(english, onClick, icon).MinWidth(400);

    static Widget UnderAThumb(Widget action) =>
        action is Button ? action.Height(ThumbHeight).MinWidth(MathF.Max(action.MinWidth, ThumbHeight)) : action;

    static float ForReading(float desktopWidth) => Sized(desktopWidth, MathF.Min(desktopWidth * 1.6f, 1840));
}
