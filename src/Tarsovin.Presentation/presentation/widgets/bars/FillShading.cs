namespace vantor.engine;

/// <summary>
/// The common part of <see cref="FillImage"/> and <see cref="FillSprite"/>: stores their properties, and copies them to
/// a material.
/// </summary>
public sealed class FillShading
{
    const float Tolerance = 1e-10f;

    public readonly ShaderMaterial material;

    readonly Action<Picture?> showPicture;

    internal FillShading(string shader, Action<Picture?> showPicture)
    {
        material = new ShaderMaterial(shader);
        this.showPicture = showPicture;
        WriteAll();
    }

    public float fill { get; private set; }

    /// <summary>The picture of the empty part.</summary>
    public Picture? fromSprite { get; private set; }

    /// <summary>The picture of the filled part.</summary>
    public Picture? toSprite { get; private set; }
    public Color fromColor { get; private set; } = Color.White;
    public Color toColor { get; private set; } = Color.White;

    /// <summary>The centre of a radial fill, relative to the middle of the image, as a fraction of its size.</summary>
    public Vector2 pivot { get; private set; }
    public FillType fillType { get; private set; }

    /// <summary>Whether it is filled from the right, from the top or anticlockwise.</summary>
    public bool flip { get; private set; }
    public bool grayscale { get; private set; }
    public bool areColorsSwapped { get; private set; }

    internal static bool AreAlike(Color a, Color b) => (a - b).ToVector4().LengthSquared() < Tolerance;

    internal void SetFill(float value, bool forceSet = false)
    {
        if (forceSet || value != fill)
            material.Set("_Fill", fill = value);
    }

    internal void SetFromSprite(Picture? value, bool forceSet = false)
    {
        if (!forceSet && value == fromSprite)
            return;
        material.Set("_MainTex", fromSprite = value);
        ShowPictures();
    }

    internal void SetToSprite(Picture? value, bool forceSet = false)
    {
        if (!forceSet && value == toSprite)
            return;
        material.Set("_SecondTex", toSprite = value);
        material.Set("USE_SECOND_TEXTURE", value != null && value != fromSprite);
        ShowPictures();
    }

    internal void SetFromColor(Color value, bool forceSet = false)
    {
        if (forceSet || !AreAlike(value, fromColor))
            material.Set("_From", fromColor = value);
    }

    internal void SetToColor(Color value, bool forceSet = false)
    {
        if (forceSet || !AreAlike(value, toColor))
            material.Set("_To", toColor = value);
    }

    internal void SetPivot(Vector2 value, bool forceSet = false)
    {
        if (forceSet || !value.IsNear(pivot))
            material.Set("_Pivot", pivot = value);
    }

    internal void SetFillType(FillType value, bool forceSet = false)
    {
        if (!forceSet && value == fillType)
            return;
        fillType = value;
        foreach (var type in Enum.GetValues<FillType>())
            material.Set("_FILLMODE_" + type.ToString().ToUpperInvariant(), type == value);
    }

    internal void SetFlip(bool value, bool forceSet = false)
    {
        if (forceSet || value != flip)
            material.Set("FLIP", flip = value);
    }

    internal void SetGrayscale(bool value, bool forceSet = false)
    {
        if (forceSet || value != grayscale)
            material.Set("GRAYSCALE", grayscale = value);
    }

    internal bool SwapColors(bool doSwap)
    {
        if (doSwap == areColorsSwapped)
            return false;
        var from = fromColor;
        SetFromColor(toColor);
        SetToColor(from);
        areColorsSwapped = doSwap;
        return true;
    }

    internal void WriteAll()
    {
        SetPivot(pivot, forceSet: true);
        SetToSprite(toSprite, forceSet: true);
        SetFromSprite(fromSprite, forceSet: true);
        SetToColor(toColor, forceSet: true);
        SetFromColor(fromColor, forceSet: true);
        SetFill(fill, forceSet: true);
        SetFillType(fillType, forceSet: true);
        SetGrayscale(grayscale, forceSet: true);
        SetFlip(flip, forceSet: true);
    }

    // If there is no picture for the empty part, that of the filled part determines the size.
    void ShowPictures()
    {
        material.Set("NO_FROM", fromSprite == null);
        showPicture(fromSprite ?? toSprite);
    }
}
