/*
 * Builds the widgets of the box and the table of icon words it can show. The constructor registers
 * each word from Icons as a state of notificationIcon, and Display later selects one by the icon
 * word of the line. A second image, inactive at first, serves lines that bring their own picture,
 * and Display shows one of the two. A click anywhere on the row goes to OnClick.
 */
namespace vantor.ui;

public partial class NotificationBox
{
    static float IconSize => Theme.DesktopOrTouch(32, 56);

    public NotificationBox()
    {
        notificationIcon = new StateSprite(new Image().Size(IconSize));
        foreach (var (word, glyph, color) in Icons())
            notificationIcon.State(word, Theme.Glyph(glyph), color);

        Row(
                notificationIcon,
                genericNotificationIcon = new Image().Size(IconSize).Inactive(),
                Column(
                        notification = Theme.Text("All quiet up here.").Wrapped(),
                        clockWaits = Theme.Caption("The clock waits for your answer").Inactive()
                    )
                    .Grow()
            )
            .Named("NotificationBox")
            .AlignMiddle()
            .Gap(16)
            .OnClick(OnClick)
            .With(this);
    }

    static IEnumerable<(string word, MaterialIconKind glyph, Color color)> Icons()
    {
        (string word, MaterialIconKind glyph)[] attachments =
        [
            ("tank", MaterialIconKind.Tank),
            ("rural", MaterialIconKind.Barley),
            ("remote", MaterialIconKind.ImageFilterHdr),
            ("urban", MaterialIconKind.City),
        ];
        (string word, MaterialIconKind glyph)[] units = [("soldier", MaterialIconKind.ShieldAccount), .. attachments];
        // Words given to Show are looked up among these. The empty word is the one Refuse uses,
        // and EachFrame compares with "decision" to show the caption about the clock, so renaming
        // either breaks its user. Each attachment yields three entries: "tank" becomes tank,
        // int_tank and nat_tank, with one glyph in three colours. The soldier exists only with a
        // prefix.
        return
        [
            ("", MaterialIconKind.Information, Theme.Sand),
            ("travel", MaterialIconKind.MapMarkerPath, Theme.Cream),
            ("expert", MaterialIconKind.AccountHardHat, Theme.Gold),
            ("headquarters", MaterialIconKind.Flag, Theme.Coalition),
            ("garrison", MaterialIconKind.ChessRook, Theme.Stable),
            ("vip", MaterialIconKind.AccountTie, Theme.Gold),
            ("dam", MaterialIconKind.Waves, Theme.Coalition),
            ("poppyfield", MaterialIconKind.FlowerPoppy, Theme.Insurgent),
            ("rebelbase", MaterialIconKind.Tent, Theme.Insurgent),
            ("cave", MaterialIconKind.Tunnel, Theme.Sand),
            ("cave_red", MaterialIconKind.Tunnel, Theme.Insurgent),
            ("tankdepot", MaterialIconKind.Warehouse, Theme.Cream),
            ("decision", MaterialIconKind.HeadQuestion, Theme.Gold),
            ("decision_int", MaterialIconKind.AccountClock, Theme.Coalition),
            ("decision_nat", MaterialIconKind.ShieldAlert, Theme.Stable),
            .. attachments.Select(it => (it.word, it.glyph, Theme.Cream)),
            .. units.Select(it => ("int_" + it.word, it.glyph, Theme.Coalition)),
            .. units.Select(it => ("nat_" + it.word, it.glyph, Theme.Stable)),
        ];
    }
}
