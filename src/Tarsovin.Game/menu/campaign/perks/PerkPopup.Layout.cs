namespace vantor.menu;

// In the desktop's menu, this is a panel at the side, and the screen can still be used. In the touch menu and after a
// game, it is in the middle, and covers everything else. After a game on the desktop, Show moves it there.
public partial class PerkPopup
{
    public readonly RecyclingList scroller = Theme.List().Gap(4).Grow();
    public readonly Widget parentRectTransform;
    public readonly bool expandable = !FrontEnd.IsTouch;

    readonly Box scrim;

    PerkPopup()
    {
        var close = Theme.CloseButton(Minimize).Color(Theme.Raised).Set(button => button.Silent = true);
        close.Anchor(Anchor.TopRight, 32, Theme.DesktopOrTouch(20, 12));
        parentRectTransform = Theme.Panel().Color(Theme.Dark).Containing(scroller, close);
        if (expandable)
            parentRectTransform.Size(500, 0).MaxHeight(580).Anchor(Anchor.Right, 96, 0).Pivot(1, 1).Position = new(
                0,
                396,
                0
            );
        else
            parentRectTransform.Size(1560, 840).Anchor(Anchor.Center);
        scroller.Source = this;
        Theme
            .Canvas(Theme.Order.Popup, scrim = Theme.Scrim().OnClick(Minimize), parentRectTransform)
            .With(new ClosesOnBack(OnBackButton))
            .With(this);
    }

    static float RowHeight => Theme.DesktopOrTouch(94, 132);
    static float HeaderHeight => Theme.DesktopOrTouch(56, 80);

    [Template(Template)]
    static PerkPopup Build() => new();
}
