/*
 * Applies the messages that build the map and keep it current. MinimapInitialise sets the picture
 * and perks, and MinimapAddZone registers each zone under its index; later messages find it
 * through FindZone and have no effect on an unknown index. MinimapInitialise and
 * ConfirmAddedMinimapZones answer with receipts. Token and support line updates work in rounds:
 * entries are refreshed first, and then the stale ones are cleared.
 */
using static vantor.game.MultiplayerPacketReceiptManager;
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.ui;

// Receives the messages of the other player's game. Invalid values are skipped instead of refusing the whole message,
// because the other game repeats its first messages until they are confirmed.
public partial class MultiplayerMinimap
{
    /// <summary>More than any map has.</summary>
    const int MaxZones = 100;

    [NetworkReceiver(METHOD)]
    public void MinimapInitialise(string mapIdent, float worldSizeX, float worldSizeY, object[] perkIdents)
    {
        // An unknown map keeps the current picture, but the rest of the message is still applied
        // and confirmed.
        if (Launcher.GetByIdent(mapIdent) is { } map)
            background.Picture = Resources.Load<Picture>(map.minimap_texture);
        (minimapWorldWidth, minimapWorldHeight) = (worldSizeX, worldSizeY);
        ResizeBackground();
        perks.Init(perkIdents);
        networkManager.SendReceipt(VantorPacket.Target.Player, ReceiptName.MinimapInitialise);
    }

    [NetworkReceiver(METHOD)]
    public void ConfirmAddedMinimapZones() =>
        networkManager.SendReceipt(VantorPacket.Target.Player, ReceiptName.InitialisedZones);

    [NetworkReceiver(METHOD)]
    public void MinimapRefreshPerks(object[] perkIdents) => perks.Init(perkIdents);

    [NetworkReceiver(METHOD)]
    public void MinimapAddZone(Vector2 zonePos, object[] positions, int zoneIndex, string name)
    {
        Vector2[] outline = [.. positions.OfType<Vector2>().Where(IsOnOrNearMap)];
        // A repeated message keeps the existing zone with its metadata and tokens. Points are
        // filtered before they are counted, so an outline of four points with two far off the map
        // is skipped. Valid indexes are 0 to 99.
        if (minimapZonesByZoneIndex.ContainsKey(zoneIndex) || zoneIndex is < 0 or >= MaxZones || outline.Length < 3)
            return;

        var zone = minimapZonesByZoneIndex[zoneIndex] = new MultiplayerMinimapZone(this);
        zone.Init(zonePos, outline, zoneIndex, DovrexUtils.SanitizeChatMessage(name));
        Log.Debug("Adding zone {0}", zone.displayName);
        zonesParent.Add(zone.Node);
        // The scale is 0 while the frame has no size. The zone is then placed later, when OnOpen
        // or LateFrame rescales the map.
        if (scale != 0)
            zone.Rescale(ScalePosition);
    }

    /// <summary>
    /// Neighbours are checked only for their range, so they may name zones that have not been added
    /// yet. The zone itself must exist.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void MinimapAddZoneNeighbours(int zoneIndex, object[] neighbourIndexes)
    {
        if (FindZone(zoneIndex) is { } zone)
            zone.AddNeighbours(neighbourIndexes.OfType<int>().Where(index => index is >= 0 and < MaxZones));
        else
            Log.Error("Received call to add zone neighbours but no zone with index {0} has been added yet", zoneIndex);
    }

    [NetworkReceiver(METHOD)]
    public void MinimapUpdateZoneName(int zoneIndex, string realZoneName) =>
        FindZone(zoneIndex)?.displayName = DovrexUtils.SanitizeChatMessage(realZoneName);

    /// <summary>
    /// Replaces the whole object, so read metadata from the zone each time instead of keeping a
    /// reference to it.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void MinimapUpdateZoneData(MultiplayerZoneMetadata zoneData) =>
        FindZone(zoneData.zoneIndex)?.metadata = zoneData;

    /// <summary>Ignores the types that mark requests and moves. Only this game creates such tokens.</summary>
    [NetworkReceiver(METHOD)]
    public void MinimapUpdateTokenData(MultiplayerTokenMetadata tokenData)
    {
        if (MinimapTokenCluster.HasRowFor(tokenData.type))
            FindZone(tokenData.zoneIndex)?.tokenCluster.UpdateToken(tokenData);
    }

    /// <summary>
    /// Ends a round of token updates. Tokens of the two rows without a MinimapUpdateTokenData since
    /// the previous call are hidden, so this has to come after the updates.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void ClearMinimapTokens()
    {
        foreach (var zone in AllZones)
            zone.tokenCluster.ClearAlpha();
    }

    [NetworkReceiver(METHOD)]
    public void MinimapUpdateSupportLines(object[] fromZoneIndexes, object[] toZoneIndexes)
    {
        // Indexes are paired by position, up to the end of the shorter list: [3, 5] with [4] gives
        // only an arrow from 3 to 4. Pairs that are not two integers are skipped.
        foreach (var pair in fromZoneIndexes.Zip(toZoneIndexes))
            if (pair is (int from, int to) && FindZone(to) is { } supported)
                FindZone(from)?.DrawCombatSupportArrows(supported);
        // Has to follow the loop, so that the arrows of this message count as fresh.
        foreach (var zone in AllZones)
            zone.ClearStaleSupportArrows();
    }

    [NetworkReceiver(METHOD)]
    public void MinimapUpdateRebelDots(object[] positions, object[] personsPerDot) =>
        rebelDotsManager.AddRebelDots(positions, personsPerDot, ScalePosition);

    /// <summary>
    /// Positions start at the centre, so the edge is at half the size and this limit is twice as
    /// far out. On a map 100 wide, the edge is at 50 and an x of 99 still passes, but 100 does not.
    /// </summary>
    public static bool IsOnOrNearMap(Vector2 point) => Vector2.LessThanAll(Vector2.Abs(point), BakedMap.Size);
}
