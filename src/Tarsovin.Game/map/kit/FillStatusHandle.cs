namespace vantor.engine;

/// <summary>A handle with a progress fill and a status picture, both driven by its token.</summary>
public class FillStatusHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fillObject = face.Fill;
    public readonly StateSprite statusSprite = face.GlyphStates ?? face.Status;
}
