namespace vantor.game;

/// <summary>A specialist depot's badge on the desktop map.</summary>
public class SpecialistDepotTokenHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fillObject = face.Fill;

    public required StateSprite toStateSprite { get; init; }
    public required StateSprite fromStateSprite { get; init; }

    public SpecialistDepot? specialist => token as SpecialistDepot;
}
