using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

/// <summary>The touch front end's clock. Its one fast button stands for both fast speeds.</summary>
public class Clock2D : Clock
{
    [SetsRequiredMembers]
    public Clock2D()
    {
        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on")
            .State("fasterfast", Theme.Glyph(MaterialIconKind.ChevronTripleRight), Theme.Brown);
        (timeControlsBox, animator) = SpeedRow(
            SpeedButton(pauseIcon, OnPause).Tooltip("Pause"),
            SpeedButton(playIcon, OnPlay).Tooltip("Normal speed"),
            SpeedButton(fastIcon, OnFastForward).Tooltip("Fast")
        );
        timePullOutBox.Height(Theme.Fingertip);
        rect = Row(timePullOutBox, timeControlsBox).Named("Clock").With(this);
    }
}
