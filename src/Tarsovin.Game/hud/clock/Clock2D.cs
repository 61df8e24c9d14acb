using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

/// <summary>The touch front end's clock. A tap on its face shows the speed buttons.</summary>
public class Clock2D : Clock
{
    // Shows the current speed on the clock's face, because the buttons are usually hidden.
    readonly Image currentSpeed;

    [SetsRequiredMembers]
    public Clock2D()
    {
        pauseIcon = SpeedIcon(MaterialIconKind.Pause, "on");
        playIcon = SpeedIcon(MaterialIconKind.Play, "on");
        fastIcon = SpeedIcon(MaterialIconKind.FastForward, "on")
            .State("fasterfast", Theme.Glyph(MaterialIconKind.ChevronTripleRight), Theme.Brown);
        // The buttons drop down beside the reputation bar, where they cover only the edge of the map.
        timeControlsBox = Theme
            .Panel(
                SpeedButton(pauseIcon, OnPause).Tooltip("Pause"),
                SpeedButton(playIcon, OnPlay).Tooltip("Normal speed"),
                SpeedButton(fastIcon, OnFastForward).Tooltip("Fast")
            )
            .Pad(8)
            .Gap(0)
            .Anchor(Anchor.TopRight, -40, HudKit.StripHeight);

        currentSpeed = Theme.Icon(MaterialIconKind.Play, Theme.Larger).Color(Tone.Accent).Anchor(Anchor.Right, 4, 0);
        timePullOutBox.Height(Theme.MinControlSize).Pad(8, 0, 44, 0).Add(currentSpeed);

        void Pull(float t) => (timeControlsBox.Opacity, timeControlsBox.Position) = (t, new(0, 32 * (1 - t), 0));
        animator = timeControlsBox.Attach(
            new Animator()
                .State("DefaultTimeControls", 0, _ => Pull(0))
                .State("ShowTimeControls", 0.15f, Pull)
                .State("HideTimeControls", 0.15f, t => Pull(1 - t))
        );
        rect = Row(timePullOutBox, timeControlsBox).LeftToRight().Named("Clock").With(this);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (world.IsBuilt)
            currentSpeed.Picture = Theme.Glyph(
                GlyphOf(GlobalState.ShouldSpeedPause() ? Simulator.GameSpeed.Pause : simulator.GetGameSpeed())
            );
    }

    static MaterialIconKind GlyphOf(Simulator.GameSpeed speed) =>
        speed switch
        {
            Simulator.GameSpeed.Pause => MaterialIconKind.Pause,
            Simulator.GameSpeed.Play => MaterialIconKind.Play,
            Simulator.GameSpeed.Fast => MaterialIconKind.FastForward,
            _ => MaterialIconKind.ChevronTripleRight,
        };
}
