/*
 * Builds the two animated signs, each as sprites for the map and as widgets for the screen. A
 * template method picks a glyph, a colour and a timeline; Flat or Pinned then creates the nodes
 * and hands the timeline a Pose, a closure that applies scale, opacity and ripple to them. The
 * timeline returns an Animator whose states call that closure, so both forms of a sign share the
 * same motion.
 */
namespace vantor.game;

/// <summary>
/// The templates of the signs that appear, ripple and fade where insurgents gather or a convoy enters the region.
/// </summary>
static class ActivityTemplates
{
    const float SignSize = 44;

    /// <summary>
    /// Sets the state of a sign. The ripple goes from 0, at the sign's edge, to 1, where it has faded out.
    /// </summary>
    delegate void Pose(float scale, float opacity, float ripple);

    [Template(RebelVisualActivity.FlatTemplate)]
    static Animator FlatGathering() => Flat(MaterialIconKind.AccountGroup, Theme.Insurgent, Gather);

    [Template(RebelVisualActivity.PinnedTemplate)]
    static ScreenSpaceObject PinnedGathering() => Pinned(MaterialIconKind.AccountGroup, Theme.Insurgent, Gather);

    [Template(ConvoyActivity.FlatTemplate)]
    static Animator FlatConvoy() => Flat(MaterialIconKind.Truck, Theme.Coalition, Appear);

    [Template(ConvoyActivity.PinnedTemplate)]
    static ScreenSpaceObject PinnedConvoy() => Pinned(MaterialIconKind.Truck, Theme.Coalition, Appear);

    /// <summary>
    /// The square root makes the sign grow fast at first: at t = 0.25 it has half its size but a
    /// quarter of its opacity. Ripple 1 keeps the ring invisible meanwhile. In "success", three
    /// ripples run, and the opacity stays 1 until t = 0.75, then falls to 0; at t = 0.9 it is 0.4.
    /// </summary>
    static Animator Gather(Pose pose) =>
        new Animator()
            .State("spawn", 0.75f, t => pose(MathF.Sqrt(t), t, 1))
            .State("success", 3, t => pose(1, MathF.Min(1, 4 - 4 * t), 3 * t % 1));

    static Animator Appear(Pose pose) =>
        new Animator().State(
            ConvoyActivity.Appear,
            2.5f,
            t => pose(MathF.Min(1, 6 * t), MathF.Min(1, 4 - 4 * t), 2 * t % 1)
        );

    static Animator Flat(MaterialIconKind glyph, Color color, Func<Pose, Animator> animate)
    {
        var sign = new SpriteNode("Sign", BasicPictures.Disc) { Size = new Vector2(SignSize) };
        var mark = sign.Add(new SpriteNode("Glyph", Theme.Glyph(glyph)) { Size = new(0.62f * SignSize), Order = 1 });
        var ring = new SpriteNode("Ripple", BasicPictures.Ring) { Size = new Vector2(SignSize) };
        var animator = animate(
            (scale, opacity, ripple) =>
            {
                sign.Scale = new Vector3(scale);
                (sign.Color, mark.Color) = (color.WithAlpha(opacity), Theme.Cream.WithAlpha(opacity));
                ring.Scale = new Vector3(1 + 2 * ripple);
                ring.Color = color.WithAlpha(opacity * (1 - ripple));
            }
        );
        return new Node("Activity", sign, ring).Attach(animator);
    }

    static ScreenSpaceObject Pinned(MaterialIconKind glyph, Color color, Func<Pose, Animator> animate)
    {
        var sign = new TokenBadge(Theme.Glyph(glyph))
        {
            Color = color,
            Opacity = 0,
            Pivot = new Vector2(0.5f),
        };
        var ring = new Gauge
        {
            FillAmount = 1,
            Thickness = 0.05f,
            Color = color,
            Opacity = 0,
            Pivot = new Vector2(0.5f),
        };
        var animator = animate(
            (scale, opacity, ripple) =>
            {
                // Both timelines start at scale 0; the floor keeps the widget's scale above zero,
                // where it can still be inverted.
                sign.Scale = new Vector3(MathF.Max(scale, 0.01f));
                sign.Opacity = opacity;
                ring.Scale = new Vector3(1 + 2 * ripple);
                ring.Opacity = opacity * (1 - ripple);
            }
        );
        var face = new Widget(ring.Fill(), sign.Fill(), animator)
        {
            Size = new Vector2(SignSize),
            Pivot = new Vector2(0.5f),
            ReceivesPointer = false,
        };
        // ActivitySign takes its animator from this object; if it were null, it would instantiate
        // the flat template instead.
        return face.Attach(new ScreenSpaceObject { animator = animator });
    }
}
