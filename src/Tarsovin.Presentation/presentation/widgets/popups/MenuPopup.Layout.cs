/*
 * Builds the same node tree for all four templates: the name only changes the width, whether the
 * description scrolls and whether the spinner shows. The picture row and both button rows start
 * inactive, and Open, WithButton and WithButtons then activate what a popup needs and fill in the
 * texts. The fader starts hidden, and the node is destroyed once it has faded out, so closing a
 * popup also removes it.
 */
namespace vantor.menu;

public partial class MenuPopup
{
    public const string StandardTemplate = "prefabs/MenuPopup";
    public const string LoadingTemplate = "prefabs/MenuPopupLoading2D";
    public const string ScrollingTemplate = "prefabs/MenuPopupScroll";
    public const string VersusStatsTemplate = "prefabs/MenuPopupVersusStats";

    public readonly Widget canvasGroup;
    public readonly Label title;
    public readonly Label description;
    public readonly Image icon;
    public readonly Box icon_bg;
    public readonly Widget containerSingle;
    public readonly Widget containerMultiple;
    /// <summary>
    /// Runs action1, as button1 does, because a popup is given either this button or the other two.
    /// </summary>
    public readonly Button button0;
    public readonly Button button1;
    public readonly Button button2;
    /// <summary>
    /// Both thumbs stay hidden until ShowThumbs activates them.
    /// </summary>
    public readonly Image thumbsDown = Theme.Icon(MaterialIconKind.ThumbDown).Inactive();
    public readonly Image thumbsUp = Theme.Icon(MaterialIconKind.ThumbUp).Inactive();

    readonly Widget pictureRow;
    readonly Widget titleRow;
    /// <summary>
    /// Starts in the title row, but Open moves it into the picture row if there is a picture.
    /// </summary>
    readonly Button closeButton;

    static float PictureHeight => Theme.DesktopOrTouch(200, 260);
    /// <summary>
    /// Open derives the width from the picture's proportions, up to this limit. On the desktop, a
    /// picture of 400 by 100 would be 800 wide at height 200, so it gets 616.
    /// </summary>
    static float MaxPictureWidth => Theme.DesktopOrTouch(616, 1008);

    protected MenuPopup(string template)
    {
        description = Theme.Paragraph();
        icon = Theme.Picture().Cover().Height(PictureHeight).Set(image => image.Radius = Theme.Corner);
        icon_bg = new Box(icon).Color(Color.Clear).Rounded(Theme.Corner);
        closeButton = Theme.CloseButton(CloseWithSound).Set(button => button.Silent = true);
        Theme
            .Canvas(
                Theme.Order.Popup,
                canvasGroup = Theme.Dialog(
                    template == ScrollingTemplate ? 900 : 680,
                    pictureRow = Row(icon_bg).AlignCenter().Inactive(),
                    titleRow = Row(title = Theme.Heading().Wrapped().Grow(), closeButton)
                        .Gap(16)
                        .AlignMiddle()
                        .AlignRight(),
                    template == ScrollingTemplate
                        ? Theme
                            .Scroll(description)
                            .MinHeight(Theme.DesktopOrTouch(520, 0))
                            .MaxHeight(Theme.DesktopOrTouch(520, 600))
                        : description,
                    Row(Theme.Spinner(Theme.DesktopOrTouch(48, 96)))
                        .AlignCenter()
                        .Set(row => row.Active = template == LoadingTemplate),
                    containerSingle = Theme.Actions(button0 = Theme.OkButton("OK", GoButton0)).Inactive(),
                    containerMultiple = Theme
                        .Actions(
                            button2 = Theme.QuietButton("OK", GoButton2).Containing(thumbsDown),
                            button1 = Theme.OkButton("OK", GoButton1).Containing(thumbsUp)
                        )
                        .Inactive()
                )
            )
            .With(this);
        // CloseWithSound plays the sound for each answer, so the buttons must not add their own.
        button0.Silent = button1.Silent = button2.Silent = true;

        fader = new Fader(canvasGroup, Fader.Hidden);
        fader.OnDidHide += _ => Node.Destroy();
    }

    [Template(StandardTemplate), Template(LoadingTemplate), Template(ScrollingTemplate), Template(VersusStatsTemplate)]
    static MenuPopup Build(string template) => new(template);
}
