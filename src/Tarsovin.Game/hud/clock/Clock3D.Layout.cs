namespace vantor.ui;

public partial class Clock3D
{
    [SetsRequiredMembers]
    public Clock3D()
    {
        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on");
        fasterIcon = SpeedIcon(MaterialIconKind.ChevronTripleRight, "fasterfast");
        (timeControlsBox, animator) = SpeedRow(
            SpeedButton(pauseIcon, OnPause).Shortcut("Pause ([HOTKEY])", ButtonEvent.Ident.pause_time),
            SpeedButton(playIcon, OnPlay).Shortcut("Normal speed ([HOTKEY])", ButtonEvent.Ident.normal_time),
            SpeedButton(fastIcon, OnFastForward).Shortcut("Fast ([HOTKEY])", ButtonEvent.Ident.fast_time),
            SpeedButton(fasterIcon, OnFasterForward).Shortcut("Fastest ([HOTKEY])", ButtonEvent.Ident.fastest_time)
        );

        pendingIcon = HudKit.Icons(
            DialSize,
            ("incoming", MaterialIconKind.CallReceived, opponentColour),
            ("outgoing", MaterialIconKind.CallMade, playerColour),
            ("countdown", MaterialIconKind.TimerPlayOutline, Theme.Gold)
        );
        pendingBox = Theme
            .Strip(pendingIcon, pendingText = Theme.Text())
            .AlignMiddle()
            .Anchor(Anchor.TopRight, 0, HudKit.StripHeight)
            .Inactive();

        rect = Row(timePullOutBox, timeControlsBox, pendingBox).Gap(8).Named("Clock").With(this);
    }
}
