/*
 * Moves people in and out of a zone's record in perzone, keeping num_rebels, hiding and the dots
 * that show them in step. Add creates or enlarges dots. Losses go through TakeOffTheMap, which
 * picks people one by one, while Hide and Move lift whole dots out with TakePopulation, and Unhide
 * returns people through Add. Split and AppendDot change dots but not num_rebels, so the methods
 * here adjust that count themselves. RecordLosses then updates the global figures, separately from
 * the removal.
 */
namespace vantor.game;

public partial class DotSystem
{
    /// <summary>Adds people in groups of random size. A negative amount kills people instead.</summary>
    /// <returns>How many were added or killed.</returns>
    public int Add(ZoneController zone, int amount, int poptype)
    {
        // The result stays positive here: with 2 people present and no travellers, an amount of -3
        // returns 2.
        if (amount < 0)
            return Remove(zone, -amount, poptype);

        var record = perzone[zone.index];
        var dots = record.dots[poptype];
        // The total is raised once for the whole amount. The loop below merely distributes these
        // people among dots.
        record.num_rebels[poptype] += amount;
        for (int remaining = amount; remaining > 0; )
        {
            // The upper bound is exclusive, so with 5 remaining a group has 1 to 5 people. The
            // loop therefore ends at exactly 0.
            int group = Rand.Int(0, remaining) + 1;
            if (dots.Count > 0 && Rand.Default.Chance(0.3f))
                dots[Rand.Int(0, dots.Count)].num_persons += group;
            else
                AppendDot(zone, poptype, group);
            remaining -= group;
        }
        return amount;
    }

    /// <summary>Kills people, and travellers only when no others are left. Returns how many died.</summary>
    public int Remove(ZoneController zone, int amount, int poptype)
    {
        if (amount < 0)
        {
            Log.Warning("Cannot remove negative amount '{0}' of dots.", amount);
            return 0;
        }
        int removed = TakeOffTheMap(zone, amount, poptype);
        RecordLosses(amount, killed: removed, poptype);
        return removed;
    }

    /// <summary>
    /// Moves people between two zones immediately. They count as losses for the insurgency, but not as killed.
    /// </summary>
    public void MoveThroughTunnel(ZoneController from, ZoneController to, int amount, int poptype)
    {
        TakeOffTheMap(from, amount, poptype);
        RecordLosses(amount, killed: 0, poptype);
        Add(to, amount, poptype);
    }

    /// <summary>
    /// Hidden people leave num_rebels and have no dots, but they are not recorded as losses.
    /// </summary>
    public void Hide(ZoneController zone, int amount, int poptype)
    {
        if (amount < 0)
        {
            Unhide(zone, -amount, poptype);
            return;
        }

        SoundController.Play("audio/Rebels_enter_cave_2");
        var record = perzone[zone.index];
        int present = record.num_rebels[poptype];
        if (present < amount)
        {
            Log.Info("Tried to hide {0} persons, but there are only {1} persons. Figure is clamped.", amount, present);
            amount = present;
        }

        var taken = TakePopulation(zone, record, amount, poptype);
        // Counts who was really taken, so that hiding grows by no more than what left the map.
        int hidden = taken.Sum(dot => dot.num_persons);
        if (hidden != amount)
            Log.Warning(
                "When hiding dots, it hid {0} persons, when {1} were requested. This suggest that dot splitting failed.",
                hidden,
                amount
            );
        record.hiding[poptype] += hidden;
        // TakePopulation has already removed these dots from the zone's list, so they must be
        // faded out here or they would stay on the map uncounted.
        foreach (var dot in taken)
            dot.DissipateAndDestroyFade();
        Log.Debug("{0} people went into hiding in {1}", hidden, zone);
    }

    public void Unhide(ZoneController zone, int amount, int poptype)
    {
        if (amount < 0)
        {
            Hide(zone, -amount, poptype);
            return;
        }

        int[] hiding = perzone[zone.index].hiding;
        if (hiding[poptype] < amount)
        {
            Log.Info(
                "Tried to unhide {0} persons, but there are only {1} in hiding. Figure is clamped.",
                amount,
                hiding[poptype]
            );
            amount = hiding[poptype];
        }
        hiding[poptype] -= amount;
        Add(zone, amount, poptype);
    }

    /// <summary>
    /// Hidden people have neither dots nor a share in num_rebels, so lowering hiding is enough. The
    /// amount is limited before it is recorded, so unlike in Remove, the graveyard grows by the
    /// actual dead.
    /// </summary>
    public int KillHiddenRebels(ZoneController zone, int amount, int poptype)
    {
        int[] hiding = perzone[zone.index].hiding;
        amount = Math.Min(amount, hiding[poptype]);
        hiding[poptype] -= amount;
        PersonsGotKilled(amount, poptype);
        return amount;
    }

    /// <summary>
    /// Only records the deaths. The caller must lower the population counts itself.
    /// </summary>
    public void PersonsGotKilled(int amount, int poptype) => RecordLosses(amount, killed: amount, poptype);

    /// <summary>Removes dots with this number of people from a zone. Splits one if necessary.</summary>
    public List<Dot> TakePopulation(ZoneController zone, ZoneDots record, int amount, int poptype)
    {
        var dots = record.dots[poptype];
        List<Dot> taken = [];
        int remaining = amount;
        // Takes whole dots from the front until one is larger than the rest needed. With dots of 4
        // and 3 and an amount of 6, it takes the 4, then splits 2 off the 3 and leaves a dot of 1.
        for (int i = 0; remaining > 0 && i < dots.Count; )
        {
            var dot = dots[i];
            if (remaining < dot.num_persons)
            {
                dot = Split(zone, dot, remaining) ?? dot;
            }
            else if (dot.newjourney != null)
            {
                Log.Error("Tried to move a dot which is already moving. Move aborted.");
                i++;
                continue;
            }

            int countBefore = dots.Count;
            if (!dots.Remove(dot))
                Log.Error(
                    "Could not remove the dot when starting a 'journey'. Count before: {0} and after: {1}",
                    countBefore,
                    dots.Count
                );
            taken.Add(dot);
            remaining -= dot.num_persons;
            i = 0;
        }
        // Subtracts what was really taken: if 6 were wanted but the dots held 4, the count falls
        // by 4.
        LowerPresentCount(record, amount - remaining, poptype);
        return taken;
    }

    static void LowerPresentCount(ZoneDots record, int amount, int poptype)
    {
        // The ref makes both the subtraction and the reset write to the record's array instead of
        // a local copy.
        ref int present = ref record.num_rebels[poptype];
        present -= amount;
        if (present >= 0)
            return;
        Log.Debug("bundle.num_rebels[{0}] dropped to {1}. It has been reset back to 0.", poptype, present);
        present = 0;
    }

    int TakeOffTheMap(ZoneController zone, int amount, int poptype)
    {
        var record = perzone[zone.index];
        var dots = record.dots[poptype];
        int removed = 0;
        for (; removed < amount && dots.Count > 0; removed++)
        {
            // Every dot is equally likely whatever its size, so a person in a small dot is at
            // greater risk. Emptied dots leave the list below, before the next draw.
            var dot = dots[Rand.Int(0, dots.Count)];
            dot.num_persons--;
            LowerPresentCount(record, 1, poptype);
            if (dot.num_persons > 0)
                continue;
            if (dot.num_persons < 0)
                Log.Warning(
                    "Dot[{0}] contains negative population '{1}' after removing one.",
                    poptype,
                    dot.num_persons
                );
            dots.Remove(dot);
            dot.DissipateAndDestroyAnimated();
        }

        if (removed < amount && record.traveling[poptype] > 0)
            removed += KillTravellers(zone, amount - removed);
        return removed;
    }

    int KillTravellers(ZoneController zone, int amount)
    {
        Log.Debug("can take traveling units...");
        int killed = 0;
        foreach (var journey in journeys)
        {
            if (journey.dots is not { } dots)
                continue;
            for (int i = dots.Count - 1; i >= 0 && killed < amount; i--)
            {
                // Dot.MoveTo updates a dot's zone along its route, so this matches where the
                // traveller is now, not where the journey began.
                if (dots[i].zone != zone)
                    continue;
                // For an amount of 5 and dots of 3 and 4 people, this kills 3, then 2.
                int victims = Math.Min(amount - killed, dots[i].num_persons);
                journey.Kill(dots[i], victims);
                killed += victims;
            }
        }
        return killed;
    }

    // How long the insurgents take to replace their losses (rebel_graveyard, rebel_kill_cooldown) depends on the
    // attempted amount. The statistics only count the actual dead.
    void RecordLosses(int amount, int killed, int poptype)
    {
        // For other population types nothing is recorded, though the caller may already have
        // removed the people.
        if (poptype != rebel_pop)
        {
            Log.Warning("PersonsGotKilled not supported for poptype index '{0}'", poptype);
            return;
        }

        var global = world.simulation;
        global.total_rebels_killed += killed;
        global.rebel_graveyard += amount;
        if (!global.peace_or_control_victory)
            App.sharedSettings.cloud.insurgents_killed += killed;
        // The cap of 20 applies per call, not to the sum. At a stability_perc of 0.5, 10 people
        // give 0.125 * 2 * 10 = 2.5, so 2 is added, while 3 people give 0.75 and add nothing.
        global.rebel_kill_cooldown += Maths.FloorToInt(MathF.Min(20, MathF.Pow(global.stability_perc, 3) * 2 * amount));
    }
}
