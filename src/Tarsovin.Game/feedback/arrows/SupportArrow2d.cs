/*
 * Lays both lines between the same two map points and fades them together through one fader. Show
 * sets colours and ends first, then starts the fade.
 */
namespace vantor.game;

/// <summary>The touch front end's support arrow: two lines drawn on the map.</summary>
public class SupportArrow2d : SupportArrow
{
    public required AnimatedLine2d gradient;
    public required AnimatedLine2d background;

    public override void Show(
        Color color,
        Color pulseColor,
        Vector3 from,
        Vector3 to,
        Vector2? fromOffset = null,
        Vector2? toOffset = null
    )
    {
        Lay(background, color);
        Lay(gradient, pulseColor);
        FadeInTo(color.A);

        void Lay(AnimatedLine2d line, Color tint)
        {
            // Keeps the material's current alpha, which the fader drives. The alpha of color
            // becomes the fade's maximum, and that of pulseColor is unused.
            line.color = tint.WithAlpha(line.meshRenderer.OwnMaterial.GetColor("_Color").A);
            line.InitWithPosition(from.XY(), to.XY());
        }
    }

    public override void UpdatePosition() { }

    protected override void WhenCreated() =>
        fader = new Fader(
            0,
            new Fader.FadeMeshRenderer(gradient.meshRenderer),
            new Fader.FadeMeshRenderer(background.meshRenderer)
        );
}
