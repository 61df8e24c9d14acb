/*
 * Passes touches on to the Infrastructure token and holds the picture parts that the token links
 * to itself in WhenCreated. With any other token, or none, a touch is ignored.
 */
namespace vantor.engine;

/// <summary>The handle of a large project, controlled by the project's code.</summary>
public class InfrastructureTokenHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fillImage = face.Fill;

    public required VisualProxy overlay { get; init; }
    public required StateSprite stateSprite { get; init; }

    public Infrastructure? project => token as Infrastructure;

    public override Outcome TouchBegin(TouchEvent touch) => project?.TouchBegin(touch) ?? Outcome.Ignored;

    public override void TouchEnd(TouchEvent touch) => project?.TouchEnd(touch);
}
