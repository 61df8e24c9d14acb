namespace vantor.ui;

// The face is alike in both front ends; each lays out the speed buttons in its own way.
public partial class Clock
{
    public Clock()
    {
        timeCanvasGroup = Row(pizzaSlices = HudKit.Dial(Theme.Sand), dayText = Theme.Figure()).Gap(12).AlignMiddle();
        pauseCanvasGroup = Row(
                Theme.Icon(MaterialIconKind.PauseCircle, DialSize).Color(Tone.Accent),
                Theme.Subheading("Paused").Color(Tone.Accent)
            )
            .Gap(12)
            .AlignMiddle();

        // By touch the speed buttons drop down just where a tooltip would lie.
        string? dateHint = FrontEnd.IsTouch ? null : Locale.T("The date. The dial fills over the month.");
        normalTimeElements =
        [
            Stack(timeCanvasGroup, pauseCanvasGroup).Set(face => face.IsIdleAnimation = true).Tooltip(dateHint),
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
            Row(speedrunFill = HudKit.Dial(Theme.Gold), scoreTextCanvas)
                .Gap(12)
                .AlignMiddle()
                .Tooltip("Turns played, and your best run.")
                .Inactive(),
        ];
        speedrunFailColor = Theme.DarkInk.Bad;

        timePullOutBox = new Tarsovin.Engine.Button([.. normalTimeElements, .. speedrunElements])
            .AsStack()
            .Width(Theme.Sized(176, 288))
            .Pad(8, 0)
            .Rounded(Theme.Corner)
            .OnClick(OnClick);
    }

    protected static float DialSize => Theme.Sized(28, 48);

    /// <summary>Both fast buttons are told of both fast speeds; each lights up for its own.</summary>
    protected static StateSprite SpeedIcon(MaterialIconKind glyph, string litState) =>
        HudKit
            .Icons(
                DialSize,
                ("off", glyph, Theme.Sand),
                ("on", glyph, Theme.Sand),
                ("fasterfast", glyph, Theme.Sand),
                ("red", glyph, Theme.Cream)
            )
            .State(litState, Theme.Glyph(glyph), Theme.Brown);

    /// <summary>The speed in force is gold. One that is asked for in a match blinks in its icon's tint.</summary>
    protected static Tarsovin.Engine.Button SpeedButton(StateSprite icon, Action onClick)
    {
        var plate = new Drawing(
            (painter, area) =>
            {
                if (icon.currentState == "red")
                    painter.Box(area, Theme.Insurgent, Theme.Corner);
                else if (icon.active?.color == Theme.Brown)
                    painter.Box(area, icon.color == Color.White ? Theme.Gold : icon.color, Theme.Corner);
            }
        );
        return new Tarsovin.Engine.Button(plate.Fill(), icon)
            .Size(Theme.Sized(48, Theme.ControlHeight))
            .Centered()
            .Rounded(Theme.Corner)
            .OnClick(onClick);
    }
}
