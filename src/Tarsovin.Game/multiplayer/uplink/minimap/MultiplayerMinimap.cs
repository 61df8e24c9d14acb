using static com.vantorstudios.foundation.TechVariables;
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.ui;

/// <summary>
/// A small map of the other player's region, on which cards and abilities can be used. The other player's game creates
/// and updates the map with messages, which are handled even while the uplink window is closed.
/// </summary>
public partial class MultiplayerMinimap : Component, IVantorPacketReceiver
{
    const float PingKeptSeconds = 6;

    public readonly MultiplayerOverviewWindow overviewWindow;
    public readonly Dictionary<int, MultiplayerMinimapZone> minimapZonesByZoneIndex = [];

    // The size of the other region, as its game has sent it. Nothing reads it, because all maps have the same size.
    [NetworkReceiver(PROPERTY)]
    public float minimapWorldHeight = -1;

    [NetworkReceiver(PROPERTY)]
    public float minimapWorldWidth = -1;

    /// <summary>The number of canvas units for one map unit, if the frame has its reference height.</summary>
    public float dotAndZoneReferenceScale = 1;
    public float horizontalStretchScale = 1;
    public float parentRectReferenceHeight = BakedMap.Size.Y;
    public bool opponentHadSurgeLastUpdate;
    public int pingedZoneIndex;
    public float pingTimeSinceStartup = float.MinValue;
    public MultiplayerMinimapZone? highlightedZone;

    float previousScale;

    /// <summary>
    /// The ability that was dropped on the zone under the pointer but could not be used. It is reset when the pointer
    /// leaves that zone, and when the next drag begins.
    /// </summary>
    AbilityType refusedAbility = AbilityType.None;

    /// <summary>Converts a position in the other player's region to one on this small map.</summary>
    public delegate Vector2 RescalePosition(Vector2 position);

    public delegate void OnCardWasDropped(GiftCard.Type cardType, int zoneIndex);

    public event OnCardWasDropped? onCardWasDropped;

    public RebelMoveAbilityHelper rebelMoveAbilityHelper =>
        field ??= new((WorldController3d)world, footprintParent, zoneRaycaster);

    public SteamNetworkManager networkManager => overviewWindow.Match.network;

    public bool isCoop => world.launchdata.IsCoop;

    /// <summary>In versus, the opponent's region is mirrored.</summary>
    public bool flipX => !isCoop;

    /// <summary>Depends on the height of the frame, or on its width if the frame is too narrow.</summary>
    public float scale =>
        MathF.Min(containingRect.Rect.Height, containingRect.Rect.Width * BakedMap.Size.Y / BakedMap.Size.X)
        / parentRectReferenceHeight;

    WorldController world => overviewWindow.world;

    Dictionary<int, MultiplayerMinimapZone>.ValueCollection AllZones => minimapZonesByZoneIndex.Values;

    Vector2 Stretch => scale * new Vector2(flipX ? -horizontalStretchScale : horizontalStretchScale, 1);

    public IVantorSubPacketReceiver[] NonMonoReceivers() => [];

    public MultiplayerMinimapZone? FindZone(int zoneIndex) => minimapZonesByZoneIndex.GetValueOrDefault(zoneIndex);

    public Vector2 ScalePosition(Vector2 position) => position * Stretch * dotAndZoneReferenceScale;

    public void Rescale()
    {
        ResizeBackground();
        foreach (var zone in AllZones)
            zone.Rescale(ScalePosition);
        rebelDotsManager.Rescale(ScalePosition);
    }

    public void OnOpen()
    {
        Rescale();
        // Players turn anti-aliasing off if their graphics card is slow.
        glitchEffect.Active = App.sharedSettings.video.antialiasing != 0;
        UpdateAAButtonStates();
        foreach (var zone in AllZones.Where(zone => zone.hasPendingRequest))
            zone.Flash();
        ResetButtonAnimators();
    }

    public void OnClose()
    {
        OnZoneHighlightUpdated(null);
        foreach (var zone in AllZones)
            zone.StopFlashing();
        rebelMoveAbilityHelper.Reset();
        CancelAADeployments();
        ResetButtonAnimators();
    }

    public void ToggleMinimap() => background.Visible = !background.Visible;

    /// <summary>
    /// Called when the other player requests support in a zone. A request replaces an earlier one of the same kind in
    /// another zone.
    /// </summary>
    public void AddRequestedAbilityUse(AbilityType abilityType, int zoneIndex)
    {
        foreach (var zone in AllZones.Where(zone => zone.zoneIndex != zoneIndex))
            zone.ToggleRequest(abilityType, show: false);
        FindZone(zoneIndex)?.ToggleRequest(abilityType, show: true);
    }

    public void RebelFocusZone(int zoneIndex)
    {
        foreach (var zone in AllZones)
            zone.ToggleRebelFocus(zone.zoneIndex == zoneIndex && !zone.rebelFocus.Node.Active);
    }

    /// <summary>
    /// Makes the zone flash. If the window is closed, it flashes when the window opens, provided that this happens
    /// within <see cref="PingKeptSeconds"/>.
    /// </summary>
    public void OnOpponentPingedOwnZone(int zoneIndex) =>
        (pingedZoneIndex, pingTimeSinceStartup) = (zoneIndex, Time.Real);

    public void OnZoneHighlightUpdated(MultiplayerMinimapZone? zone)
    {
        if (zone == highlightedZone)
            return;
        highlightedZone = zone;
        refusedAbility = AbilityType.None;
        ShowHighlight();
    }

    protected override void EachFrame()
    {
        UpdateAAButtonStates();
        FollowSurge();
        FlashPing();
        if (highlightedZone != null)
            ShowHighlight();
        rebelMoveAbilityHelper.UpdateFootprints();
    }

    protected override void LateFrame()
    {
        rebelDotsManager.KeepClearOf([.. AllZones.Select(zone => zone.CoveredCircle).OfType<CoveredCircle>()]);
        if (scale == previousScale)
            return;
        previousScale = scale;
        Rescale();
    }

    protected override void WhenDisabled() => OnClose();

    void ResizeBackground()
    {
        background.Size = Vector2.Abs(Stretch) * BakedMap.Size;
        background.Scale = new Vector3(flipX ? -1 : 1, 1, 1);
    }

    void FollowSurge()
    {
        bool hasSurge = overviewWindow.Match.opponentWorldInfo.coop_opponent_insurgent_surge;
        if (hasSurge == opponentHadSurgeLastUpdate)
            return;
        opponentHadSurgeLastUpdate = hasSurge;
        perks.ToggleInsurgentSurge(hasSurge);
    }

    void FlashPing()
    {
        if (Time.Real - pingTimeSinceStartup > PingKeptSeconds)
            return;
        FindZone(pingedZoneIndex)?.Flash();
        pingTimeSinceStartup = float.MinValue;
    }

    void ShowHighlight()
    {
        zoneHoverTooltipRoot.Active = highlightedZone != null;
        overviewWindow.mapNotes.Active = highlightedZone == null;
        if (highlightedZone == null)
            return;
        var inHand = highlightedZone.abilityBeingDeployed;
        var refused = inHand != AbilityType.None && !highlightedZone.CanTake(inHand) ? inHand : refusedAbility;
        refusal.Active = refused != AbilityType.None || highlightedZone.cardBlock;
        refusal.English =
            highlightedZone.cardBlock ? "Invalid destination"
            : refused == AbilityType.RebelMove ? highlightedZone.WhyNoRebelMove()
            : MinimapAAButton.WhyRefused(refused);
        var texts = MinimapZoneTexts.Describe(highlightedZone, isCoop);
        zoneHoverTooltip.Text = string.Join('\n', refusal.Active ? texts.Take(1) : texts);
    }
}
