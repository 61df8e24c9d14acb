/*
 * Animates a map sprite and, where a screen handle can be spawned, shows that handle in its place.
 * The animator changes only the sprite's alpha, and the handle copies angle, scale and alpha from
 * the sprite in each LateFrame. The sprite therefore stays the source of the arrow's look even
 * while it is invisible. OnUpdate ends the token once its timer and its journey allow it.
 */
namespace vantor.game;

/// <summary>An arrow that shows which way insurgents have crossed a border. It lasts five seconds.</summary>
public class ArrowToken : Token
{
    public const string Template = "prefabs/tokens/TokenArrow";
    const string HandlePath = "prefabs/ScreenArrowToken";
    const float Size = 48;

    public readonly Timer timer = new(5, TimerType.RealTime, autostart: true);
    public Journey? journey;

    public ArrowToken()
    {
        // Starts at alpha 0, so that the arrow can't flash up before the spawn state fades it in.
        sprite = Node.Add(
            new SpriteNode("Arrow", Glyph)
            {
                Size = new(Size),
                Color = Theme.Insurgent.WithAlpha(0),
                Order = 1,
            }
        );
        // Spawn passes its progress straight on as alpha, and destroy inverts it: at t = 0.25 the
        // alpha is 0.75.
        animator = Node.Add(new Node("Animator"))
            .Attach(
                new Animator()
                    .State("initial", 0.05f, _ => Fade(0))
                    .State("spawn", 0.3f, Fade)
                    .State("destroy", 0.4f, t => Fade(1 - t))
            );

        void Fade(float alpha) => sprite.Color = Theme.Insurgent.WithAlpha(alpha);
    }

    static Picture Glyph => Theme.Glyph(MaterialIconKind.ArrowUpBold);

    /// <summary>Keeps the arrow until the journey is over, even if that takes longer than its five seconds.</summary>
    public void SetJourney(Journey journey) => this.journey = journey;

    public override string SelectBottomBar() => "generic";

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        clickable = false;
        discovered = true;
        lockMovement = true;
    }

    public override void OnUpdate()
    {
        // Both conditions must hold. A journey that ends after 3 seconds leaves the arrow until 5,
        // and one that ends after 8 keeps it until 8. The destroyAndDissipate check avoids calling
        // Destroy again while the token is already going.
        if (timer.Elapsed() && !destroyAndDissipate && (journey == null || journey.ShouldBeDeleted()))
            Destroy();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Only one of the two arrows may show, so the sprite is drawn only if no handle was
        // spawned.
        sprite.Visible = SpawnTokenHandle<TokenHandle>(HandlePath) == null;
        canSerialize = false;
    }

    [Template(Template)]
    static ArrowToken Build() => new();

    [Template(HandlePath)]
    static TokenHandle HandleTemplate()
    {
        // Both layers use the same glyph, so the cream one follows its shape. The opacity starts
        // at 0 and is then taken from the sprite.
        var edge = new Image(Glyph).Color(Theme.Cream).Fill(-4);
        return new Handle(
            Stack(edge, new Image(Glyph).Color(Theme.Insurgent).Fill()).Fill().Pivot(0.5f, 0.5f).Opacity(0)
        );
    }

    /// <summary>Shows the token's arrow at a size that does not change with the zoom.</summary>
    sealed class Handle(Widget arrow)
        : TokenHandle(new Widget(arrow).Named("Arrow").Size(Size).At(0, 0).Pivot(0.5f, 0.5f).ClickThrough())
    {
        /// <summary>
        /// Only the alpha of the sprite's colour is copied, because the template has already
        /// coloured the two layers.
        /// </summary>
        protected override void LateFrame() =>
            (arrow.Angle, arrow.Scale, arrow.Opacity) = (token.sprite.Angle, token.sprite.Scale, token.sprite.Color.A);
    }
}
