namespace vantor.game;

/// <summary>
/// Regularly lets a versus player order an attack in the opponent's region, once the insurgency there has begun.
/// </summary>
public class RebelAttackMissionAbilityCharger
{
    public const int TURNS_TO_CHARGE = 40;

    public float accumulatedCharge;

    public void Charge(WorldSimulation global, WorldController world)
    {
        if (
            global.opponentWorld is not { coop_opponent_insurgency_started: true }
            || ++accumulatedCharge < TURNS_TO_CHARGE
        )
            return;
        accumulatedCharge -= TURNS_TO_CHARGE;
        global.rebelAttackMissionChargePool++;
    }

    public float GetCooldown() => Maths.Clamp01(1 - accumulatedCharge / TURNS_TO_CHARGE);
}
