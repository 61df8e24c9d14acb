/*
 * Shows a name and its value in one row, shaded or not. The base class writes the texts and takes
 * the shading away, and the derived class adds a strip at the left edge, whose state follows the
 * shading and the result. The overload that takes a bundle calls the one that takes strings, which
 * is virtual, so one override serves both.
 */
using SkiaSharp;

namespace vantor.menu;

/// <summary>A row of the statistics on a campaign's end screen.</summary>
public class CampaignStat : Component
{
    public record Bundle(string ident, string value);

    public readonly Label ident = Theme.Text().Muted();
    public readonly Label value = Theme.Figure().FontSize(Theme.DesktopOrTouch(Theme.Body, Theme.Larger));
    public readonly Box background;

    public CampaignStat() =>
        background = new Box(ident.Grow().MinWidth(Theme.DesktopOrTouch(136, 220)), value)
            .AsRow()
            .Gap(16)
            .Pad(Theme.DesktopOrTouch(16, 32), Theme.DesktopOrTouch(16, 20))
            .Color(Tone.Raised)
            .Rounded(Theme.Corner)
            .With(this);

    public virtual void Init(Bundle bundle, bool backgroundOn, bool win) =>
        Init(bundle.ident, bundle.value, backgroundOn, win);

    public virtual void Init(string ident, string value, bool backgroundOn, bool win)
    {
        (this.ident.Text, this.value.Text) = (ident, value);
        // The shading is only taken away here and never put back, so a row that was once unshaded
        // cannot become a shaded one.
        if (!backgroundOn)
            background.Color = Color.Clear;
    }
}

/// <summary>Every other row has a shaded background, with an edge in the colour of the result.</summary>
public class CampaignStat2d : CampaignStat
{
    static readonly Picture Edge = Picture.Drawn(8, 8, canvas => canvas.Clear(SKColors.White));

    public readonly StateSprite state;

    /// <summary>
    /// The base constructor has run by now, so the background exists and can take the strip.
    /// </summary>
    public CampaignStat2d() =>
        state = background
            .Masked()
            .Add(
                new StateSprite(
                    new Image { Fit = ImageFit.Stretch }
                        .Width(8)
                        .Anchor(Anchor.LeftEdge)
                )
            )
            .State("win", Edge, Theme.Stable)
            .State("lose", Edge, Theme.Insurgent)
            .State("empty", null);

    public override void Init(string ident, string value, bool backgroundOn, bool win)
    {
        base.Init(ident, value, backgroundOn, win);
        // The shading decides first: an unshaded row has no edge, whatever the value of win.
        state.SwitchState(
            !backgroundOn ? "empty"
            : win ? "win"
            : "lose"
        );
    }
}
