namespace vantor.ui;

/// <summary>Keeps its node the same size on the screen, however the canvas is scaled.</summary>
public class InverseCanvasScaler : Component
{
    const float SmallestScale = 0.0001f;

    public required Canvas scaleCanvas;
    public float referenceScale = 1;
    public float currentScale = 1;

    protected override void LateFrame()
    {
        float scale = referenceScale / MathF.Max(scaleCanvas.WorldMatrix.M11, SmallestScale);
        if (scale == currentScale)
            return;
        currentScale = scale;
        Node.Scale = new Vector3(scale);
    }
}
