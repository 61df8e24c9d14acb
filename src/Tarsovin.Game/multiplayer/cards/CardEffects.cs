using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>Applies the effects of a received card to the player's own region.</summary>
public class CardEffects(WorldController world)
{
    public readonly WorldController world = world;

    /// <summary>
    /// Trains a soldier. Once deployed, a Coalition Soldier continues the tour of duty that the gift has interrupted,
    /// or starts a new one if <paramref name="withdrawTimer"/> is -1.
    /// </summary>
    public void GiftSoldier(
        Partisan type,
        AttachmentType attachment,
        int training_time,
        float withdrawTimer = -1,
        float withdrawExtendedCount = 0
    ) => world.deployment.SpawnTrainee(1, type, training_time, [attachment], withdrawTimer, withdrawExtendedCount);

    public void GiftMoney(float amount)
    {
        world.simulation.dollar_currency += amount;
        world.simulation.ledger.Record(Locale.T("Uplink"), amount);
        world.simulation.gifted_amount_diff += amount;
    }

    /// <summary>
    /// Counts a gift of a support ability. <paramref name="reduction_perc"/> is not used here, because the card applies
    /// it itself.
    /// </summary>
    public void GiftSupport(AbilityType type, float reduction_perc)
    {
        switch (type)
        {
            case AbilityType.Airstrike:
                world.simulation.coop_airstrike_count++;
                break;
            case AbilityType.Fort:
                world.simulation.coop_fort_count++;
                break;
            case AbilityType.Drone:
                world.simulation.coop_drone_count++;
                break;
        }
    }
}
