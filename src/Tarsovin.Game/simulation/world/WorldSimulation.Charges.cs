using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

// In multiplayer, using an ability takes a charge from a pool that the match fills.
public partial class WorldSimulation
{
    static bool IsAlwaysReady(AbilityType type) =>
        type
            is AbilityType.Ping
                or AbilityType.RebelFocus
                or AbilityType.RebelMove
                or AbilityType.RequestAirstrike
                or AbilityType.RequestDrone
                or AbilityType.RequestFort;

    public int GetCombinedChargeCount(AbilityType type)
    {
        if (ChargePool(type) is { } charges)
            return charges;
        if (IsAlwaysReady(type))
            return 1;
        Log.Multiplayer("Cannot determine combined charge count for {0}", type);
        return 0;
    }

    /// <summary>
    /// The remaining fraction of the time until the ability's next charge. 0 is ready. In a co-operative match, the
    /// player who is closer to a charge counts.
    /// </summary>
    public float GetLowestMultiplayerCooldown(AbilityType type)
    {
        if (world.abilities.Find(type, SubAbilityType.active) is not { } ability)
            return 1f;
        if (IsAlwaysReady(type) || ChargePool(type) > 0)
            return 0f;

        var match = world.Multiplayer;
        switch (type)
        {
            case AbilityType.Airstrike:
                return Sooner(ability, opponentWorld?.airstrikeCooldown);
            case AbilityType.Fort:
                return Sooner(ability, opponentWorld?.fortCooldown);
            case AbilityType.Drone:
                return Sooner(ability, opponentWorld?.droneCooldown);
            case AbilityType.RebelCamp:
                return match?.rebelCampAbilityCharger.GetCooldown() ?? 1f;
            case AbilityType.RebelAttackMission:
                return match?.rebelAttackMissionAbilityCharger.GetCooldown() ?? 1f;
            case AbilityType.RebelSpawn:
                return match?.rebelSpawnAbilityCharger.GetCooldown() ?? 1f;
            default:
                Log.Error("Unable to get cooldown for unsupported ability {0}", type);
                return 0f;
        }
    }

    // The other player's cooldown is 0 until their first message about it.
    float Sooner(Ability.SubAbility own, float? others) =>
        world.launchdata.IsCoop ? MathF.Min(own.GetCoopCooldown(), others > 0 ? others.Value : 1) : own.GetCooldown();

    int? ChargePool(AbilityType type) =>
        type switch
        {
            AbilityType.Airstrike => airstrikeChargePool,
            AbilityType.Fort => fortChargePool,
            AbilityType.Drone => droneChargePool,
            AbilityType.RebelCamp => rebelCampChargePool,
            AbilityType.RebelAttackMission => rebelAttackMissionChargePool,
            AbilityType.RebelSpawn => rebelSpawnChargePool,
            _ => null,
        };
}
