namespace vantor.ui;

/// <summary>One zone of the other player's region.</summary>
// TODO: drawing, neighbours and tokens come with multiplayer.
public class MultiplayerMinimapZone : Component
{
    public required PolygonCollider polygonCollider;
    public required MultiplayerZoneMetadata metadata;
    public bool isShowingAsUndeployable;
    public bool allowRebelMove;

    public bool ContainsNeighbour(MultiplayerMinimapZone zone) => throw new NotImplementedException();

    public void RemoveRebelMoveTokens() => throw new NotImplementedException();

    public void AddRebelMoveToken(bool isOrigin) => throw new NotImplementedException();
}
