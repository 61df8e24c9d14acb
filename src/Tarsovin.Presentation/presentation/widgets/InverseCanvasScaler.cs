namespace vantor.ui;

/// <summary>Keeps its node at the same size on the screen, whatever the scale of the canvas.</summary>
public class InverseCanvasScaler : Component
{
    const float MinScale = 0.0001f;

    public required Canvas scaleCanvas;
    public float referenceScale = 1;
    public float currentScale = 1;

    protected override void LateFrame()
    {
        float scale = referenceScale / MathF.Max(scaleCanvas.WorldMatrix.M11, MinScale);
        if (scale == currentScale)
            return;
        currentScale = scale;
        Node.Scale = new Vector3(scale);
    }
}
