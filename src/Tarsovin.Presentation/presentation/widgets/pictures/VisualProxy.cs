namespace vantor.engine;

/// <summary>
/// Changes the colour and the alpha of an image, a sprite and a widget together. Any of them can be missing, and the
/// widget only has an alpha. When read, the values are those of the first one.
/// </summary>
public class VisualProxy : Component
{
    public Image? image;
    public SpriteNode? spriteRender;
    public Widget? canvasgroup;

    public Color color
    {
        get => GetColor();
        set => SetColor(value);
    }

    public float alpha
    {
        get => GetAlpha();
        set => SetAlpha(value);
    }

    public ShaderMaterial? sharedMaterial => GetSharedMaterial();

    Color? ShownColor =>
        image?.Color
        ?? spriteRender?.Color
        ?? (canvasgroup == null ? null : Color.White.WithAlpha(canvasgroup.Opacity));

    /// <summary>Uses its own node, which must be an image, a sprite or another widget.</summary>
    public void Reset()
    {
        image = Node as Image;
        spriteRender = Node as SpriteNode;
        canvasgroup = image == null ? Node as Widget : null;
    }

    public Color GetColor() => ShownColor ?? Unlinked(nameof(GetColor), Color.White);

    public float GetAlpha() => ShownColor?.A ?? Unlinked(nameof(GetAlpha), 1f);

    /// <summary>Returns null for an image, unless it is a fill.</summary>
    public ShaderMaterial? GetSharedMaterial() =>
        image != null ? (image as FillImage)?.shading.material
        : spriteRender != null ? spriteRender.Material
        : Unlinked<ShaderMaterial?>(nameof(GetSharedMaterial), null);

    public void SetColor(Color color)
    {
        image?.Color = color;
        spriteRender?.Color = color;
        canvasgroup?.Opacity = color.A;
    }

    public void SetAlpha(float alpha)
    {
        image?.Color = image.Color.WithAlpha(alpha);
        spriteRender?.Color = spriteRender.Color.WithAlpha(alpha);
        canvasgroup?.Opacity = alpha;
    }

    static T Unlinked<T>(string operation, T neutral)
    {
        Log.Error("{0}() not implemented for component, or no component is linked.", operation);
        return neutral;
    }
}
