namespace vantor.game;

public partial class DecisionToken
{
    public const string Template = "prefabs/tokens/DecisionToken";
    const string HandlePath = "PC/prefabs/handles/DecisionTokenHandle";

    // Larger than a unit's badge, and dark, so that the glyph reads in each of its tints.
    public DecisionToken()
    {
        var view = TokenKit.Dress(this, new TokenStyle(Theme.Dark, MaterialIconKind.HeadQuestion) { Size = 64 });
        state = TokenKit.States(sprite, Kinds);

        // The countdown's blocks stay out of sight; the badge's ring shows as many fifths as are lit.
        tetrisBar = view.Source("Countdown").Attach(new TetrisBar());
        ring = view.Fill;

        view.Animator.State(
                SpawnState,
                0.6f,
                t => (view.Opacity, view.Swell) = (MathF.Min(1, 4 * t), t + MathF.Sin(MathF.PI * t))
            )
            .State(WarningState, 0.8f, t => (view.Opacity, view.Swell) = (1, 1 + 0.25f * MathF.Sin(MathF.PI * t)));

        // A pop-up that an overdue decision has hidden still limits interaction, and this is the way out.
        enabledDuringLimitedInteraction = true;
    }

    public static (string, Picture?)[] Kinds =>
        [
            ("default", Theme.Glyph(MaterialIconKind.HeadQuestion)),
            ("peace", Theme.Glyph(MaterialIconKind.Handshake)),
            ("nat_soldier", Theme.Glyph(MaterialIconKind.ShieldAlert)),
            ("int_soldier", Theme.Glyph(MaterialIconKind.AccountClock)),
        ];

    [Template(Template)]
    static DecisionToken Build() => new();

    [Template(HandlePath)]
    static DecisionTokenHandle HandleTemplate() => new(new HandleFace(), Kinds);
}
