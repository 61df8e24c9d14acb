namespace vantor.game;

public partial class DecisionToken
{
    public const string Template = "prefabs/tokens/DecisionToken";
    const string HandlePath = "PC/prefabs/handles/DecisionTokenHandle";

    /// <summary>The status of a decision for both regions of a co-op match.</summary>
    const string ForBoth = "both";

    // Larger than the badge of a unit, and dark, so that the glyph is readable in all its colours.
    public DecisionToken()
    {
        var style = new TokenStyle(Theme.Dark, MaterialIconKind.HeadQuestion)
        {
            Size = 64,
            Statuses = [(ForBoth, MaterialIconKind.AccountMultiple)],
        };
        var view = TokenKit.Dress(this, style);
        state = TokenKit.States(sprite, Kinds);

        // The countdown's own blocks are not drawn. Instead, the badge's ring shows how many fifths of the time have
        // passed.
        tetrisBar = view.AddHidden("Countdown").Attach(new TetrisBar());
        ring = view.Fill;

        view.Animator.State(
                SpawnState,
                0.6f,
                t => (view.Opacity, view.Swell) = (MathF.Min(1, 4 * t), t + MathF.Sin(MathF.PI * t))
            )
            .State(WarningState, 0.8f, t => (view.Opacity, view.Swell) = (1, 1 + 0.25f * MathF.Sin(MathF.PI * t)));

        // A touch on this token does not hide an open event, because the token is never dragged.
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
