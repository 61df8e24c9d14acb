/*
 * Handles the dealings with the other player of a match. MatchWishes names the role or sabotage
 * initiatives that are due by now. SupportOtherPlayer claims gifts on each call, gives and asks on
 * fixed turns, and then answers the requests that the uplink shows. Match throws when there is no
 * multiplayer session, so all that reads it, such as Other, Uplink and Tray, may be used only in a
 * match.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Playing;

// In co-op, the player takes roles, shares surplus resources, and asks for and gives support.
public partial class SensiblePlayer
{
    /// <summary>
    /// Counted in multiples of the game turn: gifts on 18 and 36, requests on 12, 24 and 36.
    /// </summary>
    const int TurnsBetweenGifts = 18;
    const int TurnsBetweenRequests = 12;
    const float ChanceToMissGift = 0.2f;

    // Initiatives to buy, each from this number of turns after armingSince.
    static readonly (int After, string Ident)[] HostsRoles = [(20, "lead_negotiator"), (100, "air_commander")];
    static readonly (int After, string Ident)[] GuestsRoles = [(50, "garrison_commander"), (110, "drone_commander")];

    /// <summary>
    /// Whether each gift was noticed. The roll is made once per gift; rolling again on each call
    /// would soon reveal nearly every gift.
    /// </summary>
    readonly Dictionary<GiftToken, bool> noticedGifts = [];

    MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();
    OpponentWorldInfo Other => Match.opponentWorldInfo;
    MultiplayerMinimap Uplink => Match.hud.minimap;
    MinimapDeployment Tray => Match.hud.overviewWindow.deployment;
    IEnumerable<MultiplayerMinimapZone> OtherZones => Uplink.minimapZonesByZoneIndex.Values;

    IEnumerable<string> MatchWishes()
    {
        // The launch data is checked before Match is touched, because Match would throw in a
        // single game.
        var wanted =
            World.launchdata.IsVersus ? SabotagePlan
            : !World.launchdata.IsCoop ? []
            : Match.network.isHosting ? HostsRoles
            : GuestsRoles;
        // If armingSince is 30, the host wants "lead_negotiator" from turn 50 and "air_commander"
        // from turn 130. After a peace or control victory nothing is wanted.
        return from wish in wanted
            where game.Turn >= armingSince + wish.After && !Region.peace_or_control_victory
            select wish.Ident;
    }

    void SupportOtherPlayer()
    {
        ClaimGifts();
        if (game.Turn % TurnsBetweenGifts == 0)
            ShareSurplus();
        if (game.Turn % TurnsBetweenRequests == 0)
            AskForSupport();
        // Each kind of support goes to the first zone that asks for it, so at most one of each
        // kind is dropped per call.
        foreach (var support in AbilitySystem.SharedSupport)
            if (OtherZones.Where(zone => zone.hasPendingRequest && Suits(support, zone)).ToList() is [var asked, ..])
                Drop(support, asked);
    }

    void ClaimGifts()
    {
        foreach (var gift in World.tokens.GetTokens<GiftToken>(gift => !gift.activated && !gift.returned))
        {
            // A gift with isReturn set is always noticed, and draws no random number.
            if (!noticedGifts.TryGetValue(gift, out bool isNoticed))
                noticedGifts[gift] = isNoticed = gift.isReturn || random.NextSingle() >= ChanceToMissGift;
            if (!isNoticed)
                continue;
            gift.OnClick(Region, World, gift.boundZone);
            Note($"claims a gift: {gift.giftType}");
        }
    }

    void ShareSurplus()
    {
        bool isSafe = Region.total_rebels == 0 && Other.coop_opponent_total_rebels > 0;
        bool hasMore = Region.total_soldiers > Other.coop_opponent_total_soldiers;
        // Give acts as well as answers: a national soldier is given only if no international one
        // was available.
        if (hasMore && (isSafe || Other.coop_opponent_insurgent_surge) && !Give(GiftCard.Type.IntSoldier))
            Give(GiftCard.Type.NatSoldier);
        // The first test is a fraction, the second is in points: if the other player has 70, ours
        // must be above 80.
        if (Region.stability_perc > 0.8f && Region.stability > Other.onlineCoopOpponentStability + 10)
            Give(GiftCard.Type.Money);
    }

    /// <summary>
    /// Gives one item if the tray has any. The result tells ShareSurplus whether to try something
    /// else.
    /// </summary>
    bool Give(GiftCard.Type gift)
    {
        if (Tray.HowManyAvailable(gift) < 1)
            return false;
        Tray.SendResource(gift);
        Note($"gives {gift}");
        return true;
    }

    void AskForSupport()
    {
        // Distinct keeps an ability that several buttons share from being requested twice.
        foreach (var request in World.abilities.buttons.Select(button => button.ability).Distinct())
        {
            if (request == null || !AbilitySystem.IsRequest(request.parent.type))
                continue;
            // Takes the first zone that qualifies in the order of World.zones, not the neediest.
            var zone = World
                .zones.Where(zone => request.default_local_condition(Region, World, zone) > 0)
                .FirstOrDefault(zone => Needs(request.parent.type, zone));
            if (zone == null)
                continue;
            request.Apply(Region, World, zone, zone.position);
            Note($"{request.parent.type} in {zone.ident}");
        }
    }

    /// <summary>
    /// An airstrike is asked for only in the first half of a battle. Any request other than the two
    /// named is treated as a garrison.
    /// </summary>
    bool Needs(AbilityType request, ZoneController zone) =>
        request switch
        {
            AbilityType.RequestAirstrike => zone.local is { fight_active: true, fight_progress: < 0.5f },
            AbilityType.RequestDrone => !zone.local.full_intel,
            _ => NeedForGarrison(zone) > 0,
        };

    /// <summary>
    /// A rating of 5.5 gives 1.5 and leads to a request; 4 or less does not, nor does anything once
    /// there are three forts.
    /// </summary>
    float NeedForGarrison(ZoneController zone) =>
        Region.num_forts < 3 ? AbilityTargets.ForGarrison(Region, zone) - 4 : 0;

    // The marker on the uplink shows what is asked for.
    static bool Suits(AbilityType support, MultiplayerMinimapZone zone) =>
        zone.tokenCluster.aaToken.type
        == support switch
        {
            AbilityType.Airstrike => MinimapToken.TokenType.Airstrike,
            AbilityType.Drone => MinimapToken.TokenType.Drone,
            _ => MinimapToken.TokenType.Garrison,
        };

    /// <summary>Drags an ability's button onto a zone of the uplink, if it is on offer and the zone takes it.</summary>
    bool Drop(AbilityType ability, MultiplayerMinimapZone zone)
    {
        // The buttons are refreshed first because the checks below read their state.
        Uplink.UpdateAAButtonStates();
        var button = Uplink.aaButtons.First(button => button.abilityType == ability);
        if (!button.Node.Active || !button.CanDeploy() || !zone.CanTake(ability))
            return false;
        Uplink.DropAbility(button, zone);
        Note($"drops {ability} on {zone.displayName}");
        return true;
    }
}
