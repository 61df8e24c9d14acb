/*
 * Takes the fill and the status sprite from the badge's face on construction, while the creator
 * must supply healthStatus in the initializer.
 */
namespace vantor.game;

/// <summary>The headquarters' badge on the desktop map.</summary>
public class HeadquarterTokenHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fillObject = face.Fill;
    public readonly StateSprite statusSprite = face.Status;

    public required StateSprite healthStatus { get; init; }

    public Headquarter? headquarter => token as Headquarter;
}
