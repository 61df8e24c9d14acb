namespace vantor.ui;

// The clock's face is the same in both front ends. Each of them arranges the speed buttons itself.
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

        // On touch screens, a tooltip would cover the speed buttons, which drop down in the same place.
        string? dateHint = FrontEnd.IsTouch ? null : Locale.T("The date. The dial fills over the month.");
        normalTimeElements =
        [
            Stack(timeCanvasGroup, pauseCanvasGroup).Set(face => face.IsIdleAnimation = true).Tooltip(dateHint),
        ];

        scoreTextCanvas = Row(
                Theme.Text("Turn").Muted(),
                Row(
                        currentTurn = Theme.Figure(),
                        Theme.Text("/").Verbatim().Muted(),
                        scoreToBeat = Theme.Text().Muted()
                    )
                    .LeftToRight()
                    .Gap(4)
                    .AlignMiddle()
            )
            .Gap(8)
            .AlignMiddle();
        speedrunElements =
        [
            Row(speedrunFill = HudKit.Dial(Theme.Gold), scoreTextCanvas)
                .Gap(12)
                .AlignMiddle()
                .Tooltip("Turns played, and your best run.")
                .Inactive(),
        ];
        speedrunFailColor = Theme.InkOnDark.Bad;

        timePullOutBox = new Tarsovin.Engine.Button([.. normalTimeElements, .. speedrunElements])
            .AsStack()
            .Width(Theme.DesktopOrTouch(176, 288))
            .Pad(8, 0)
            .Rounded(Theme.Corner)
            .OnClick(OnClick);
    }

    protected static float DialSize => Theme.DesktopOrTouch(28, 48);

    /// <summary>
    /// The icon of a speed button. It is lit only in <paramref name="litState"/>, because the desktop's clock sets the
    /// same state on the icons of both fast speeds.
    /// </summary>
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

    /// <summary>
    /// The button of the current speed is gold. While something other than these buttons pauses the game, the pause
    /// button is red. During a match, the button of a requested speed blinks in the colour of the player who wants it.
    /// </summary>
    protected static Tarsovin.Engine.Button SpeedButton(StateSprite icon, Action onClick)
    {
        var plate = new Drawing(
            (painter, area) =>
            {
                if (icon.currentState == "red")
                    painter.Box(area, Theme.Insurgent, Theme.Corner);
                // Only an icon that is lit is brown.
                else if (icon.active?.color == Theme.Brown)
                    painter.Box(area, icon.color == Color.White ? Theme.Gold : icon.color, Theme.Corner);
            }
        );
        return new Tarsovin.Engine.Button(plate.Fill(), icon)
            .Size(Theme.DesktopOrTouch(48, Theme.ControlHeight))
            .Centered()
            .Rounded(Theme.Corner)
            .OnClick(onClick);
    }
}
