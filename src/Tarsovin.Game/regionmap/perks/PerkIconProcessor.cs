/*
 * Turns the picture paths of a perk into finished pictures. NewPerkIcon sends the icon, overlay
 * and corner through ProcessIconElement, which returns the picture stored in the perk or else
 * loads the source and has ProcessSprite colour it. The blur settings, the tint and the material
 * are shared and rewritten along the way, so the steps must keep their order. A stored picture
 * isn't redrawn when these settings change later.
 */
using SkiaSharp;

namespace vantor.ui;

/// <summary>
/// Creates a perk's three pictures, and stores them in the perk. Those of the insurgents and the map are tinted, and
/// the icons of major perks have a glow.
/// </summary>
public class PerkIconProcessor
{
    public const string directionProp = "direction";
    public const string radiusProp = "radius";
    public const string widthProp = "width";
    public const string tintProp = "tint";
    public const string blendProp = "blend";
    public const string blendIt = "blendit";
    public const string alphaBlend = "alphaMultiplier";

    const string SmallSuffix = "_small";

    public int blurIterations = 1;
    public float blurRadius;
    public float blurRadiusLarge = 5;
    public float blurRadiusSmall = 2;
    public float paddingPercent = 0.05f;

    /// <summary>The colour of the last glow that was drawn.</summary>
    public Color tint = Color.Black;

    /// <summary>Indexed by <see cref="PerkType"/>.</summary>
    public readonly Color[] perkColorMap =
    [
        Colors.Transparent,
        Color.Rgb(255, 0, 0),
        Color.Rgb(55, 87, 61),
        Color.Rgb(55, 87, 61),
        Color.Rgb(93, 59, 15),
        Color.Rgb(93, 59, 15),
    ];

    public enum IconScale
    {
        Small,
        Medium,
        Large,
    }

    public static bool ShouldGlow(Perk perk) => perk.perktype is PerkType.PLAYER_MAJOR or PerkType.MAP_MAJOR;

    /// <summary>Adds a transparent margin, in pixels, on every side.</summary>
    public static Picture AddPadding(int padding, Picture texture) =>
        Picture.Drawn(
            texture.Width + 2 * padding,
            texture.Height + 2 * padding,
            canvas => texture.Draw(canvas, SKRect.Create(padding, padding, texture.Width, texture.Height))
        );

    /// <param name="scale">Ignored: the game's pictures are vector graphics, so the medium ones fit every size.</param>
    public (Picture? icon, Picture? overlay, Picture? corner) NewPerkIcon(
        Perk perk,
        ShaderMaterial? material = null,
        IconScale scale = IconScale.Medium
    )
    {
        blurRadius = blurRadiusSmall;
        material ??= PerkShader.Default;
        // The main icon is the one layer that may glow. Each call passes a field of the perk by
        // reference, so that the result can be stored there.
        var icon = ProcessIconElement(perk, ref perk.perkIcon, perk.tech_icon, material, mayGlow: true);
        var overlay = ProcessIconElement(perk, ref perk.perkOverlay, perk.tech_overlay, material, mayGlow: false);
        // A perk with just one of the two is normal. If both are missing this is logged, but the
        // nulls are still returned, and PerkIcon hides those layers.
        if (icon == null && overlay == null)
            Log.Error(
                "Couldn't find perk icon or overlay of {0}. Could be incorrect in the Perk sheet, named incorrectly in the files or may not even exist.",
                perk.title
            );
        return (
            icon,
            overlay,
            ProcessIconElement(perk, ref perk.perkCorner, perk.tech_corner, material, mayGlow: false)
        );
    }

    /// <param name="blurRadius">Ignored: <see cref="NewPerkIcon"/> always uses the small radius.</param>
    public (Picture? icon, Picture? overlay, Picture? corner) NewPerkTexture(
        Perk perk,
        ShaderMaterial? material,
        float blurRadius,
        int blurIterations
    )
    {
        this.blurRadius = blurRadius;
        // Unlike the radius, the number of iterations stays in force for later calls.
        this.blurIterations = blurIterations;
        return NewPerkIcon(perk, material);
    }

    public Color ChangeColor(Perk perk, bool glow)
    {
        // The type's numeric value is the index, so perkColorMap needs an entry for each PerkType,
        // in the order of the enum.
        var color = perkColorMap[(int)perk.perktype];
        // Without a glow, tint keeps the colour of an earlier one. ProcessSprite still passes it
        // on, but with alphaBlend off.
        if (glow)
            tint = color;
        return color;
    }

    public Picture? ProcessIconElement(
        Perk perk,
        ref Picture? slot,
        string path,
        ShaderMaterial material,
        bool mayGlow,
        IconScale scale = IconScale.Medium
    )
    {
        // The slot holds the medium picture alone. Other scales are drawn anew each time and leave
        // the slot untouched.
        if (scale == IconScale.Medium && slot != null)
            return slot;
        if (string.IsNullOrEmpty(path))
            return null;
        // A custom perk tries its own file first, and falls back to a resource if that gives
        // nothing. Other perks go straight to the resources.
        if (((perk.isCustom ? ReadFile(path) : null) ?? Resources.Find<Picture>(PathAt(path, scale))) is not { } source)
            return null;

        var finished = ProcessSprite(perk, source, material, mayGlow && ShouldGlow(perk));
        if (scale == IconScale.Medium)
            slot = finished;
        return finished;
    }

    /// <summary>
    /// For "icons/aid_small", the small path is "PC/icons/aid_small", the medium "icons/aid" and
    /// the large "PC/icons/aid_large". For "icons/aid", the small and medium paths are "icons/aid"
    /// itself, and the large is again "PC/icons/aid_large".
    /// </summary>
    static string PathAt(string path, IconScale scale) =>
        (scale, path.Contains(SmallSuffix)) switch
        {
            (IconScale.Small, true) => $"PC/{path}",
            (IconScale.Small, false) => path,
            (IconScale.Large, true) => $"PC/{path.Replace(SmallSuffix, "_large")}",
            (IconScale.Large, false) => $"PC/{path}_large",
            _ => path.Replace(SmallSuffix, ""),
        };

    // A scenario's perk has an absolute path only if the file was found in the scenario's own folder. Other paths are
    // resources.
    static Picture? ReadFile(string path)
    {
        // A file that can't be read or decoded is logged and gives null, so that one bad picture
        // doesn't stop the perk from being shown.
        try
        {
            return Path.IsPathFullyQualified(path) && File.Exists(path)
                ? Picture.Decode(File.ReadAllBytes(path))
                : null;
        }
        catch (Exception e)
        {
            Log.Error("Exception occurred during custom perk icon processing: {0}", e);
            return null;
        }
    }

    Picture ProcessSprite(Perk perk, Picture source, ShaderMaterial material, bool glows)
    {
        // Must precede Glow, which draws its colour shift with this same material. ChangeColor
        // also updates tint here, before it is handed to the material below.
        material.Set(blendProp, ChangeColor(perk, glows));
        var glow = glows ? Glow(source, material) : null;
        // Blending is off for the player's perks, which is why those of the insurgents and the map
        // are the ones tinted.
        material
            .Set(blendIt, perk.perktype is not (PerkType.PLAYER_MINOR or PerkType.PLAYER_MAJOR))
            .Set(alphaBlend, glows)
            .Set(tintProp, tint);
        return PerkShader.Combine(source, glow, material);
    }

    Picture Glow(Picture source, ShaderMaterial material)
    {
        var glow = PerkShader.ColorShift(source, material);
        material.Set(radiusProp, blurRadius).Set(widthProp, source.Width);
        // Each round blurs along one axis and then the other, which together spread the glow in
        // both directions. One iteration makes two passes and three make six, while zero leaves
        // the glow sharp.
        for (int i = 0; i < blurIterations; i++)
        {
            glow = PerkShader.Blur(glow, material.Set(directionProp, Vector2.UnitY));
            glow = PerkShader.Blur(glow, material.Set(directionProp, Vector2.UnitX));
        }
        return glow;
    }
}
