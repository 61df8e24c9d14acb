using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

/// <summary>The touch front end's clock. A tap on its face lets the speed buttons down.</summary>
public class Clock2D : Clock
{
    [SetsRequiredMembers]
    public Clock2D()
    {
        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on")
            .State("fasterfast", Theme.Glyph(MaterialIconKind.ChevronTripleRight), Theme.Brown);
        timeControlsBox = Theme
            .Strip(
                SpeedButton(pauseIcon, OnPause).Tooltip("Pause"),
                SpeedButton(playIcon, OnPlay).Tooltip("Normal speed"),
                SpeedButton(fastIcon, OnFastForward).Tooltip("Fast")
            )
            .Pad(8)
            .Gap(0)
            .Anchor(Anchor.TopLeft, -8, HudKit.StripHeight);

        var handle = Theme
            .Icon(MaterialIconKind.ChevronDown, Theme.Large)
            .Muted()
            .Anchor(Anchor.Right, 4)
            .Pivot(0.5f, 0.5f)
            .At(-16, 0);
        timePullOutBox.Height(Theme.Fingertip).Add(handle);

        void Pull(float t) =>
            (timeControlsBox.Opacity, timeControlsBox.Position, handle.Angle) = (t, new(0, 32 * (1 - t), 0), 180 * t);
        animator = timeControlsBox.Attach(
            new Animator()
                .State("DefaultTimeControls", 0, _ => Pull(0))
                .State("ShowTimeControls", 0.15f, Pull)
                .State("HideTimeControls", 0.15f, t => Pull(1 - t))
        );
        rect = Row(timePullOutBox, timeControlsBox).Named("Clock").With(this);
    }
}
