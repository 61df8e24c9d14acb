namespace vantor.engine;

/// <summary>The handle of a generic building, controlled by the building's code.</summary>
public class GenericBuildingHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fill = face.Fill;
    public readonly Image glint = face.AddHidden();
    public readonly StateSprite status = face.Status;
}
