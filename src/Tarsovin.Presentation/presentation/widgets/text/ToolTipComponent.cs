/*
 * Builds the box that a ToolTip shows, with a centred text on top of a dark plate. ToolTip creates
 * it, writes the text, sets the measured width and then moves toolTipRect next to the pointer.
 */
namespace vantor.ui;

/// <summary>The box of a <see cref="ToolTip"/>.</summary>
public class ToolTipComponent : Component
{
    public const string Template = "prefabs/Tooltip";

    public readonly Widget toolTipRect;
    public readonly LocalizedText toolTipText;

    public ToolTipComponent()
    {
        // The text fills the box, so the background extends 10 units beyond the box on each side.
        var plate = new Box().Color(Theme.Dark).Rounded(Theme.Corner).Border(Theme.InkOnDark.Line).Shadowed().Fill(-10);
        toolTipText = Theme.Paragraph().FontSize(Theme.Small).AlignCenter().As<LocalizedText>();
        // The text arrives translated, with any shortcut already inserted.
        toolTipText.neverLocalize = true;
        toolTipRect = Stack(plate, toolTipText)
            .Named("Tooltip")
            .Ink(Theme.InkOnDark)
            .At(0, 0)
            .ClickThrough()
            .With(this);
    }

    public Node toolTipGO => toolTipRect;

    public Widget toolTipTextRect => toolTipText;

    public void Show(bool show) => toolTipGO.Active = show;

    public void SetText(string text) => toolTipText.Text = text;

    /// <summary>
    /// Box and text get the same width, so the text keeps filling the box.
    /// </summary>
    public void Resize(float width) => toolTipRect.Width = toolTipTextRect.Width = width;

    [Template(Template)]
    static ToolTipComponent Build() => new();
}
