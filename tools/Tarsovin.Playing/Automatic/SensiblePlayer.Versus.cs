using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Playing;

// In versus, the player supports the other region's insurgents, and plays each card as soon as possible.
public partial class SensiblePlayer
{
    static readonly string[] Sabotage =
    [
        "rapid_assault_1_rebel",
        "caves_1_rebel",
        "minefields_1_rebel",
        "tunnels_1_rebel",
        "garrison_sabotage_1_rebel",
        "propaganda_1_rebel",
        "insurgent_funding_2_rebel",
    ];

    /// <summary>The initiatives against the opponent, in an order that is different for each player.</summary>
    (int After, string Ident)[] SabotagePlan =>
        field ??= [
            (35, "insurgent_funding_1_rebel"),
            .. Sabotage.OrderBy(_ => random.Next()).Select((ident, place) => (70 + 40 * place, ident)),
        ];

    void HarmOpponent()
    {
        var bySafety = OtherZones.OrderByDescending(SafetyForInsurgents).ToList();
        foreach (var ability in new[] { AbilityType.RebelCamp, AbilityType.RebelSpawn })
        foreach (var zone in bySafety)
            if (Drop(ability, zone))
                break;
        foreach (var (type, card) in GiftCard.versusCards)
        {
            if (Tray.HowManyAvailable(type) < 1 || bySafety.Find(zone => card.CanZoneSend(zone.metadata)) is not { } at)
                continue;
            Tray.SendResource(type, at.zoneIndex);
            Note($"plays {type} on {at.displayName}");
        }
        if (game.Turn % (4 * TurnsBetweenOrders) == 0)
            Advance();
    }

    static float SafetyForInsurgents(MultiplayerMinimapZone zone) =>
        zone.metadata.rebel_reach + (zone.metadata.zone_rebel_control ? 0.2f : 0) - (zone.hasSoldier ? 1 : 0);

    // Sends the largest group of insurgents to a zone that nobody defends, preferably one that they do not hold yet.
    void Advance()
    {
        var origin = OtherZones
            .Where(zone => zone.CanTake(AbilityType.RebelMove) && !zone.metadata.fight_active)
            .MaxBy(zone => zone.metadata.rebel_rebel);
        if (origin == null || !Drop(AbilityType.RebelMove, origin))
            return;
        var target = OtherZones
            .Where(zone => zone != origin && zone.CanTake(AbilityType.RebelMove) && !zone.hasSoldier)
            .MaxBy(zone =>
                zone.metadata.zone_rebel_control
                    ? random.NextSingle() - 2
                    : zone.metadata.stability + random.NextSingle()
            );
        if (target != null)
            Drop(AbilityType.RebelMove, target);
        Uplink.CancelAADeployments();
    }
}
