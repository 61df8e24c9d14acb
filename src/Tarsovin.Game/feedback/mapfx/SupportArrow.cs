/*
 * Draws a support arrow as two lines, a background and a pulse, laid on the map in 2D or spawned
 * as screen-space handles in 3D. Each subclass builds its fader in WhenCreated, and showing,
 * hiding and destruction all go through it. Show places and tints both lines, then fades them in.
 * The end of a fade-out destroys the node only if destroyOnHide is set; otherwise the arrow can be
 * shown again.
 */
namespace vantor.game;

/// <summary>A line between two points of the map, with a pulse travelling along it, that shows who helps whom.</summary>
public abstract class SupportArrow : Component
{
    public const string TemplatePath = "prefabs/SupportArrow";

    /// <summary>
    /// While false, a finished fade-out only hides the arrow; once true, it also destroys the node.
    /// </summary>
    public bool destroyOnHide;

    public Fader fader
    {
        // Throws until WhenCreated of the subclass has assigned a fader, so Show and Hide need a
        // created arrow.
        get => field ?? throw Unset.Link();
        protected set
        {
            field = value;
            field.OnDidHide += _ => DestroyIfSpent();
        }
    }

    /// <param name="fromOffset">Like <paramref name="toOffset"/>, the pivot offset of the handle at that end.</param>
    public abstract void Show(
        Color color,
        Color pulseColor,
        Vector3 from,
        Vector3 to,
        Vector2? fromOffset = null,
        Vector2? toOffset = null
    );

    public virtual void DissipateAndDestroy()
    {
        destroyOnHide = true;
        Hide();

        // An arrow that is hidden already has no fade to wait for.
        if (!fader.IsFading())
            DestroyIfSpent();
    }

    public abstract void UpdatePosition();

    public virtual void Hide() => fader.FadeOut();

    public virtual bool IsShown() => fader.IsFullyVisible();

    protected void FadeInTo(float alpha)
    {
        // The alpha of the colour passed to Show is the ceiling of the fade: with 0.6 the arrow
        // stops at 0.6, not at full opacity.
        fader.maxAlpha = alpha;
        fader.FadeIn();
    }

    protected override void WhenDestroyed() => fader.Destroy();

    void DestroyIfSpent()
    {
        if (destroyOnHide)
            Node.Destroy();
    }
}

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
            // Keeps the material's own alpha. The alpha of color goes to the fader instead, and
            // that of pulseColor is not used.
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

public class SupportArrow3d : SupportArrow
{
    public const string zroot = "Arrows";
    public const string BasePath = "PC/prefabs/handles/SupportArrowBase3d";
    public const string PulsePath = "PC/prefabs/handles/SupportArrowGradient3d";

    /// <summary>
    /// Read only when a handle is spawned, and WhenCreated spawns both unless they are set by then,
    /// so a material set later has no effect on them.
    /// </summary>
    public ShaderMaterial? optionalMaterial;
    public ShaderMaterial? optionalBackgroundMaterial;

    /// <summary>The pulse.</summary>
    public UIArrowHandle handle
    {
        get => field ??= SpawnHandle(PulsePath, optionalMaterial);
        set;
    }

    public UIArrowHandle backgroundHandle
    {
        get => field ??= SpawnHandle(BasePath, optionalBackgroundMaterial);
        set;
    }

    public override void Show(
        Color color,
        Color pulseColor,
        Vector3 from,
        Vector3 to,
        Vector2? fromOffset = null,
        Vector2? toOffset = null
    )
    {
        Lay(backgroundHandle, color);
        Lay(handle, pulseColor);
        UpdatePosition();
        FadeInTo(color.A);

        // A missing fromOffset stays null through the minus sign and becomes zero; (8, 0) becomes
        // (-8, 0), while toOffset keeps its sign.
        void Lay(UIArrowHandle line, Color tint)
        {
            line.animatedLine?.InitWithPosition(from.XY(), to.XY());
            (line.worldposition, line.targetWorldPosition) = (from, to);
            (line.offset, line.targetOffset) = (-fromOffset ?? Vector2.Zero, toOffset ?? Vector2.Zero);

            // The alpha is the fader's.
            line.arrow.Color = tint.WithAlpha(line.arrow.Color.A);
        }
    }

    public override void UpdatePosition()
    {
        backgroundHandle.UpdatePosition();
        handle.UpdatePosition();
    }

    protected override void WhenCreated() =>
        fader = new Fader([new Fader.FadeGraphic(backgroundHandle.arrow), new Fader.FadeGraphic(handle.arrow)]);

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        backgroundHandle.Destroy();
        handle.Destroy();
    }

    /// <summary>
    /// Throws if there is no ScreenSpace or if it returns no handle, so the handle getters never
    /// store null.
    /// </summary>
    static UIArrowHandle SpawnHandle(string path, ShaderMaterial? material) =>
        ScreenSpace.sharedInstance?.SpawnArrow(Vector3.Zero, Vector3.Zero, path, material, zroot) ?? throw Unset.Link();
}
