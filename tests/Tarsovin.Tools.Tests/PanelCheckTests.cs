/*
 * Builds one scene with four cards on a headless host and checks which of their contents
 * PanelCheck reports as outside of their panel.
 */
using vantor.engine;
using vantor.ui;
using static Tarsovin.Engine.Layouts;

namespace Tarsovin.Tools.Tests;

public sealed class PanelCheckTests : IDisposable
{
    readonly HeadlessHost host = new();

    public PanelCheckTests() => ScreenServices.Boot();

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_check_finds_controls_outside_of_their_panel_but_ignores_badges_and_scrolled_lists()
    {
        static Label[] Lines() => [.. Enumerable.Range(1, 5).Select(line => Theme.Text($"Line {line}").Height(40))];
        static Box Card(params IEnumerable<Node> content) => Theme.Card(content).Pad(0).Gap(0).Size(200, 170);
        Scenes.Add(
            Theme.Canvas(
                0,
                Row(
                        Card(Lines()).Named("Full"),
                        Card(Theme.Scroll(Lines()).Gap(0)).Named("Scrolling"),
                        Card(Theme.Scroll(Lines()).Gap(0).Height(200)).Named("Long"),
                        Card(Theme.Chip("New").Anchor(Anchor.TopRight, -20)).Named("Marked")
                    )
                    .AlignMiddle()
                    .Fill()
            )
        );
        host.Step();

        // The second last part of the path is the parent. "Long" is therefore reported as
        // VantorScrollRect: its list is itself 200 high and sticks out of the card, unlike the
        // list in "Scrolling".
        string[] faults = [.. PanelCheck.Faults().Select(fault => $"{fault.thing.Split('/')[^2]}: {fault.text}")];
        Assert.Equal(["Full: Line 5", "VantorScrollRect: Line 5"], faults);
    }
}
