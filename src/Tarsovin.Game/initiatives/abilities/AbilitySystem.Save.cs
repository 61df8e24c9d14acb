/*
 * Saves and restores the unlocked types and the state of the abilities, matched by their position
 * in the list. LoadAbilities must have filled the list before a save is read, or the count check
 * throws. After reading, old unlocks are converted first, and then each unlocked part is unlocked
 * again.
 */
using static com.vantorstudios.foundation.SerializationVersion;
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class AbilitySystem
{
    /// <summary>
    /// The aid builder, drone, garrison and airstrike, which therefore must stay first in
    /// LoadAbilities.
    /// </summary>
    const int AbilitiesBeforePing = 4;

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version >= V22)
            context.Chapter("AbilitySystem");
        context.Serialize(unlocked);
        int count = version >= V28 ? context.SerializeCount(abilities.Count) : AbilitiesBeforePing;
        // A smaller count is accepted: the abilities after it keep the state they were created
        // with.
        if (count > abilities.Count)
            throw new InvalidDataException($"The save holds {count} abilities, and the game has {abilities.Count}.");
        foreach (var ability in abilities.Take(count))
            context.Serialize(ability);

        if (phase == Phase.Saving)
            return;
        if (version <= V12)
            RestoreOldUnlocks();
        // Iterates over a copy, because Unlock adds to the set. It must be forced, since parts
        // that are already unlocked would otherwise return before their button is shown.
        foreach (var entry in unlocked.ToArray())
            RestoreUnlocks((AbilityType)entry);
    }

    // The oldest saves have a single set of unlocked types, in which some passive parts have their own type.
    void RestoreOldUnlocks()
    {
        foreach (var entry in unlocked.ToArray())
        {
            // Drone_Passive, for example, unlocks the passive part of Drone, while Drone itself
            // unlocks the active part.
            var type = Remap((AbilityType)entry);
            Unlock(type, type == (AbilityType)entry ? SubAbilityType.active : SubAbilityType.passive, force: true);
        }
        // Drops the old passive types from the set, leaving only the types of abilities with an
        // unlocked part.
        unlocked.Clear();
        unlocked.Add(abilities.Where(ability => ability.unlocked.Any()).Select(ability => (int)ability.type));
    }

    // Unlocks the ability again, because this also restores the buttons.
    void RestoreUnlocks(AbilityType type)
    {
        if ((int)type >= abilities.Count)
            Log.Error("Unable to unlock AA at index {0}. There are only {1} entries.", (int)type, abilities.Count);
        else if (type is >= AbilityType.Airstrike_Passive and <= AbilityType.DevAidBuilder_Passive)
            Log.Warning("Ability {0} was detected in parsed unlocked set. This shouldn't be here!", type);
        else if (GetAbility(type) is { } ability)
            foreach (var kind in Enum.GetValues<SubAbilityType>().Where(kind => ability.IsUnlocked(kind)))
                Unlock(type, kind, force: true);
    }
}
