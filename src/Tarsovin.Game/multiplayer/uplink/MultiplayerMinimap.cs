/*
 * Holds what the minimap shares with its neighbours: the zones by index, the window and raycaster
 * that its creator must set, an optional helper for rebel moves and a callback for dropped cards.
 * The methods here throw NotImplementedException and leave these fields unchanged.
 */
namespace vantor.ui;

/// <summary>The other player's region in miniature, on which cards and abilities are played.</summary>
// TODO: the minimap comes with multiplayer.
public partial class MultiplayerMinimap : Component
{
    public required MultiplayerOverviewWindow overviewWindow;
    public required MultiplayerMinimapZoneRaycaster zoneRaycaster;
    /// <summary>
    /// Starts empty. The indexer throws KeyNotFoundException for an index that was not added, so
    /// use TryGetValue if that can happen.
    /// </summary>
    public readonly Dictionary<int, MultiplayerMinimapZone> minimapZonesByZoneIndex = [];
    public RebelMoveAbilityHelper? rebelMoveAbilityHelper;
    public Action<GiftCard.Type, int>? onCardWasDropped;

    public void OnMinimapAAButtonStarted(MinimapAAButton button) => throw new NotImplementedException();

    public void OnMinimapAAButtonHidden(MinimapAAButton button) => throw new NotImplementedException();

    public void OnMinimapAAButtonDropped(MinimapAAButton button) => throw new NotImplementedException();

    public void UpdateZonesForActiveDeployable(GiftCard.Type type, GiftCard.Card card) =>
        throw new NotImplementedException();

    public bool OnMinimapCardDropped(GiftCard.Type type, GiftCard.Card card, MinimapDeployment deployment) =>
        throw new NotImplementedException();

    public void OnMinimapCardEnd() => throw new NotImplementedException();
}
