/*
 * Builds the desktop clock's widgets: a row of four speed buttons, and a box for a pending speed
 * request or the countdown to resuming. A click goes through Choose, which in a match may turn it
 * into a request; UpdatePendingBox then fills the box. Clock and UpdatePendingBox pick icon states
 * and animations by the strings given here, so a name must change in both places.
 */
using Request = vantor.game.MultiplayerClockControls.Request;

namespace vantor.ui;

// On the desktop, the speed buttons are always visible. The clock's Show() and Hide() only fade a golden frame around
// them in and out.
public partial class Clock3D
{
    const float PendingTextWidth = 240;

    /// <summary>
    /// The request's name becomes the state name of pendingSpeed, as in $"{request}". NONE has no
    /// entry, so UpdatePendingBox hides the icon for it.
    /// </summary>
    public static readonly (Request speed, MaterialIconKind glyph)[] SpeedGlyphs =
    [
        (Request.PAUSE, MaterialIconKind.Pause),
        (Request.PLAY, MaterialIconKind.Play),
        (Request.FAST, MaterialIconKind.FastForward),
        (Request.FASTER, MaterialIconKind.ChevronTripleRight),
    ];

    /// <summary>
    /// The attribute stops the compiler from checking Clock's required members, so each of them
    /// must be assigned in here.
    /// </summary>
    [SetsRequiredMembers]
    public Clock3D()
    {
        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on");
        // ApplyPressedState passes one look to both fastIcon and this icon. It is "fasterfast" at
        // the faster speed and "on" at the fast one, which tells the two buttons apart.
        fasterIcon = SpeedIcon(MaterialIconKind.ChevronTripleRight, "fasterfast");
        var highlight = new Box()
            .Color(Color.Clear)
            .Border(Theme.Gold, 2)
            .Rounded(Theme.PanelCorner)
            .Fill(-4)
            .ClickThrough();
        timeControlsBox = Row(
                highlight,
                SpeedButton(pauseIcon, OnPause).Shortcut("Pause ([HOTKEY])", ButtonEvent.Ident.pause_time),
                SpeedButton(playIcon, OnPlay).Shortcut("Normal speed ([HOTKEY])", ButtonEvent.Ident.normal_time),
                SpeedButton(fastIcon, OnFastForward).Shortcut("Fast ([HOTKEY])", ButtonEvent.Ident.fast_time),
                SpeedButton(fasterIcon, OnFasterForward).Shortcut("Fastest ([HOTKEY])", ButtonEvent.Ident.fastest_time)
            )
            .Height(48)
            .LeftToRight();
        // WhenCreated plays the default state, so the frame starts out invisible.
        animator = highlight.Attach(
            new Animator()
                .State("DefaultTimeControls", 0, _ => highlight.Opacity = 0)
                .State("ShowTimeControls", 0.2f, t => highlight.Opacity = t)
                .State("HideTimeControls", 0.2f, t => highlight.Opacity = 1 - t)
        );

        pendingIcon = HudKit.Icons(
            DialSize,
            ("incoming", MaterialIconKind.CallReceived, opponentColour),
            ("outgoing", MaterialIconKind.CallMade, playerColour),
            ("countdown", MaterialIconKind.TimerPlayOutline, Theme.Gold)
        );
        pendingSpeed = HudKit.Icons(DialSize, SpeedGlyphs.Select(it => ($"{it.speed}", it.glyph, Theme.Cream)));
        // Narrow enough not to cover an event card.
        pendingBox = Theme
            .Strip(
                pendingIcon,
                Column(
                        pendingText = Theme.Text().Wrapped(),
                        withdrawalHint = Theme
                            .Caption("Choose the same speed again to withdraw your request.")
                            .Wrapped()
                    )
                    .MaxWidth(PendingTextWidth),
                pendingSpeed
            )
            .AlignMiddle()
            .Anchor(Anchor.TopRight, 0, HudKit.StripHeight)
            .ClickThrough()
            .Inactive();

        rect = Row(timePullOutBox, timeControlsBox, pendingBox).LeftToRight().Gap(8).Named("Clock").With(this);
    }
}
