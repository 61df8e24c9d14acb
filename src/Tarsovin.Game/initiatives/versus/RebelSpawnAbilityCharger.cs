namespace vantor.game;

/// <summary>
/// Gives a versus player new insurgents to place, while the opponent's region has a camp and room for more insurgents
/// than the player already has in reserve.
/// </summary>
public class RebelSpawnAbilityCharger
{
    public const int TURNS_TO_CHARGE = 40;
    const int RebelsPerCharge = 4;

    public float accumulatedCharge;

    public void Charge(WorldSimulation global, WorldController world)
    {
        int pool = global.rebelSpawnChargePool;
        if (
            global.opponentWorld is not { opponent_num_rebel_base_ever: >= 1, opponent_num_rebel_base: >= 1 } opponent
            || opponent.opponentRebelsNeeded - RebelsPerCharge * pool < 1
        )
            return;

        accumulatedCharge += ChargePerTurn(opponent, pool);
        if (accumulatedCharge < TURNS_TO_CHARGE)
            return;
        accumulatedCharge -= TURNS_TO_CHARGE;
        global.rebelSpawnChargePool++;
    }

    public float GetCooldown() => Maths.Clamp01(1 - accumulatedCharge / TURNS_TO_CHARGE);

    // Peace talks slow down recruiting, and can even make the charge negative.
    static float ChargePerTurn(OpponentWorldInfo opponent, int pool)
    {
        float charge = 1 - 2.5f * MathF.Max(0, opponent.opponent_temp_negotiation_mod_export);
        if (opponent.opponent_num_rebel_base > 1)
            charge *= 0.8f + 0.2f * opponent.opponent_num_rebel_base;
        charge *= MathF.Max(1, opponent.opponent_insurgent_capability);
        if (opponent.coop_opponent_total_rebels < 5 && pool < 1)
            charge *= MathF.Max(3, (1 - opponent.versus_average_zone_stability_progress) * 6);
        return charge;
    }
}
