using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class CommandWindow2d
{
    [SetsRequiredMembers]
    public CommandWindow2d()
    {
        var headquarters = new CommandWorld2d();
        var summary = new CommandOverview2d(
            headquarters,
            Stack(buff).Fill().Margin(16, 16, 120, 16),
            perksButton.Anchor(Anchor.TopRight, 16)
        );
        (commandWorld, overview, corruptionBox) = (headquarters, summary, summary.corruptionBox);
        Frame().With(this).Inactive();
    }
}
