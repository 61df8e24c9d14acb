/*
 * Writes and reads the four record types that a packet can carry, as plain runs of fields. Encode
 * and Decode handle the tag of the record first, then call the matching pair of methods here. The
 * writers chain EncodeRaw calls, and the type of each field picks the overload. The readers use
 * object initializers, which C# runs from top to bottom, so the order of their lines is the order
 * of reading. A change to one method of a pair must therefore be repeated at the same place in the
 * other.
 */
namespace vantor.game;

// The fields of these records are sent without types or names. Both players' games must use the same order.
public sealed partial class VantorPacket
{
    /// <summary>
    /// A zone takes 74 bytes plus the text of active_priority: 4 ints, 9 floats, 18 bools of one
    /// byte and the 4-byte length of the text. With its tag that is at least 75, so 55 zones need
    /// 4125 bytes or more and exceed the 4092 that a packet holds. A null active_priority throws
    /// InvalidDataException and stops the encoding.
    /// </summary>
    void EncodeRaw(MultiplayerZoneMetadata zone) =>
        EncodeRaw(zone.zoneIndex)
            .EncodeRaw(zone.zone_rebel_control)
            .EncodeRaw(zone.zone_gov_control)
            .EncodeRaw(zone.stability)
            .EncodeRaw(zone.modified_gov_perception)
            .EncodeRaw(zone.active_priority)
            .EncodeRaw(zone.priority_modifer)
            .EncodeRaw(zone.rebel_rebel)
            .EncodeRaw(zone.total_rebels_inc_hidden)
            .EncodeRaw(zone.full_intel)
            .EncodeRaw(zone.isSelectedByOpponent)
            .EncodeRaw(zone.canAirstrike)
            .EncodeRaw(zone.canDrone)
            .EncodeRaw(zone.canFort)
            .EncodeRaw(zone.canRebelBase)
            .EncodeRaw(zone.hasFort)
            .EncodeRaw(zone.rebel_reach)
            .EncodeRaw(zone.fight_progress)
            .EncodeRaw(zone.fight_active)
            .EncodeRaw(zone.security_level)
            .EncodeRaw(zone.rebel_strength)
            .EncodeRaw(zone.total_soldier_strength)
            .EncodeRaw(zone.hasHQ)
            .EncodeRaw(zone.hostilePerception)
            .EncodeRaw(zone.insurgentTakeoverCount)
            .EncodeRaw(zone.hasCave)
            .EncodeRaw(zone.hasCamp)
            .EncodeRaw(zone.hasMinefield)
            .EncodeRaw(zone.hasStronghold)
            .EncodeRaw(zone.hasOpium)
            .EncodeRaw(zone.range_spawn)
            .EncodeRaw(zone.hasTunnel);

    /// <summary>
    /// Swapping two neighbours of the same size, such as stability and modified_gov_perception,
    /// would raise no error: the hash covers the bytes, not their meaning.
    /// </summary>
    MultiplayerZoneMetadata DecodeRawZone() =>
        new()
        {
            zoneIndex = DecodeRawInt(),
            zone_rebel_control = DecodeRawBool(),
            zone_gov_control = DecodeRawBool(),
            stability = DecodeRawFloat(),
            modified_gov_perception = DecodeRawFloat(),
            active_priority = DecodeRawString(),
            priority_modifer = DecodeRawFloat(),
            rebel_rebel = DecodeRawInt(),
            total_rebels_inc_hidden = DecodeRawInt(),
            full_intel = DecodeRawBool(),
            isSelectedByOpponent = DecodeRawBool(),
            canAirstrike = DecodeRawBool(),
            canDrone = DecodeRawBool(),
            canFort = DecodeRawBool(),
            canRebelBase = DecodeRawBool(),
            hasFort = DecodeRawBool(),
            rebel_reach = DecodeRawFloat(),
            fight_progress = DecodeRawFloat(),
            fight_active = DecodeRawBool(),
            security_level = DecodeRawFloat(),
            rebel_strength = DecodeRawFloat(),
            total_soldier_strength = DecodeRawFloat(),
            hasHQ = DecodeRawBool(),
            hostilePerception = DecodeRawFloat(),
            insurgentTakeoverCount = DecodeRawInt(),
            hasCave = DecodeRawBool(),
            hasCamp = DecodeRawBool(),
            hasMinefield = DecodeRawBool(),
            hasStronghold = DecodeRawBool(),
            hasOpium = DecodeRawBool(),
            range_spawn = DecodeRawBool(),
            hasTunnel = DecodeRawBool(),
        };

    /// <summary>
    /// Takes 10 bytes, or 11 with the tag.
    /// </summary>
    void EncodeRaw(MultiplayerMinimap.SoldierToken soldier) =>
        EncodeRaw(soldier.zoneIndex)
            .EncodeRaw(soldier.attachment)
            .EncodeRaw(soldier.isCoalition)
            .EncodeRaw(soldier.isTravelling);

    MultiplayerMinimap.SoldierToken DecodeRawSoldier() =>
        new()
        {
            zoneIndex = DecodeRawInt(),
            attachment = DecodeRawInt(),
            isCoalition = DecodeRawBool(),
            isTravelling = DecodeRawBool(),
        };

    /// <summary>
    /// Takes 17 bytes without the tag. The type travels as the number of its enum member, so both
    /// games must give the members of TokenType the same numbers.
    /// </summary>
    void EncodeRaw(MultiplayerTokenMetadata token) =>
        EncodeRaw(token.zoneIndex)
            .EncodeRaw(token.health)
            .EncodeRaw((int)token.type)
            .EncodeRaw(token.cornerStatus)
            .EncodeRaw(token.showStatus);

    MultiplayerTokenMetadata DecodeRawToken() =>
        new()
        {
            zoneIndex = DecodeRawInt(),
            health = DecodeRawFloat(),
            type = (MinimapToken.TokenType)DecodeRawInt(),
            cornerStatus = DecodeRawInt(),
            showStatus = DecodeRawBool(),
        };

    /// <summary>
    /// The title is the only part whose size varies: "Raid" makes the record 4 + 4 + 4 + 4 + 4 = 20
    /// bytes long. A null title throws InvalidDataException.
    /// </summary>
    void EncodeRaw(AuthorityLossMetadata loss) =>
        EncodeRaw(loss.turn).EncodeRaw(loss.title).EncodeRaw(loss.recentLoss).EncodeRaw(loss.total);

    AuthorityLossMetadata DecodeRawLoss() =>
        new()
        {
            turn = DecodeRawInt(),
            title = DecodeRawString(),
            recentLoss = DecodeRawFloat(),
            total = DecodeRawFloat(),
        };
}
