using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class CommandWindow2d
{
    [SetsRequiredMembers]
    public CommandWindow2d()
    {
        var headquarters = new CommandWorld2d();
        // The heading of the perks is as high as the button beside it, so the rows below have the whole width.
        buff.Need<Box>().Pad(24, 16);
        buff.title.AlignMiddle().Height(Theme.MinControlSize);
        perksButton.Color(Theme.Track);
        var summary = new CommandOverview2d(headquarters, Stack(buff).Fill(), perksButton.Anchor(Anchor.TopRight, 16));
        (commandWorld, overview, corruptionBox) = (headquarters, summary, summary.corruptionBox);
        Frame().With(this).Inactive();
    }
}
