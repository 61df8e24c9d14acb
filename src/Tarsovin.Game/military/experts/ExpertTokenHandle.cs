namespace vantor.game;

/// <summary>
/// The badge of an expert, controlled by the expert's code. While the expert takes shelter, <see cref="fillSquare"/> is
/// active, and the badge cannot be picked up.
/// </summary>
public class ExpertTokenHandle(HandleFace face) : UnitTokenHandle(face)
{
    public readonly StateSprite fortStatus = face.Status;

    public required FillImage fillPentagon { get; init; }
    public required FillImage fillSquare { get; init; }
    public required StateSprite generalStatus { get; init; }
    public required FlyingText flyingText { get; init; }
    public required VisualProxy squareBackground { get; init; }
    public required VisualProxy pentagonBackground { get; init; }

    /// <summary>The picture that follows the pointer while the expert is dragged.</summary>
    public UITokenZone? uiExpertToken => dragToken;

    protected override Picture? DragPicture => fillPentagon.toSprite;

    protected override bool CanBePickedUp => isDraggable && !fillSquare.Active;

    protected override Func<ZoneController, bool> DestinationTest() =>
        zone => token.CanMove(world.simulation, world, zone);
}
