namespace vantor.engine;

/// <summary>
/// One colour and alpha for whatever draws a piece. Reading asks the first visual; writing reaches all.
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

    /// <summary>Links whichever visual its own node is.</summary>
    public void Reset()
    {
        image = Node as Image;
        spriteRender = Node as SpriteNode;
        canvasgroup = image == null ? Node as Widget : null;
    }

    public Color GetColor() => ShownColor ?? Unlinked(nameof(GetColor), Color.White);

    public float GetAlpha() => ShownColor?.A ?? Unlinked(nameof(GetAlpha), 1f);

    /// <summary>Of the images only a fill has a material.</summary>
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
