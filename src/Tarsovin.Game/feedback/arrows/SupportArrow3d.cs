/*
 * Spawns two screen-space handles on first use, one for the base line and one for the pulse, and
 * gives both the same world points. Show stores the ends and colours, places the lines and only
 * then fades them in. UpdatePosition places them again from the stored points. The handles are
 * spawned through ScreenSpace, and this component destroys them with itself.
 */
namespace vantor.game;

/// <summary>The desktop's support arrow: two lines in screen space, whose ends follow points of the map.</summary>
public class SupportArrow3d : SupportArrow
{
    public const string zroot = "Arrows";
    public const string BasePath = "PC/prefabs/handles/SupportArrowBase3d";
    public const string PulsePath = "PC/prefabs/handles/SupportArrowGradient3d";

    /// <summary>
    /// Read once, when the matching handle is spawned. Setting a material after that has no effect
    /// on the existing handle.
    /// </summary>
    public ShaderMaterial? optionalMaterial;
    public ShaderMaterial? optionalBackgroundMaterial;

    /// <summary>The line with the moving pulse.</summary>
    public UIArrowHandle handle
    {
        // The spawned handle is cached in the backing field, so later reads return the same one.
        // Assigning a handle before the first read prevents the spawn.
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
        // Must follow both Lay calls, which only store the new ends. Otherwise the fade would
        // start with the lines at their previous place.
        UpdatePosition();
        FadeInTo(color.A);

        void Lay(UIArrowHandle line, Color tint)
        {
            line.animatedLine?.InitWithPosition(from.XY(), to.XY());
            line.worldposition = from;
            line.targetWorldPosition = to;
            line.offset = -fromOffset ?? Vector2.Zero;
            line.targetOffset = toOffset ?? Vector2.Zero;

            // Keep the alpha, because the fader controls it.
            line.arrow.Color = tint.WithAlpha(line.arrow.Color.A);
        }
    }

    public override void UpdatePosition()
    {
        backgroundHandle.UpdatePosition();
        handle.UpdatePosition();
    }

    /// <summary>
    /// Reading both properties spawns any handle that does not exist yet, so ScreenSpace must have
    /// its shared instance by now, or SpawnHandle throws.
    /// </summary>
    protected override void WhenCreated() =>
        fader = new Fader([new Fader.FadeGraphic(backgroundHandle.arrow), new Fader.FadeGraphic(handle.arrow)]);

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        backgroundHandle.Destroy();
        handle.Destroy();
    }

    /// <summary>
    /// The zero vectors are placeholders until Show sets the real ends.
    /// </summary>
    static UIArrowHandle SpawnHandle(string path, ShaderMaterial? material) =>
        ScreenSpace.sharedInstance?.SpawnArrow(Vector3.Zero, Vector3.Zero, path, material, zroot) ?? throw Unset.Link();
}
