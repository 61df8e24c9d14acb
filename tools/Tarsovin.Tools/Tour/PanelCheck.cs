namespace Tarsovin.Tools;

/// <summary>
/// Finds texts and controls that reach beyond the edge of the panel or button that they are laid out in.
/// </summary>
public static class PanelCheck
{
    /// <summary>In pixels, for rounded sizes and slightly rotated widgets.</summary>
    const float Tolerance = 2;

    public static IEnumerable<(string thing, string text)> Faults() =>
        Scenes
            .FindAll<Widget>()
            .Where(part => part is Label or Control && FingerCheck.IsInSight(part) && LeavesItsPanel(part))
            .Select(part => (part.Path, part.GetAllInChildren<Label>().FirstOrDefault()?.Text ?? ""));

    /// <summary>
    /// Checks only the visible part of a scrolled widget. An anchored widget, such as a mark on a card's corner, may
    /// reach out.
    /// </summary>
    static bool LeavesItsPanel(Widget part)
    {
        var shown = part.ScreenRect;
        for (var widget = part; widget is { IsAnchored: false, ParentWidget: { } parent }; widget = parent)
            if (parent is ScrollView)
                shown = Rect.Overlap(shown, parent.ScreenRect);
            else if (!FingerCheck.ContainsAll(parent.ScreenRect.Inflated(Tolerance), shown))
                return true;
            else if (parent is Box { Color.A: > 0 })
                return false;
        return false;
    }
}
