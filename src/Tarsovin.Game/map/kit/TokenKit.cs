namespace vantor.game;

/// <summary>Builds the parts that every token template and every handle template is made of.</summary>
public static class TokenKit
{
    /// <summary>The handle for tokens that have no special one.</summary>
    public const string DefaultHandle = "PC/prefabs/handles/TokenHandle";

    /// <summary>Gives a token its badge, animator and collider and, if its style has one, its model.</summary>
    /// <returns>The view, on the same node as the token, with the parts that a subclass may want to link to.</returns>
    public static TokenView Dress(Token token, TokenStyle style)
    {
        var view = new TokenView(token, style);
        token.Node.With(view);
        return view;
    }

    /// <summary>Named pictures for a sprite on the map. The first state shows to begin with.</summary>
    public static StateSprite States(SpriteNode target, params IEnumerable<(string state, Picture? picture)> states) =>
        target.Attach(
            new StateSprite
            {
                mode = StateSprite.Mode.SpriteRenderer,
                spriteRenderer = target,
                images = [.. states.Select(it => new StateSprite.Bundle(it.state, it.picture))],
            }
        );

    /// <summary>Named pictures for an image on a handle. The first state shows to begin with.</summary>
    public static StateSprite States(Image target, params IEnumerable<(string state, Picture? picture)> states) =>
        target.Attach(
            new StateSprite
            {
                mode = StateSprite.Mode.UIImage,
                image = target,
                images = [.. states.Select(it => new StateSprite.Bundle(it.state, it.picture))],
            }
        );

    /// <summary>The states of a status: "none", "pulse" and the given ones.</summary>
    public static IEnumerable<(string state, Picture? picture)> StatusStates(
        IEnumerable<(string state, MaterialIconKind glyph)> statuses
    ) =>
        [
            ("none", null),
            ("pulse", Theme.Glyph(MaterialIconKind.SwordCross)),
            .. statuses.Select(it => (it.state, (Picture?)Theme.Glyph(it.glyph))),
        ];

    /// <summary>The picture of the state that a state sprite is in.</summary>
    public static Picture? PictureOf(StateSprite? states) =>
        states?.currentState is { } state ? states.GetState(state)?.sprite : null;

    [Template(DefaultHandle)]
    static TokenHandle Plain() => new(new HandleFace());
}
