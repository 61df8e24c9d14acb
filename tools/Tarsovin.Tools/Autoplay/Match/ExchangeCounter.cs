/*
 * Wraps the network's accepts callback to see each packet before it takes effect. EffectOf picks a
 * measure of the game state for the packet, its value is stored in "watched", and CountIfChanged
 * compares it when the next packet arrives or at the end of the frame, whichever is first. Gifts
 * are followed further, until they are claimed or returned, and lasting states are counted when
 * they begin.
 */
using Kind = vantor.game.GiftCard.Type;

namespace Tarsovin.Tools;

/// <summary>
/// Counts how often each kind of message from the other player has changed what it should in this region, and a few
/// other events of the match, such as a lost connection.
/// </summary>
public sealed class ExchangeCounter : Component
{
    readonly MultiplayerController match;
    /// <summary>
    /// Gifts that have arrived and are neither claimed nor returned yet.
    /// </summary>
    readonly HashSet<GiftToken> gifts = [];
    /// <summary>
    /// The names of the states that were on when last checked.
    /// </summary>
    readonly HashSet<string> lasting = [];
    (string Name, Func<float> Measure, float Before)? watched;

    public ExchangeCounter(MultiplayerController match)
    {
        this.match = match;
        var accepts = match.network.accepts;
        match.network.accepts = packet =>
        {
            // Settles the previous packet first, as only one is watched at a time and its effect
            // must not be mixed with this one's.
            CountIfChanged();
            // Measured before the packet is handled. Requests are measured as the sum of zoneIndex
            // + 1, so one for zone 0 still adds 1, and a change from zone 3 to zone 5 shows as 4
            // to 6.
            watched = EffectOf(packet) is (var name, var measure) ? (name, measure, measure()) : null;
            return accepts(packet);
        };
    }

    /// <summary>
    /// A kind that has not occurred has no entry, not a zero.
    /// </summary>
    public SortedDictionary<string, int> Counts { get; } = new(StringComparer.Ordinal);

    WorldController World => match.world;
    WorldSimulation Region => World.simulation;

    protected override void LateFrame()
    {
        CountIfChanged();
        // Counting a gift also removes it, so it is counted once, as claimed or as returned.
        gifts.RemoveWhere(gift => CountIf(gift.activated, "giftClaimed") || CountIf(gift.returned, "giftReturned"));
        CountOnsets("surge", Region.coop_insurgent_surge);
        CountOnsets("warning", match.hud.infoBox.Active && Simulator.gameturn > 1);
        CountOnsets("lossWindow", match.hud.connectionWindow.IsOpen());
    }

    bool CountIf(bool hasHappened, string name)
    {
        if (hasHappened)
            Counts[name] = Counts.GetValueOrDefault(name) + 1;
        return hasHappened;
    }

    void CountOnsets(string name, bool isOn)
    {
        // Add is true only when the name is new. A surge that lasts 100 frames counts once, and
        // again only after a frame without it.
        CountIf(isOn && lasting.Add(name), name);
        if (!isOn)
            lasting.Remove(name);
    }

    void CountIfChanged()
    {
        // The count comes last but one in the condition, so new gifts are collected only if the
        // number of tokens really changed.
        if (watched is (var name, var measure, var before) && CountIf(measure() != before, name) && name == "gift")
            gifts.UnionWith(World.tokens.GetTokens<GiftToken>(gift => !gift.activated && !gift.returned));
        // Keeps the end of the frame from counting the same packet again.
        watched = null;
    }

    (string, Func<float>)? EffectOf(VantorPacket packet) =>
        (packet.receiverName, packet.methodParameters) switch
        {
            ("ReceiveMoney" or "ReceiveIntSoldier" or "ReceiveNatSoldier", _) => ("gift", Tokens<GiftToken>),
            ("OpponentRequestedAirstrike" or "OpponentRequestedDrone" or "OpponentRequestedFort", _) => (
                "request",
                () =>
                    match.hud.minimap.minimapZonesByZoneIndex.Values.Sum(zone =>
                        zone.hasPendingRequest ? zone.zoneIndex + 1 : 0
                    )
            ),
            ("ReceiveActiveAbility", [(int)Kind.Airstrike, _]) => ("airstrike", Aircraft),
            ("ReceiveActiveAbility", [(int)Kind.Drone, _]) => ("drone", Aircraft),
            ("ReceiveActiveAbility", [(int)Kind.Fort, _]) => (
                "garrison",
                () => Region.potential_num_forts + Tokens<Fort>()
            ),
            ("ReceiveActiveAbility", [(int)Kind.RebelCamp, _]) => ("camp", Tokens<RebelBase>),
            ("ReceiveActiveAbility", [(int)Kind.RebelSpawn, _]) => ("deployment", () => Region.rebels_trained_count),
            ("ReceiveRebelMoveAbility", [int from, _, bool byTunnel, _]) => (
                byTunnel ? "tunnelMove" : "move",
                () => World.dotsystem.Get(World.zones[from], DotSystem.rebel_pop)
            ),
            ("ReceiveCaveInZone", _) => ("cave", Tokens<CaveToken>),
            ("ReceiveRebelInZone", [int zone, _]) => ("ambush", () => World.zones[zone].local.r2rr),
            ("ReceiveDestroyFortInZone", _) => ("sabotage", () => Region.num_forts + Tokens<Fort>()),
            ("ReceiveRBuildingInZone", [_, int type]) => (
                type == (int)GenericBuildingToken.Type.Tunnel ? "tunnel" : "minefield",
                Tokens<GenericBuildingToken>
            ),
            ("UnlockPerkRemote", _) => ("tactic", () => World.perks.Count),
            ("receive_taliban_final_agree", _) => ("peace", () => World.gameDecisions.blockDecisions ? 1 : 0),
            _ => null,
        };

    float Tokens<T>()
        where T : Token => World.tokens.GetTokens<T>().Count;

    /// <summary>
    /// Airstrikes and drones share this measure, which is the whole list of vehicles.
    /// </summary>
    float Aircraft() => World.vehicles.vehicles.Count;
}
