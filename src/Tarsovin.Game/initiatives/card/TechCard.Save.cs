/*
 * Saves and restores the initiatives through one Serialize method for both directions. Counters,
 * shuffle seed and tab totals use shared code, then the phase selects Write or Read, and the news
 * reports come last. The order of calls is the save format, so Write and Read must change
 * together. Read also repeats the perk rules and the shuffle before it restores the stored states.
 */
using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

// Only the state of each initiative is saved. Loading reads the initiatives from the sheet and then applies the saved
// state by ident.
public partial class TechCard
{
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("TechCard");
        context.Serialize(ref totalTechsEvolved).Serialize(ref totalTechsDevolved).Serialize(init_group_1);
        // Saves up to V3 hold a set here, which must still be consumed so that the seed is read
        // from the right place.
        if (version <= V3)
            context.Serialize(new CountSet<string>()); // No longer used
        context.Serialize(ref shuffleSeed);
        SerializeTabs(context);

        if (phase == Phase.Saving)
            Write(context, version);
        else
            Read(context, version);
        SerializeReports(context);
    }

    // Saves which initiatives have been reported in the news. This is not part of their own records.
    void SerializeReports(Context context)
    {
        var reported = new Set<string>(
            lookup.Values.Where(tech => tech.num_actions_event_fired).Select(tech => tech.ident)
        );
        if (!context.OptionalChapter("InitiativeReports", isNeeded: reported.Count > 0))
            return;
        context.Serialize(reported);
        // Matters only when loading; when saving, these flags are already true.
        foreach (string ident in reported)
            Find(ident)?.num_actions_event_fired = true;
    }

    void SerializeTabs(Context context)
    {
        int count = context.SerializeCount(tabs.Length);
        for (int i = 0; i < count; i++)
        {
            if (i >= tabs.Length)
                Log.Error("Reading or writing more tech tabs than expected, at index {0} of {1} tabs.", i, tabs.Length);
            // A surplus stored tab is read into a throwaway object, so that the data after it
            // still line up.
            var tab = tabs.ElementAtOrDefault(i) ?? new TechTab(default);
            context.Serialize(ref tab.num_evolved).Serialize(ref tab.num_devolved);
        }
    }

    void Write(Context context, SerializationVersion version)
    {
        context.Write(lookup.Count);
        foreach (var (ident, tech) in lookup)
            context.Write(ident).Serialize(tech);

        context.Write(history.Count);
        foreach (var (turn, tech) in history)
            context.Write(turn).Write(tech.ident);

        if (version < V13)
            return;
        context.Write(expensive_techs.Count);
        foreach (var category in expensive_techs)
            context.Write((int)category);
    }

    void Read(Context context, SerializationVersion version)
    {
        // Apply the surcharge and the perks' rules again, because they depend on the world's variables, which had not
        // been loaded during the load phases.
        global.ApplyDamSurcharge();
        ApplyPerkRules();

        // Must come before the states are read: shuffling swaps idents between initiatives, and
        // the saved states belong to the idents after the shuffle. The stored seed is reused to
        // repeat the arrangement.
        if (shuffleSeed != NotShuffled)
            ShuffleTechs();
        ReadInitiatives(context);
        if (version > V6)
            ReadHistory(context);
        ComputeAllDependencies();

        if (version < V13)
            return;
        expensive_techs = new();
        for (int left = context.SerializeCount(0); left > 0; left--)
            expensive_techs.Add((TechVariables.Category)context.ReadInt());
        // Needs the categories just read. In an expensive category, a price of 10 becomes 5 + 10 *
        // 1.4 = 19, while free initiatives stay free.
        ScrambleTechs();
    }

    void ReadInitiatives(Context context)
    {
        for (int left = context.SerializeCount(0); left > 0; left--)
        {
            string ident = context.ReadString();
            var tech = Find(ident);
            if (tech == null)
                Log.Warning("Could not deserialize tech '{0}' it's not in the game but was serialized", ident);
            // An unknown ident still has a record, which is read into a throwaway Tech to reach
            // the next one.
            context.Serialize(tech ?? new Tech());
        }
    }

    void ReadHistory(Context context)
    {
        for (int left = context.SerializeCount(0); left > 0; left--)
        {
            var (turn, ident) = (context.ReadInt(), context.ReadString());
            if (Find(ident) is { } tech)
                history.AddLast((turn, tech));
            else
                Log.Warning("Could not locate tech: {0}", ident);
        }
    }
}
