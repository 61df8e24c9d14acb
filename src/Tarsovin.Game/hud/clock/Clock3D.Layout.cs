namespace vantor.ui;

// The desktop has room to keep the speed buttons out, so pulling them out only draws the eye to them.
public partial class Clock3D
{
    const float DialSize = 28;

    [SetsRequiredMembers]
    public Clock3D()
    {
        timeCanvasGroup = Row(pizzaSlices = Dial(Theme.Sand), dayText = Theme.Figure()).Gap(12).AlignMiddle();
        pauseCanvasGroup = Row(
                Theme.Icon(MaterialIconKind.PauseCircle, DialSize).Color(Tone.Accent),
                Theme.Subheading("Paused").Color(Tone.Accent)
            )
            .Gap(12)
            .AlignMiddle();
        normalTimeElements =
        [
            Stack(timeCanvasGroup, pauseCanvasGroup).Tooltip("The date. The dial fills over the month."),
        ];

        scoreTextCanvas = Row(
                currentTurn = Theme.Figure(),
                Theme.Text("/").Verbatim().Muted(),
                scoreToBeat = Theme.Text().Muted()
            )
            .Gap(4)
            .AlignMiddle();
        speedrunElements =
        [
            Row(speedrunFill = Dial(Theme.Gold), scoreTextCanvas)
                .Gap(12)
                .AlignMiddle()
                .Tooltip("Turns played, and your best run.")
                .Inactive(),
        ];
        speedrunFailColor = Theme.DarkInk.Bad;
        timePullOutBox = new Tarsovin.Engine.Button([.. normalTimeElements, .. speedrunElements])
            .AsStack()
            .Width(176)
            .Pad(8, 0)
            .Rounded(Theme.Corner)
            .OnClick(OnClick);

        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on");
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
            .Height(48);
        animator = highlight.Attach(
            new Animator()
                .State("DefaultTimeControls", 0, _ => highlight.Opacity = 0)
                .State("ShowTimeControls", 0.2f, t => highlight.Opacity = t)
                .State("HideTimeControls", 0.2f, t => highlight.Opacity = 1 - t)
        );

        pendingIcon = HudKit.Icons(
            DialSize,
            ("incoming", MaterialIconKind.CallReceived, opponentColour),
            ("outgoing", MaterialIconKind.CallMade, playerColour)
        );
        pendingBox = Theme
            .Strip(pendingIcon, pendingText = Theme.Text())
            .AlignMiddle()
            .Anchor(Anchor.TopRight, 0, HudKit.StripHeight)
            .Inactive();

        rect = Row(timePullOutBox, timeControlsBox, pendingBox).Gap(8).Named("Clock").With(this);
    }

    static FillImage Dial(Color color) =>
        new FillImage
        {
            fromSprite = BasicPictures.Disc,
            toSprite = BasicPictures.Disc,
            fromColor = Theme.Track,
            toColor = color,
            fillType = FillType.Radial,
        }.Size(DialSize);

    /// <summary>Both fast buttons are told of both fast speeds; each lights up for its own.</summary>
    static StateSprite SpeedIcon(MaterialIconKind glyph, string litState) =>
        HudKit
            .Icons(
                DialSize,
                ("off", glyph, Theme.Sand),
                ("on", glyph, Theme.Sand),
                ("fasterfast", glyph, Theme.Sand),
                ("red", glyph, Theme.Cream)
            )
            .State(litState, Theme.Glyph(glyph), Theme.Brown);

    static Tarsovin.Engine.Button SpeedButton(StateSprite icon, Action onClick)
    {
        var plate = new Drawing(
            (painter, area) =>
            {
                if (icon.currentState == "red")
                    painter.Box(area, Theme.Insurgent, Theme.Corner);
                else if (icon.active?.color == Theme.Brown)
                    painter.Box(area, Theme.Gold, Theme.Corner);
            }
        );
        return new Tarsovin.Engine.Button(plate.Fill(), icon)
            .Size(48)
            .Centered()
            .Rounded(Theme.Corner)
            .OnClick(onClick);
    }
}
