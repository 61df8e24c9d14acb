namespace vantor.game;

/// <summary>
/// Gives a versus player camps to place in the opponent's region. The fewer camps and insurgents there are, the faster.
/// </summary>
public class RebelCampAbilityCharger
{
    const float BaseCharge = 0.06f;

    // If a camp is placed where the insurgents' reach is below this, the next camp takes longer to charge: up to
    // MaxTurnsToWait more turns, where they have no reach at all.
    const float ReachWithoutWait = 0.22f;
    const float MaxTurnsToWait = 60;

    public int extraTurnsToWait;
    public int extraTurnsWaited;
    public float accumulatedCharge;
    public float lastChargeAmount;

    public void Charge(WorldSimulation global, WorldController world)
    {
        if (global.opponentWorld is not { } opponent)
            return;
        if (opponent.opponent_num_rebel_base_ever < 1)
        {
            GrantFirstCamp(global, opponent);
            return;
        }

        int camps = global.rebelCampChargePool + opponent.opponent_num_rebel_base;
        if (camps >= MathF.Floor(opponent.opponent_max_num_rebel_base))
        {
            accumulatedCharge = 0;
            return;
        }

        lastChargeAmount = ChargePerTurn(global.versus_camp_charge_mod, opponent, camps);
        if (extraTurnsWaited != extraTurnsToWait)
        {
            extraTurnsWaited++;
            return;
        }
        for (accumulatedCharge += lastChargeAmount; accumulatedCharge >= 1; accumulatedCharge--)
            global.rebelCampChargePool++;
    }

    public void UpdateCooldownPostUse(float reach)
    {
        extraTurnsToWait = Maths.RoundToInt(
            MaxTurnsToWait * (1 - MathF.Min(ReachWithoutWait, reach) / ReachWithoutWait)
        );
        extraTurnsWaited = 0;
        Log.Debug("Changing rebel camp cooldown: {0}", extraTurnsToWait);
    }

    /// <summary>The missing fraction of the next camp.</summary>
    public float GetCooldown()
    {
        if (extraTurnsToWait < 1)
            return 1 - accumulatedCharge;
        float turnsToCharge = lastChargeAmount > 0 ? 1 / lastChargeAmount : 1;
        return 1 - (extraTurnsWaited + accumulatedCharge * turnsToCharge) / (turnsToCharge + extraTurnsToWait);
    }

    static void GrantFirstCamp(WorldSimulation global, OpponentWorldInfo opponent)
    {
        if (global.initialRebelBaseCharge || opponent.GetInvasionCooldown() > 0)
            return;
        global.initialRebelBaseCharge = true;
        global.rebelCampChargePool++;
    }

    static float ChargePerTurn(float funding, OpponentWorldInfo opponent, int camps)
    {
        float charge = funding + BaseCharge;
        if (camps <= 0)
            charge = charge * MathF.Max(1, (1 - opponent.versus_average_zone_stability_progress) * 4) + funding;
        charge /= camps + 1;
        if (opponent.coop_opponent_total_rebels < 1)
            return charge;

        float surplus = MathF.Max(
            0,
            opponent.coop_opponent_total_rebels - 4 - opponent.coop_opponent_max_rebel_territory
        );
        return charge / (1 + surplus * surplus);
    }
}
